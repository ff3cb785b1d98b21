using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What lies over the field: the two sides, the clock, messages, chat, and the word at the end.</summary>
public sealed partial class Battle : IChatPreview
{
    private const int PressingSeconds = 30;

    /// <summary>Time may be up for the server while the screen's clock still has some seconds.</summary>
    private const int ClockGrace = 4;

    private const int StepsBetweenCounts = 10;
    private const double MessageSeconds = 3;

    /// <summary>From the middle of the heads: a message stands over them, or in their place.</summary>
    private const float MessageAbove = 82, MessageBelow = 30;

    /// <summary>Seconds from the end to the verdict, by which the last shots have landed.</summary>
    private const double VerdictSeconds = 1.7;

    /// <summary>Ships are seen through the line of chat and its plate.</summary>
    private const float ClearChat = 0.3f, ChatPace = 0.04f;

    private const float VerdictScale = 1.9f;
    private const double BlastSeconds = 0.35;

    private static readonly string[] Blasts = ["Bomb_101", "Bomb_106", "Bomb_107"];

    [Child("BattleWin/TopLeft/leftSide")] private readonly BattleSide leftSide = null!;
    [Child("BattleWin/TopRight/rightSide")] private readonly BattleSide rightSide = null!;
    [Child("BattleWin/Top/battleTime")] private readonly Label battleTime = null!;
    [Child("BattleWin/Top/battleNameLab")] private readonly Label battleNameLab = null!;
    [Child("BattleWin/Bottom/messageBox")] private readonly Node messageBox = null!;
    [Child("BattleWin/Bottom/messageBox/messageLabel")] private readonly Label messageLabel = null!;
    [Child("BattleWin/BottomLeft/miniMapBox/miniMap")] private readonly BattleMiniMap miniMap = null!;
    [Child("BattleWin/BottomLeft/followBt")] private readonly Button followBt = null!;
    [Child("BattleWin/BottomLeft/chatBt")] private readonly Button chatBt = null!;
    [Child("BattleWin/BottomLeft/chatBt/chatTxt")] private readonly Label chatTxt = null!;
    [Child("BattleWin/BottomLeft/chatBt/chatShade")] private readonly Node chatShade = null!;
    [Child("BattleWin/BottomLeft/chatBox")] private readonly TeamChatWin chatBox = null!;
    [Child("BattleWin/Bottom/heroPanel")] private readonly Node heroPanel = null!;
    [Child("BattleWin/Bottom/heroPanel/heroList")] private readonly Grid heroList = null!;
    [Child("BattleWin/Bottom/heroPanel/skillTipBox")] private readonly Node skillTipBox = null!;
    [Child("BattleWin/Bottom/heroPanel/skillTipBox/skillNameLab")] private readonly Label skillNameLab = null!;
    [Child("BattleWin/Bottom/heroPanel/skillTipBox/skillTipLab")] private readonly Label skillTipLab = null!;
    [Child("BattleWin/Center/resultBox")] private readonly Node resultBox = null!;
    [Child("BattleWin/Center/resultBox/resultLab")] private readonly Label resultLab = null!;
    [Child("BattleWin/Center/resultBox/winnerLab")] private readonly Label winnerLab = null!;
    [Child("BattleWin/TopRight/helpBt")] private readonly Button helpBt = null!;
    [Child("BattleWin/Center/rigTypeTipBox")] private readonly Node rigTypeTipBox = null!;
    [Child("BattleWin/Center/rigTypeTipBox/type{1..5}")] private readonly Node[] typeRows = null!;

    private bool isChatClear;
    private bool hasEnded;
    private bool areFriendsLeft = true;

    /// <summary>The greatest ship of the player's side, whether it still flies or not.</summary>
    private (float Hull, string Picture) flagship;

    public void showChat(string text)
    {
        chatTxt.Text = text;
        chatShade.Active = text.Length > 0;
    }

    /// <summary>Switches between watching and commanding. In an invasion the heads stay: they bring ships back.</summary>
    public void setIsLookViewBattle(bool __isLook)
    {
        var isLook = __isLook && !(IsLive && Common.battleType == BattleType.Invade);
        Cancel(messageTipHideTimer);
        messageBox.Active = isLook;
        messageLabel.Text = IncClass.Inter(IsLive ? Say.YouAreWatching : Say.Replay);
        heroPanel.Active = heroActBox.Node.Active = !isLook;
        messageBox.Y = heroPanel.Y + (isLook ? -MessageBelow : MessageAbove);
    }

