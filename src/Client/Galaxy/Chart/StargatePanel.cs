/*
 * Shows one stargate from its table row and the server's data, leaving the holder's lines to
 * HolderLines. Each call of initData also gives the links and the go button new targets, and all
 * of them lead through CivilizationMapWin.goMap.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What the galaxy map tells of a stargate.</summary>
public sealed class StargatePanel : Component
{
    private const string Info = "infoBox/infoGridBox/infoList";

    [Child("btList/adminBt")] public readonly Button adminBt = null!;
    [Child("btList/goBt")] private readonly Button goBt = null!;
    [Child(Info)] private readonly HolderLines holder = null!;
    [Child(Info + "/gateImg")] private readonly Sprite gateImg = null!;
    [Child(Info + "/nameLab")] private readonly Label nameLab = null!;
    [Child(Info + "/rateLab")] private readonly Label rateLab = null!;
    [Child(Info + "/passLab")] private readonly Label passLab = null!;
    [Child(Info + "/positionLab{1..2}")] private readonly Label[] positionLabs = null!;

    public void initData(ItemStargate line)
    {
        // The caller must make sure that the server has told of the stargate, since dataVo is null
        // until then.
        var gate = line.dataVo!;
        holder.initData(gate);
        nameLab.Text = line.planetLineConfigVo.Name;
        rateLab.Text = $"{gate.trading_pro}%";
        (gateImg.PictureName, passLab.Text) = gate.is_no_pass
            ? ("Stargate_0", Game.WordsOf("@Members only"))
            : ("Stargate_1", Game.WordsOf("@Open to you"));
        // Pairs the first end with the first label and so on; Zip stops at the shorter list, so a
        // third end would get no label.
        foreach (var (label, end) in positionLabs.Zip(gate.area_x_y_list))
        {
            label.Text = $"[u]{IncClass.getPointName(end.map_area_id, end.x, end.y)}[/u]";
            label.Node.Get<TouchArea>()!.Click = _ => CivilizationMapWin.goMap(end.map_area_id, end.x, end.y);
        }

        var user = Common.userVo;
        // Goes to the first end, or to the player's own position if the list is empty.
        var (area, x, y) = gate.area_x_y_list is [var first, ..]
            ? (first.map_area_id, first.x, first.y)
            : (user.my_area_id, user.my_x, user.my_y);
        goBt.Click = _ => CivilizationMapWin.goMap(area, x, y);
    }
}
