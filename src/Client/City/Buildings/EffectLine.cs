using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What a building does, how much of it, and what the next level adds.</summary>
public sealed class EffectLine : Component
{
    [Child("numImg")] private readonly Sprite numImg = null!;
    [Child("numNextImg")] private readonly Sprite numNextImg = null!;
    [Child("numInfo")] private readonly Label numInfo = null!;

    /// <param name="max">What the highest level has; 0 if the building does nothing of the kind.</param>
    public void Show(int effectId, float now, float next, float max, bool isNextShown)
    {
        Node.Active = max != 0;
        if (max == 0)
        {
            return;
        }

        numImg.Fill = Ratio.Of(now, max);
        numNextImg.Fill = Ratio.Of(next, max);
        numNextImg.Node.Active = isNextShown;
        var effect = eff_config.GetObj(effectId);
        var unit = effect.IsPro ? "%" : "";
        var gain = isNextShown ? $" {ColorType.LightGreen}({Figures.Signed((int)next - (int)now)}{unit})[-]" : "";
        numInfo.Text = $"{effect.Name}: {Figures.Whole((int)now)}{unit}{gain}";
    }
}