    internal void showSkillTipBox(ItemBattleHeroHead head, bool isShown)
    {
        skillTipBox.Active = isShown;
        if (isShown)
        {
            var skill = skill_config.GetObj(head._skillId);
            skillTipBox.WorldPosition = skillTipBox.WorldPosition with { X = head.Node.WorldPosition.X };
            skillNameLab.Text = equip_config.GetList().FirstOrDefault(row => row.SkillId == head._skillId)?.EquipName ?? skill.Name;
            skillTipLab.Text = skill.Info;
        }
    }

    private void BindOverlay()
    {
        miniMap.Show(this);
        helpBt.Click = _ => showHelpBox();
        chatBt.Click = _ => Main.Open<ChatWin>();
        showChat(SysWin.Instance?.ChatLine ?? "");
    }

    /// <summary>Shows each type of ship beside the one that it preys on.</summary>
    private void showHelpBox()
    {
        rigTypeTipBox.Active = true;
        foreach (var (place, row) in typeRows.Index())
        {
            var type = RigType.Frigate + place;
            Show(row, "hunter", type, "");
            Show(row, "prey", FirstOf(type).Prey[0], "@8-Hostile");
        }

        static rig_sort_config FirstOf(int type) => rig_sort_config.GetList().First(sort => sort.RigTypeId == type);

        static void Show(Node row, string role, int type, string view)
        {
            row.Find<Label>($"{role}Lab")!.Text = rig_type_config.GetObj(type).Name;
            var design = rig_config.GetList().First(rig => rig.RigSortId == FirstOf(type).Id);
            row.Find<Sprite>($"{role}Img")!.PictureName = design.RigPic + view;
        }
    }

    private void ResetOverlay()
    {
        skillTipBox.Active = settingBox.Active = rigTypeTipBox.Active = resultBox.Active = hasBegun = hasEnded = false;
        battleTime.Text = "";
        battleNameLab.Text = "";
        flagship = (0, "");
        leftSide.Clear();
        rightSide.Clear();
        var teamChat = BattleKind.Current.Has(BattleTrait.IsOfRoom) ? chatBox : null;
        chatBox.Node.Active = teamChat is not null;
        chatBt.Node.Active = teamChat is null;
        teamChat?.initData();
        setIsLookViewBattle(!IsLive);
        ReadSettings();
        ResetOrders();
        ResetRewards();
        ResetInvade();
    }

    /// <summary>A line that goes by itself; null takes it away.</summary>
    private void ShowMessage(string? text)
    {
        Cancel(messageTipHideTimer);
        messageBox.Active = text is not null;
        if (text is not null)
        {
            messageLabel.Text = text;
            Later(MessageSeconds, messageTipHideTimer);
        }
    }

    private void messageTipHideTimer() => messageBox.Active = false;

    private void ShowTime()
    {
        battleTime.Text = IncClass.secondToTime99(battleTimeSecond);
        battleTime.TextColour = IsLive && battleTimeSecond <= PressingSeconds ? Colours.Amber : Colours.Text;
    }

    /// <summary>What the line of chat covers of the screen, with y up.</summary>
    internal SKRect ChatArea => chatShade.Active && chatBt.Node.Active ? AreaOf(chatShade) : default;

    /// <summary>The same of the row of buttons under the plate on the right.</summary>
    internal SKRect ButtonArea => SKRect.Union(AreaOf(exitBt.Node), AreaOf(rewardBt.Node.Active ? rewardBt.Node : helpBt.Node));

    /// <summary>The word at the end stands on the screen.</summary>
    internal bool TellsVerdict => resultBox.Active;

    private SKRect MapArea => AreaOf(miniMap.Node.Parent!);

    private static SKRect AreaOf(Node node) =>
        node.BoxOnScreen() is var box ? new(box.Left, -box.Bottom, box.Right, -box.Top) : default;

    /// <summary>It belongs to the side that began on the left.</summary>
    internal bool IsOnLeft(Rig rig) => rig.IsFriend == areFriendsLeft;

    private BattleSide SideOf(bool isFriend) => isFriend == areFriendsLeft ? leftSide : rightSide;

    /// <summary>
    /// Each side's plate stands over its ships: who defends sees his own on the right. Where they fight one above the other, the player's
    /// stands on the left, also for whoever comes back when all have moved a little.
    /// </summary>
    private void PlaceSides(List<proto_battle_army_info> armies)
    {
        var way = MiddleOf(isFriend: false) - MiddleOf(isFriend: true);
        areFriendsLeft = way.X >= 0 || MathF.Abs(way.Y) > 2 * MathF.Abs(way.X);
        leftSide.Dress(areFriendsLeft);
        rightSide.Dress(!areFriendsLeft);

        Vector2 MiddleOf(bool isFriend)
        {
            var ships = armies.FindAll(army => army.is_hero && army.camps == FriendCamps == isFriend);
            return ships.Aggregate(Vector2.Zero, (sum, army) => sum + new Vector2(army.x, army.y)) / Math.Max(1, ships.Count);
        }
    }

