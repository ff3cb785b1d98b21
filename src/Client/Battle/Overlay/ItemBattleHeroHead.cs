/*
 * Shows one hero ship's hull, skill and revival, and turns clicks and keys into orders for the
 * battle. Bind comes first, since it supplies the battle and the handlers; initData then fills the
 * head for a ship, and clearData empties it again. Later news arrives through changeHp,
 * initSkillNum, setReliveTime, ShowAnswer and ShowDeath, which set fields that OnFrame and
 * ShowRevival turn into what is seen. Two repeating timers run beside this: one fires the skill
 * unasked, the other counts down to the ship's return.
 */
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One of the player's hero ships: its captain chooses it for orders, and its skill is fired from here.</summary>
public sealed class ItemBattleHeroHead : Component
{
    private const double DoubleClickSeconds = 0.3;
    private const double BreathSeconds = 1.2;

    /// <summary>
    /// Bind picks from both rows by the head's place, so a place has to lie between 0 and 4.
    /// </summary>
    private static readonly Key[] ChoiceKeys = [Key.D1, Key.D2, Key.D3, Key.D4, Key.D5];
    private static readonly Key[] SkillKeys = [Key.Q, Key.W, Key.E, Key.R, Key.T];
    private static readonly SKColor Dimmed = new(0xFF505866);

    [Child("rigImg")] private readonly Button rigImg = null!;
    [Child("rigImg/heroImg")] private readonly Sprite heroImg = null!;
    [Child("rigImg/chooseImg")] private readonly Node chooseImg = null!;
    [Child("rigImg/keyLab")] private readonly Label keyLab = null!;
    [Child("rigImg/starImg")] private readonly Sprite starImg = null!;
    [Child("shipImg")] private readonly Sprite shipImg = null!;
    [Child("hpPro")] private readonly ProgressBar heroHpPro = null!;
    [Child("readyImg")] private readonly Node readyImg = null!;
    [Child("skillBt")] private readonly Button skillBt = null!;
    [Child("skillBt/coolImg")] private readonly Sprite coolImg = null!;
    [Child("skillBt/skillNum")] private readonly Label skillNum = null!;
    [Child("skillBt/keyLab")] private readonly Label skillKeyLab = null!;
    [Child("skillBt/lockImg")] private readonly Node lockImg = null!;
    [Child("repairBt")] private readonly Button repairBt = null!;
    [Child("timeBt")] private readonly Button timeBt = null!;
    [Child("timeBt/timeLab")] private readonly Label reliveTimeLab = null!;

    private Battle battle = null!;
    private float _nowHp;
    private int _maxHp;
    private int _skillNum;
    private int _coolTime;
    private int _repairNeedMetalNum;
    private int _reliveLastTime;
    /// <summary>
    /// The clock time, in seconds, at which the cool-down ends. Keeping the end instead of the rest
    /// means that nothing has to count it down.
    /// </summary>
    private double readyAt;
    private double lastClick;

    /// <summary>The id of its ship; 0 while the head is not in use.</summary>
    public int _teamId { get; private set; }

    public int _skillId { get; private set; }

    /// <summary>In milliseconds.</summary>
    private double _nowCoolTime
    {
        get => Math.Max(0, readyAt - Stage.Clock.Now) * 1000;
        set => readyAt = Stage.Clock.Now + (value / 1000);
    }

    public bool IsLost => _nowHp <= 0;

    /// <summary>
    /// Comparing with exactly 0 works because _nowCoolTime never goes below it.
    /// </summary>
    private bool IsReady => battle.TakesOrders && _nowCoolTime == 0 && _skillNum > 0 && !IsLost;

    public void clearData()
    {
        // Stops both timers, which would otherwise go on acting for a head without a ship.
        CancelAll();
        _teamId = 0;
        _skillId = 0;
        _skillNum = 0;
        _nowHp = 0;
        _nowCoolTime = 0;
        _repairNeedMetalNum = 0;
        _reliveLastTime = 0;
        Node.Active = chooseImg.Active = false;
    }

