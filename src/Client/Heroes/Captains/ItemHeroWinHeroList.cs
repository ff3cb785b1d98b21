/*
 * Draws one captain's record and derives from it what the captain can do. HeroWin sets the ship
 * counts in the records, fills the rows through initData and is told of the choice by heroList.
 * MayBoard serves both the red point here and the order of the list there, so the two agree.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A captain in the list: level, ship, and what keeps them busy.</summary>
public sealed class ItemHeroWinHeroList : Component, IChoosable
{
    [Child("head")] private readonly CaptainPortrait head = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("lvLab")] private readonly Label lvLab = null!;
    [Child("rigTypeIcon")] private readonly Sprite rigTypeIcon = null!;
    [Child("rigLab")] private readonly Label rigLab = null!;
    [Child("stateLab")] private readonly Label stateLab = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;

    /// <summary>Runs ahead of the record while books are being used.</summary>
    public int _nowExp;

    /// <summary>
    /// Replaced as a whole by initData, and an empty record before that, so readers need no null
    /// test.
    /// </summary>
    public proto_hero_info dataVo { get; private set; } = new();

    /// <summary>Null without a ship.</summary>
    public Goods? rigGoodsVo { get; private set; }

    public long _id => dataVo.user_hero_id;

    public long _userRigId => dataVo.user_rig_id;

    public int _maxExp => dataVo.max_exp;

    /// <summary>Without a ship, though the player has one of the right type.</summary>
    public static bool MayBoard(proto_hero_info hero) => hero is { user_rig_id: 0, rig_type_num: > 0 };

    public void initData(proto_hero_info hero)
    {
        dataVo = hero;
        // Drops whatever experience was shown in advance; counted books must be sent before a row
        // is filled again.
        _nowExp = hero.now_exp;
        // A ship record with rig_id 0 counts as no ship, just like a missing one.
        rigGoodsVo = hero.user_rig_info is { rig_id: > 0 } ship ? IncClass.getGoodsVo(GoodsSort.Rig, ship.rig_id) : null;
        var type = rig_type_config.GetObj(hero.rig_type_id);
        head.initData(hero);
        nameLab.Text = CaptainFigure.NameOf(hero);
        lvLab.Text = $"Lv.{hero.hero_lv}";
        rigTypeIcon.PictureName = type.RigTypeIcon;
        // Without a ship the type that the captain could lead stands here instead.
        rigLab.Text = rigGoodsVo?._name ?? type.Name;
        redPoint.Active = MayBoard(hero);
        ShowState(stateLab);
    }

    public void choose(bool isChosen) => Node.Get<Button>()!.PictureName = isChosen ? "ListBt1" : "ListBt0";

    /// <summary>
    /// Takes the label as an argument, so the same words and colours can be shown outside the row.
    /// </summary>
    public void ShowState(Label label)
    {
        // The first match wins, so the order is the priority: lacking a ship comes before any
        // duty, and duty before the ship's condition. A captain who is out with a ship in repair
        // reads as out. The second line is reached only with a suitable ship, as the first has
        // taken the zeros.
        var (text, colour) = dataVo switch
        {
            { user_rig_id: 0, rig_type_num: 0 } => (Say.NoSuitableShip, Colours.Muted),
            { user_rig_id: 0 } => (Say.CaptainNeedsShip, Colours.Amber),
            { state: HeroState.Out or HeroState.BusinessTask or HeroState.Sneak } => (Say.Out, Colours.Cyan),
            { state: not HeroState.Free } => (Say.Busy, Colours.Cyan),
            { user_rig_info.repair_info.is_repair: true } => (Say.CaptainsShipInRepair, Colours.Amber),
            { user_rig_info.is_kill: true } => (Say.CaptainsShipDestroyed, Colours.Danger),
            _ => (Say.CaptainReady, Colours.Good),
        };
        label.Text = IncClass.Inter(text);
        label.Colour = colour;
    }
}