    private void StepOverlay()
    {
        chatShade.Alpha += Math.Clamp((isChatClear ? ClearChat : 1) - chatShade.Alpha, -ChatPace, ChatPace);
        chatTxt.Node.Alpha = chatShade.Alpha;
        if (Now % StepsBetweenCounts == 1)
        {
            isChatClear = plateLayer.HasShipsIn(ChatArea);
            SideOf(isFriend: true).Show(allRigList, isFriend: true);
            SideOf(isFriend: false).Show(allRigList, isFriend: false);
        }
    }

    private void AnnounceEnd()
    {
        if (!hasEnded)
        {
            hasEnded = true;
            battleTimeSecond = battleTimeSecond <= ClockGrace ? 0 : battleTimeSecond;
            ShowTime();
            heroActBox.Node.Active = false;
            myRigList.ForEach(rig => rig.clearLine());
            Later(IsLive ? VerdictSeconds : 0.5, ShowVerdict);
        }
    }

    /// <summary>
    /// Who has won when time ran out, when the player took no part or when the score decides, only the report can tell.
    /// </summary>
    private void ShowVerdict()
    {
        SkyBox.Prepare(Stage.Pictures);
        ShowBookedPlunder();
        var standing = allRigList.FindAll(rig => rig is { _nowHp: > 0, IsSmall: false, IsDying: false });
        var (friends, foes) = (standing.Exists(rig => rig.IsFriend), standing.Exists(rig => !rig.IsFriend));
        var isScored = battleType == ServerBattleType.Server_Invade;
        var isDecided = friends != foes && !isScored && userInfoVos.Exists(user => user.user_id == Common.userId);
        var isByClock = friends && foes && battleTimeSecond <= ClockGrace;
        var (word, colour) = !isDecided ? (isByClock ? "@Time is up" : "@The battle is over", Colours.Cyan) : friends
            ? ("@Victory", Colours.Amber)
            : ("@Defeat", Colours.Hostile);
        resultLab.Text = Game.WordsOf(word);
        resultLab.TextColour = colour;
        var hasDefenderWon = isByClock && !isScored && !battleType.Has(ServerBattleTrait.IsArena);
        winnerLab.Text = hasDefenderWon ? Game.WordsOf("@The defender has won") : "";
        PresentFlagship(isDecided, isWon: friends, colour);
    }

    /// <summary>The player's greatest ship flies in behind the word: in the light of a victory, or burning.</summary>
    private void PresentFlagship(bool isDecided, bool isWon, SKColor colour)
    {
        var light = resultBox.Find<PrizeLight>("lightBox")!;
        light.Dye(colour);
        resultBox.Active = true;
        resultBox.Alpha = 0;
        resultBox.FadeTo(1, 0.35);
        resultLab.Node.Scale = new(3.2f);
        resultLab.Node.ScaleTo(VerdictScale, 0.55, Ease.QuartOut);
        resultBox.Find<PrizeTitle>("titleBox")!.Frame(resultLab, VerdictScale);
        var ship = resultBox.Find<Sprite>("flagshipImg")!;
        ship.Node.Active = isDecided && flagship.Picture.Length > 0;
        var fire = ship.Node.Find("fireBox")!;
        fire.Active = !isWon;
        if (ship.Node.Active)
        {
            SoundAction.PlayUISound(isWon ? SoundName.Transmission : SoundName.ShipLost);
            foreach (var (place, film) in isWon ? [] : fire.AllBelow<FilmPlayer>().Index())
            {
                Later(place * BlastSeconds, () => film.Play(Blasts[place], again: true));
            }

            ship.PictureName = flagship.Picture;
            ship.Colour = isWon ? SKColors.White : ColorType.Scorched;
            ship.Node.Scale = new(0.7f);
            ship.Node.Position = isWon ? new(620, 260) : new(0, 90);
            ship.Node.ScaleTo(isWon ? 1 : 0.94f, 0.9, Ease.QuartOut);
            ship.Node.MoveTo(isWon ? new(10, 62) : new(0, 50), isWon ? 0.9 : 6, isWon ? Ease.QuartOut : Ease.Linear);
        }
    }
}
