using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>One step of an invasion's rewards, and how far the team's score has come towards it.</summary>
public sealed class ItemBattleWinRaidToolList : Component
{
    [Child("numLab")] private readonly Label numLab = null!;
    [Child("scorePro")] private readonly ProgressBar scorePro = null!;

    public proto_fb_score_info dataVo { get; set; } = new();

    public void initData(int _numCode, int _userAllScore)
    {
        numLab.Text = $"{_numCode}";
        scorePro.Text = Figures.OutOf(Math.Min(_userAllScore, dataVo.need_score), dataVo.need_score);
        scorePro.Value = (float)_userAllScore / Math.Max(1, dataVo.need_score);
        scorePro.BarColour = _userAllScore >= dataVo.need_score ? Colours.Good : Colours.Cyan;
    }
}