    public void initData(Rig rig, proto_battle_army_info record)
    {
        // The skill is read from the first entry of the list, so the ship must have at least one.
        var device = rig._fireList[0];
        _teamId = rig._id;
        _maxHp = rig._maxHp;
        _skillId = device._skillId;
        _coolTime = device._coolTime;
        _nowCoolTime = device._nowCoolTime;
        Node.Active = true;
        rigImg.Disabled = false;
        heroImg.Colour = SKColors.White;
        shipImg.Colour = SKColors.White;
        heroImg.PictureName = rig.heroPic.Length > 0 ? rig.heroPic : rig._rigPic;
        shipImg.PictureName = rig._rigPic;
        rigImg.Tip = rig._rigName;
        IncClass.setStarImg(starImg, record.rig_rank);
        // A ship without a skill of its own shows the picture of the equipment in its record,
        // under the lock; an empty name falls back to the plain well.
        var picture = _skillId > 0 ? device._skillPic : equip_config.GetObj(record.skill_equip_id).SkillPic;
        skillBt.PictureName = picture.Length > 0 ? picture : "Well";
        lockImg.Active = _skillId == 0;
        skillNum.Node.Active = _skillId > 0;
        // Has to come before setReliveTime, whose ShowRevival decides by the hull which buttons to
        // show.
        changeHp(rig._nowHp);
        initSkillNum(_skillId > 0 ? device._skillNum : 0);
        setReliveTime(0, 0);
        // The check for a pending timer keeps a second initData from adding another one, which
        // would try the skill twice a second.
        if (battle.IsLive && !IsPending(useSkillAuto))
        {
            Repeat(1, useSkillAuto);
        }
    }

    /// <summary>The uses that are left; -1 ends the cool-down instead.</summary>
    public void initSkillNum(int number)
    {
        (_skillNum, _nowCoolTime) = number == -1 ? (_skillNum, 0) : (number, _nowCoolTime);
        skillNum.Text = $"x{_skillNum}";
    }

    public void changeHp(float hp) => _nowHp = hp;

    /// <summary>Chooses its ship; a second click in quick succession also brings it into view.</summary>
    public void chooseHero()
    {
        if (battle.selectRig(_teamId) is not { } rig)
        {
            return;
        }

        battle.chooseMyAllRig(false);
        battle.nowTeamHead = this;
        ShowChosen(true);
        rig.chooseTeam();
        // Clicks at 10.0 and 10.2 seconds count as a double click. useSkill may also come through
        // here, so firing a skill can be the first of the two.
        if (Stage.Clock.Now - lastClick < DoubleClickSeconds)
        {
            battle.LookAt(rig.Position, 0.3f);
        }

        lastClick = Stage.Clock.Now;
    }

    /// <summary>A ship that is hardly damaged is neither thrown away nor repaired unasked.</summary>
    private bool IsMoment => _skillId switch
    {
        BattleSkill.RammingSpeed => _nowHp < _maxHp * BattleSkill.HullToRam,
        BattleSkill.SecondWind => _nowHp < _maxHp * BattleSkill.HullToRepair,
        BattleSkill.RepairDrones => battle.allRigList.Exists(static rig =>
            rig is { IsFriend: true, _isHero: true, _nowHp: > 0 } && rig._nowHp < rig._maxHp * BattleSkill.HullToRepair),
        _ => true,
    };

    public void useSkillAuto()
    {
        if (IsReady && battle.UsesSkillsAlone && IsMoment)
        {
            // The cool-down is not begun here; it starts when ShowAnswer reports that the order
            // was taken.
            battle.SendSkill(_teamId);
        }
    }

    /// <summary>In an invasion a lost ship comes back: for crystals while it has to wait, for metal after that.</summary>
    public void setReliveTime(int seconds, int metal)
    {
        _reliveLastTime = seconds;
        _repairNeedMetalNum = metal;
        // An earlier countdown ends first, so that two timers never take seconds off the same
        // wait.
        Cancel(reliveTimer);
        ShowRevival();
        if (seconds > 0)
        {
            Repeat(1, reliveTimer, 1);
        }
    }

    internal void Bind(Battle screen, int place)
    {
        battle = screen;
        rigImg.Shortcut = ChoiceKeys[place];
        skillBt.Shortcut = SkillKeys[place];
        keyLab.Text = $"{place + 1}";
        skillKeyLab.Text = $"{SkillKeys[place]}";
        rigImg.Click = _ => chooseHero();
        skillBt.Click = _ => useSkill();
        repairBt.Click = timeBt.Click = _ => repairRig();
        rigImg.Press = skillBt.Press = (_, isPressed) => showSkillTipBox(isPressed);
        skillBt.Node.Get<TouchArea>()!.Hover = showSkillTipBox;
    }

    internal void ShowChosen(bool isChosen) => chooseImg.Active = isChosen && _nowHp > 0;

    /// <summary>The server has taken the order for the skill, or refused it.</summary>
    internal void ShowAnswer(bool isTaken, int uses)
    {
        // useSkill has already begun the cool-down by itself. A taken order starts it again in
        // full and brings the new number of uses; a refused one ends it and leaves the uses as
        // they were.
        _nowCoolTime = isTaken ? _coolTime : 0;
        initSkillNum(isTaken ? uses : _skillNum);
    }

