/*
 * Lets the player pick or change a profession and use its skill. showChooseJobBox sets the mode
 * and requests the offers, getJobList turns them into buttons and picks one, and sendChooseJob
 * asks about the price if needed before doSendChooseJob sends it. chooseJobBack then closes the
 * box or leaves it for another try. Skills go through sendUseSkill, which checks what would
 * prevent them, and useSkillBack reports the outcome.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The choice of a profession, and its skill.</summary>
public sealed partial class ChessWin
{
    private const string Chooser = "AnchorCenter/chooseJobBox";

    [Child(Chooser)] private readonly Node chooseJobBox = null!;
    [Child(Chooser + "/closeBt")] private readonly Button closeJobBt = null!;
    [Child(Chooser + "/leaveBt")] private readonly Button leaveBt = null!;
    [Child(Chooser + "/jobTypeList/jobBt_{1..5}")] private readonly Button[] jobBts = null!;
    [Child(Chooser + "/jobInfoBox")] private readonly Node jobInfoBox = null!;
    [Child(Chooser + "/jobInfoBox/chooseBt")] private readonly Button chooseJobBt = null!;
    [Child(Chooser + "/jobInfoBox/changeBt")] private readonly Button changeJobBt = null!;
    [Child(FunBox + "/jobLookBt")] private readonly Button jobLookBt = null!;
    [Child(FunBox + "/skillBox/skillBt")] private readonly Button skillBt = null!;

    /// <summary>
    /// The offer shown in the info box. It is null from the opening of the box until getJobList
    /// picks one, and a later list keeps the choice by its id.
    /// </summary>
    private proto_prof_info? chosenJob;

    /// <summary>
    /// The close button doubles as the memory of the mode: showChooseJobBox shows it only for a
    /// change. Toggling it elsewhere would alter the offers and the button used.
    /// </summary>
    private bool IsChange => closeJobBt.Node.Active;

    private void BindJobs()
    {
        jobLookBt.Click = _ => showChooseJobBox(isChange: true);
        closeJobBt.Click = _ => chooseJobBox.Active = false;
        leaveBt.Click = clickCloseWin;
        chooseJobBt.Click = changeJobBt.Click = _ => sendChooseJob();
        skillBt.Click = _ => useSkill();
        // Pairs buttons and table rows by order. The rows must therefore run by id from 1, because
        // getJobList gives the button at index 0 the offer with id 1.
        foreach (var (button, job) in jobBts.Zip(fb_mystery_prof_config.GetList()))
        {
            Write(button.Node, "nameLab", job.Name);
        }
    }

    private void ShowProfession(proto_mystery_user_info me)
    {
        skillBt.Node.Active = me.prof_id != Profession.None;
        skillBt.Node.Find<Sprite>("iconImg")!.PictureName = myItem!.skillConfigVo.Job_Icon;
        Write(skillBt.Node, "nameLab", myItem.skillConfigVo.Job_Skill_Name);
        Write(skillBt.Node, "numLab", Figures.OutOf(me.now_mp, me.max_mp));

        // A teammate's step must not take the selection away from a player who still reads.
        if (me.prof_id == Profession.None && !chooseJobBox.Active)
        {
            showChooseJobBox(isChange: false);
        }
        else if (me.prof_id != Profession.None && !IsChange)
        {
            // The first choice closes once the player has a profession. A box opened for a change
            // stays, as the player had one all along.
            chooseJobBox.Active = false;
        }
    }

    private void showChooseJobBox(bool isChange)
    {
        chooseJobBox.Active = true;
        jobInfoBox.Active = false;
        chosenJob = null;
        // Sets what IsChange reads, so it must be done before the offers arrive.
        closeJobBt.Node.Active = changeJobBt.Node.Active = chooseJobBox.Find("changeTitleLab")!.Active = isChange;
        chooseJobBt.Node.Active = leaveBt.Node.Active = chooseJobBox.Find("chooseTitleLab")!.Active = !isChange;
        Net.send(send_get_prof_info_list.Id);
    }

    private void getJobList(List<proto_prof_info> offers)
    {
        // Ids outside the row of buttons are dropped, since chooseJob uses id - 1 as an index. For
        // a change, Scout and the present profession are left out too.
        var open = offers.FindAll(offer => offer.id >= 1 && offer.id <= jobBts.Length
            && !(IsChange && (offer.id == Profession.Scout || offer.id == Me?.prof_id)));
        foreach (var (index, button) in jobBts.Index())
        {
            var offer = open.Find(one => one.id == index + 1);
            button.Disabled = offer is null;
            button.Node.Alpha = offer is null ? 0.45f : 1;
            // Bound anew with each list, so a click passes on the latest price. Where the offer is
            // null, the button is disabled.
            button.Click = _ => chooseJob(offer!);
        }

        // Keeps the earlier choice if it is still open, else takes the first open offer; choosing
        // again also refreshes the price.
        if ((open.Find(offer => offer.id == chosenJob?.id) ?? open.FirstOrDefault()) is { } shown)
        {
            chooseJob(shown);
        }
    }

    private void chooseJob(proto_prof_info offer)
    {
        var job = fb_mystery_prof_config.GetObj(offer.id);
        chosenJob = offer;
        jobInfoBox.Active = true;
        jobInfoBox.Find<Sprite>("jobIconImg")!.PictureName = job.Job_Icon;
        Array.ForEach(jobBts, button => button.Node.Find("chooseImg")!.Active = button == jobBts[offer.id - 1]);
        Write(jobInfoBox, "jobNameLab", job.Name);
        Write(jobInfoBox, "energyBox/numLab", Figures.OutOf(job.Max_Mp, job.Max_Mp));
        Write(jobInfoBox, "beaconBox/numLab", Figures.OutOf(job.Posi_Num, job.Posi_Num));
        foreach (var (box, text) in ((string, string)[])[("skillBox", job.Job_Skill), ("effBox", job.Job_Eff)])
        {
            Write(jobInfoBox, $"{box}/infoListBox/infoListGridBox/infoLab", text);
            jobInfoBox.Find<ScrollView>($"{box}/infoListBox/infoListGridBox")!.Reset();
        }

        var button = IsChange ? changeJobBt : chooseJobBt;
        var price = button.Node.Find<Price>("moneyNumLab")!;
        // Gives back the button that doSendChooseJob disabled.
        button.Disabled = false;
        price.Amount = offer.need_money;
        price.Node.Active = offer.need_money > 0;
        // A price of 0 hides the amount and shows a label instead: noChangeLab for a change,
        // freeLab for a first choice.
        button.Node.Find(IsChange ? "noChangeLab" : "freeLab")!.Active = offer.need_money == 0;
    }

    private void sendChooseJob()
    {
        var offer = chosenJob!;
        // Only a choice that costs something needs a confirmation; Scout is sent at once whatever
        // its offer says.
        if (offer.id == Profession.Scout || offer.need_money == 0)
        {
            doSendChooseJob(offer.id);
            return;
        }

        IncClass.confirmPay(
            offer.need_money, IncClass.Inter(Say.AskChangeProfession, offer.need_money), "@Change", () => doSendChooseJob(offer.id));
    }

    private void doSendChooseJob(sbyte profession)
    {
        // Both stay disabled until chooseJobBack, so that one choice isn't sent twice.
        chooseJobBt.Disabled = changeJobBt.Disabled = true;
        Net.send(new send_set_prof { tool_id = fbToolId, prof_id = profession });
    }

    private void chooseJobBack(int result)
    {
        chooseJobBt.Disabled = changeJobBt.Disabled = false;
        // Success closes the box. A failure leaves it as it is, and the &= keeps a box closed in
        // the meantime from opening again.
        chooseJobBox.Active &= !IncClass.getBackResult(result);
    }

    /// <summary>The panel's button only explains: the skill is used from the box of a cell or a player.</summary>
    private void useSkill()
    {
        if (myItem is not null)
        {
            IncClass.tipWin(myItem.skillConfigVo.Job_Skill);
        }
    }

    private void sendUseSkill(ItemChessWinPoint? cell, proto_mystery_user_info? target)
    {
        if (Me is not { } me)
        {
            return;
        }

        // With no cell the position is 0, just as user_id is 0 below with no target.
        var position = cell?.dataVo.position ?? 0;
        // The first arm that fits wins, so missing energy is reported before any profession's own
        // obstacle: 2 left at a cost of 3 gives EnergyShort. A Gunner is stopped if a teammate is
        // fighting for this very cell. 0 means nothing is in the way.
        var obstacle = me.prof_id switch
        {
            _ when me.now_mp < me.loss_mp => Say.EnergyShort,
            Profession.Quartermaster when Team.Count() < 2 => Say.NoTeammateOnBoard,
            Profession.Gunner when Team.Any(player => player.battle_id > 0 && player.to_position == position) => Say.TeammateFightsForCell,
            Profession.Rescuer when target?.battle_id > 0 => Say.PlayerInFight,
            _ => 0,
        };
        if (obstacle > 0)
        {
            IncClass.tipTextWin(obstacle);
            return;
        }

        Net.send(new send_index_fb_mystery_use_skill { tool_id = fbToolId, position = position, user_id = target?.user_id ?? 0 });
        // Both boxes close without waiting for the answer, which useSkillBack reports.
        eventBox.Active = lookBox.Active = false;
    }

    private void useSkillBack(recv_index_fb_mystery_use_skill notice)
    {
        // Stops on a failed result, and also if the user of the skill isn't in Team, since the tip
        // depends on their profession.
        if (!IncClass.getBackResult(notice.result) || Team.FirstOrDefault(player => player.user_id == notice.user_id) is not { } user)
        {
            return;
        }

        // Professions without a case get no message. For a Gunner an accepted request can still
        // miss, which is_success tells.
        switch (user.prof_id)
        {
            case Profession.Gunner:
                IncClass.tipTalkWin(notice.is_success ? Say.BoardSkillWorked : Say.BoardSkillFailed);
                break;
            case Profession.Rescuer when user == Me:
                IncClass.tipTalkWin(Say.YouHelpedComrade);
                break;
            case Profession.Rescuer:
                IncClass.tipTalkWin(IncClass.Inter(Say.MateHelpedComrade, MarkedText.Escape(IncClass.getUserName(user.short_user_name))));
                break;
            case Profession.Quartermaster:
                IncClass.tipTextWin(Say.SuppliesArrived, TipKind.Success);
                break;
        }
    }
}
