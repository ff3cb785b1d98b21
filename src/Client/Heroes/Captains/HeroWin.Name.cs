/*
 * Renames and dismisses captains, each with a request and a reply handler that changes the list
 * once the server agrees. The reply to a renaming carries no name, so the request is kept in
 * renaming and applied from there. A dismissal is confirmed by the player first, and its reply
 * rebuilds the list without the captain.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Renaming and dismissing.</summary>
public sealed partial class HeroWin
{
    [Child($"{Info}/changeNameBt")] private readonly Button changeNameBt = null!;
    [Child($"{Info}/fireBt")] private readonly Button fireBt = null!;
    [Child("AnchorCenter/changeNameBox")] private readonly Node changeNameBox = null!;
    [Child("AnchorCenter/changeNameBox/head")] private readonly CaptainPortrait nameHead = null!;
    [Child("AnchorCenter/changeNameBox/nameInput")] private readonly InputField nameInput = null!;
    [Child("AnchorCenter/changeNameBox/confirmBt")] private readonly Button nameConfirmBt = null!;
    [Child("AnchorCenter/changeNameBox/cancelBt")] private readonly Button nameCancelBt = null!;

    /// <summary>The reply tells neither whom it is about nor the name.</summary>
    private send_hero_update_name renaming = new();

    private void BindNameAndDismissal()
    {
        changeNameBt.Click = showChangeNameBox;
        nameConfirmBt.Click = sendChangeHeroName;
        nameCancelBt.Click = IncClass.closeMiniWin;
        nameInput.MaxLength = CaptainRules.LongestName;
        nameInput.Changed = onInputChange;
        fireBt.Click = sendFireHero;
    }

    private void showChangeNameBox(Node go)
    {
        var hero = nowHeroItem!.dataVo;
        // Legendary captains are turned away before the box opens.
        if (hero.hero_rank == CaptainRules.Legendary)
        {
            IncClass.tipTextWin(Say.FamousCaptainsKeepNames);
            return;
        }

        changeNameBox.Active = true;
        nameHead.initData(hero);
        nameInput.Text = IncClass.getHeroName(hero);
    }

    /// <summary>
    /// Filters while the player types, so the field shows the name as doReplace leaves it.
    /// </summary>
    private void onInputChange() => nameInput.Text = ReplaceKey.doReplace(nameInput.Text);

    private void sendChangeHeroName(Node go)
    {
        // Filtered once more and trimmed before the check, so a name of nothing but spaces has
        // length 0 and is refused. The box stays open then for another try.
        var name = ReplaceKey.doReplace(nameInput.Text).Trim();
        if (name.Length == 0 || name.Contains('&'))
        {
            IncClass.tipTextWin(Say.NameNotAllowed);
            return;
        }

        changeNameBox.Active = false;
        Net.send(renaming = new() { user_hero_id = nowHeroItem!._id, name = name });
    }

    private void changeHeroNameBack(recv_hero_update_name reply)
    {
        // The row is looked up by the id in the kept request, not taken from the current choice,
        // because the player may have chosen another captain meanwhile.
        if (IncClass.getBackResult(reply.result) && RowOf(renaming.user_hero_id) is { } row)
        {
            row.dataVo.hero_name = renaming.name;
            row.initData(row.dataVo);
            showHeroInfo();
        }
    }

    private void sendFireHero(Node go)
    {
        if (IncClass.tipUnlockFun(FunId.isOpenFireHero) && FreeCaptain() is { } row)
        {
            // The id is handed to the dialog now, so the answer concerns this captain whatever is
            // chosen later.
            IncClass.confirmWin(IncClass.Inter(Say.AskDismissCaptain), Deed.Loss("@Dismiss"), doFireHero, row._id);
        }
    }

    /// <summary>
    /// The id arrives boxed and must have been boxed as a long; unboxing another number type
    /// throws.
    /// </summary>
    private static void doFireHero(object? heroId) => Net.send(new send_hero_out { user_hero_id = (long)heroId! });

    private void fireHero(recv_hero_out reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            // The retraining may have been opened for him while the reply was on its way.
            washPanel.Active = false;
            // Builds the list anew from the data of the remaining rows, then chooses again, as the
            // dismissed captain was the chosen one when asked about.
            ShowHeroes([.. heroItemVos.Where(row => row._id != reply.user_hero_id).Select(row => row.dataVo)]);
            heroList.Choose(row => row.Node.Active);
        }
    }
}