    internal void ShowDeath()
    {
        // Set before ShowRevival, which offers revival or repair only for a lost ship. initData
        // undoes the dimming and the disabled button when the ship is back.
        _nowHp = 0;
        rigImg.Disabled = true;
        chooseImg.Active = false;
        heroImg.Colour = Dimmed;
        shipImg.Colour = Dimmed;
        Cancel(useSkillAuto);
        ShowRevival();
    }

    protected override void OnFrame()
    {
        // InSteps rounds up to 128ths, so a ship with any hull left never shows an empty bar: 500
        // of 800 gives 80/128, and 1 of 800 still gives 1/128. The steps also keep small changes
        // from restarting the bar.
        var share = InSteps(_nowHp / Math.Max(1, _maxHp));
        if (heroHpPro.Value != share)
        {
            heroHpPro.RunTo(share, 0);
            heroHpPro.BarColour = share > 0.5f ? Colours.Good : share > 0.25f ? Colours.Amber : Colours.Danger;
        }

        // The veil covers the whole button when the skill is used up or the ship is lost.
        // Otherwise it shrinks with the cool-down: 3000 of 12000 milliseconds left cover a
        // quarter.
        coolImg.Fill = _skillNum < 1 || _nowHp <= 0 ? 1 : InSteps((float)_nowCoolTime / Math.Max(1, _coolTime));
        readyImg.Active = IsReady && skillBt.Node.Active;
        if (readyImg.Active)
        {
            // Swings between 0.4 and 1 once in each BreathSeconds.
            readyImg.Alpha = 0.7f + (0.3f * MathF.Sin((float)(Stage.Clock.Now / BreathSeconds % 1) * MathF.Tau));
        }
    }

    /// <summary>No finer than the eye sees, so that the head is not drawn anew in every frame.</summary>
    private static float InSteps(float share) => MathF.Ceiling(Math.Clamp(share, 0, 1) * 128) / 128;

    private void showSkillTipBox(bool isShown) => battle.showSkillTipBox(this, isShown && _skillId > 0);

    private void useSkill()
    {
        if (IsReady)
        {
            if (battle.nowTeamHead != this)
            {
                chooseHero();
            }

            // Begun before the server answers, so that a second press in the meantime finds the
            // skill not ready and sends nothing.
            _nowCoolTime = _coolTime;
            battle.SendSkill(_teamId);
        }
        else if (_skillId == 0 || _skillNum < 1)
        {
            // A press that merely comes too early, during the cool-down, gets no message.
            IncClass.tipTextWin(_skillId == 0 ? Say.ShipWithoutSkill : Say.SkillUsedUp);
        }
    }

    private void reliveTimer()
    {
        if (--_reliveLastTime < 1)
        {
            Cancel(reliveTimer);
        }

        ShowRevival();
    }

    private void ShowRevival()
    {
        // While the ship has to wait, the button with the time shows; after that the repair button
        // does, if there is a price in metal. The skill button stays hidden through both, and
        // returns once neither a wait nor a price is left.
        var (isWaiting, isLost) = (_reliveLastTime > 0, _nowHp < 1);
        timeBt.Node.Active = isLost && isWaiting;
        repairBt.Node.Active = isLost && !isWaiting && _repairNeedMetalNum > 0;
        skillBt.Node.Active = !isWaiting && _repairNeedMetalNum < 1;
        // One less than the counter, so a wait of 3 seconds reads 2, 1, 0 and then gives way.
        reliveTimeLab.Text = isWaiting ? IncClass.Inter(Say.BackInRaidIn, IncClass.secondToTime(_reliveLastTime - 1)) : "";
    }

    private void repairRig()
    {
        // Copied now, because the wait may run out while the question is open, and the answer must
        // send what was asked. The question becomes moot when the button it came from disappears
        // or the battle takes no more orders.
        var (isMoney, ship, metal) = (_reliveLastTime > 0, _teamId, _repairNeedMetalNum);
        IncClass.confirmWin(
            isMoney ? IncClass.Inter(Say.AskReturnToFight, battle._reliveNeedMoney) : IncClass.Inter(Say.AskRepairShipForMetal, metal),
            isMoney ? "@Revive" : "@Repair",
            _ => battle.SendRevive(ship, isMoney, metal),
            $"{(isMoney ? PrefsName.IsNoTipInvadeRepairUseMoney_ : PrefsName.IsNoTipInvadeRepairUseMetal_)}{Common.userId}")
            ?.IsMoot = () => !battle.TakesOrders || !(isMoney ? timeBt : repairBt).Node.Active;
    }
}
