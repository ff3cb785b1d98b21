/*
 * Fills one row of the needs list in BuildInfoWin: it looks up the player's building of the wanted
 * sort, reports whether its level suffices, and offers a way there if not.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A building that the next level of another one needs.</summary>
public sealed class ItemBuildInfoLvUpBuildList : Component
{
    [Child("buildImg")] private readonly Sprite buildImg = null!;
    [Child("nameLab")] private readonly Condition nameLab = null!;
    [Child("buildLv")] private readonly Label buildLv = null!;
    [Child("goBt")] private readonly Button goBt = null!;

    /// <returns>Whether the player has it.</returns>
    public bool initData(proto_build_front_info front, Action<int> go)
    {
        const float PictureWidth = 88, PictureHeight = 80;
        var build = Common.allBuildItemVos.Find(build => build.buildSortId == front.build_sort_id);
        // If no building is found, the comparison with null is false, so the need counts as unmet.
        var isMet = build?.lv >= front.need_lv;
        buildImg.PictureName = build_up_config.Of(front.build_sort_id, front.need_lv)?.Pic ?? "";
        buildImg.FitInto(PictureWidth, PictureHeight);
        nameLab.Show(build_sort_config.GetObj(front.build_sort_id).Name, isMet);
        // The level shown is the one needed, not the one reached.
        buildLv.Text = build is null ? IncClass.Inter(Say.Locked) : $"Lv.{front.need_lv}";
        buildLv.Colour = Condition.LookOf(isMet).Colour;
        goBt.Node.Active = !isMet;
        if (!isMet)
        {
            // A tap on the row does the same as the button; with no building found, the sort
            // number is passed in place of a buildId.
            goBt.Click = Node.Get<TouchArea>()!.Click = _ => go(build?.buildId ?? front.build_sort_id);
        }

        return isMet;
    }
}
