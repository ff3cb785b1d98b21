/*
 * Turns the names of small signs into recipes for one symbol in one colour. A rule in Rules either
 * names its symbol outright, looks it up in MapTips, or leaves the choice to Of, which takes a
 * symbol that the name spells or else counts through a list. Read turns the spelled word into a
 * symbol, and SkillNames uses it too. The ways meet in Sign, which hands the painting to
 * ItemIcon.Symbol. A number that MapTips lacks or a word that Read does not know gives null.
 */
using SkiaSharp;
using static Material.Icons.MaterialIconKind;
using Icon = Material.Icons.MaterialIconKind;

namespace Voidrim.Art.Names;

/// <summary>Small signs whose meaning is fixed: owners on the map, states of fleets, kinds of mail.</summary>
internal static class SignNames
{
    /// <summary>
    /// Side length of signs for states and map marks; the lists of mail, battles and functions use
    /// Large.
    /// </summary>
    private const int Small = 40;
    private const int Large = 72;

    /// <summary>
    /// These colours must stay above MapTips. Static fields are set in the order of the text, and
    /// MapTips copies the colours while it is built, so below it they would still be empty and its
    /// signs transparent.
    /// </summary>
    private static readonly SKColor Own = Palette.Of(Side.Own), League = Palette.Of(Side.League), Neutral = Palette.Of(Side.Neutral),
        Hostile = Palette.Of(Side.Hostile);
    private static readonly SKColor Amber = Palette.Amber, Muted = new(0xFF566F8E), Pale = new(0xFFBFD8F0), Violet = new(0xFFB06AFF);

    /// <summary>
    /// The keys have gaps and follow no step, so this is a lookup without wrapping: 9 has no entry
    /// and gets no picture. The indexer form lets a key that is written twice replace the earlier
    /// entry without an error, so check that a new number is free.
    /// </summary>
    private static readonly Dictionary<int, (Icon Icon, SKColor Colour)> MapTips = new()
    {
        [1] = (Icon.City, Hostile), [6] = (Icon.City, League), [11] = (Icon.City, Own),
        [2] = (NavigationVariant, Hostile), [7] = (NavigationVariant, League), [12] = (NavigationVariant, Own),
        [3] = (Skull, Hostile), [15] = (SkullCrossbones, Amber), [4] = (Icon.Planet, Pale), [13] = (SwordCross, Amber),
        [5] = (Pickaxe, Pale), [8] = (Atom, Violet), [14] = (TreasureChest, Amber), [17] = (Gold, Amber), [18] = (Orbit, Own),
        [20] = (ChessRook, Camps.Colour(1)), [123] = (ChessRook, Camps.Colour(2)), [26] = (ChessRook, Camps.Colour(3)),
        [21] = (AlertDecagram, Camps.Colour(1)), [24] = (AlertDecagram, Camps.Colour(2)), [27] = (AlertDecagram, Camps.Colour(3)),
        [28] = (Castle, Camps.Colour(1)), [129] = (Castle, Camps.Colour(2)), [30] = (Castle, Camps.Colour(3)), [31] = (Flare, Amber),
    };

    /// <summary>
    /// Twelve symbols meet four colours in MailTypeIcon_. As 12 is a multiple of 4, a symbol keeps
    /// its colour when the numbers wrap: 1 and 13 are both a pale EmailOpen. Another length of the
    /// list would break that.
    /// </summary>
    private static readonly Icon[] Letters =
    [
        EmailOpen, ShieldAlert, SwordCross, Gift, Bullhorn, AccountGroup, Pickaxe, Radar, Email, Trophy, Handshake, CashMultiple,
    ];

    /// <summary>In the order of the table of battles, from 1 on. It has no 13 and 14.</summary>
    private static readonly Icon[] Battles =
    [
        Pickaxe, SwordCross, Icon.City, Crosshairs, Icon.Planet, RocketLaunch, Trophy, AccountStar, BookOpenPageVariant, Castle, Skull,
        ShieldAlert, Flag, Flag, Sword, ChessRook, Navigation, Medal, AlertDecagram, Crown, Orbit,
    ];
    /// <summary>
    /// Read by Fun_ and by TypeIcon, both counting from 1, so a symbol put in the middle shifts the
    /// later ones for both. With 24 symbols, 25 is the city again.
    /// </summary>
    private static readonly Icon[] Functions =
    [
        Icon.City, RocketLaunch, AccountStar, Flask, AccountGroup, Trophy, Store, EmailOpen, ClipboardCheck, Sword, Orbit, Icon.Planet,
        Castle, Wrench,
        Medal, TreasureChest, SwapHorizontalBold, Radar, Crown, BookOpenPageVariant, Shield, Flag, Calendar, Gift,
    ];

    /// <summary>
    /// The last argument of Of is the number that gets the first symbol. PositionIcon counts from
    /// 1, so 3 is Flag in the League colour; ShipState counts from 0, so 3 is Pickaxe in Amber.
    /// TypeIcon takes its symbol from the first number and is muted while the second is 0. Lock
    /// asks for Count first, so that a name without a number shows a closed lock, and only a
    /// written 0 opens it.
    /// </summary>
    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["MapTipIcon"] = name => MapTips.TryGetValue(name[0], out var tip) ? Sign(tip.Icon, tip.Colour, Small) : null,
        ["PositionIcon"] = name => Of(name, [Bookmark, Star, Flag, Skull, Diamond], [Own, Amber, League, Hostile, Violet], Small, 1),
        ["MailTypeIcon_"] = name => Of(name, Letters, [Pale, Hostile, Amber, League], Large, 1),
        ["BattleType_"] = name => Of(name, Battles, [Amber, Hostile, Own, Pale], Large, 1),
        ["Fun_"] = name => Of(name, Functions, [Pale], Large, 1),
        ["equipTypeImg"] = name => Of(name, [Crosshairs, Shield, Cog, Airplane], [Hostile, Own, Amber, Violet], Small, 1),
        ["TypeIcon"] = name => Sign(Functions[Math.Max(0, name[0] - 1) % Functions.Length], name[1] == 0 ? Muted : Amber, Large),
        ["WorldCampWinMapRes"] = name => Of(name, [Pickaxe, Castle, AlertDecagram, ChessRook], [Pale, Amber], Small, 0),

        ["ShipState"] = name =>
            Of(name, [AccountGroup, Navigation, SwordCross, Pickaxe, HomeMapMarker], [League, Own, Hostile, Amber, Own], Small, 0),
        ["FortressState"] = name => Of(name, [ShieldCheck, ShieldAlert, SwordCross], [League, Amber, Hostile], Small, 0),
        ["TitleStateImg"] = name => Of(name, [FlagOutline, Flag, SwordCross], [Neutral, Own, Hostile], Small, 0),
        ["AtkTips"] = name => Of(name, [ShieldAlert, SwordCross], [Hostile, Amber], Small, 0),
        ["DeclareWar"] = _ => Sign(SwordCross, Hostile, Small),
        ["Member_Online"] = _ => Sign(Circle, League, Small),
        ["Member_Offline"] = _ => Sign(CircleOutline, Muted, Small),
        ["JoinImg"] = name => name[0] == 0 ? Sign(CircleOutline, Muted, Small) : Sign(CheckCircle, League, Small),
        ["InfoState"] = name => name[0] == 0 ? Sign(EyeOff, Hostile, Small) : Sign(Eye, League, Small),
        ["WIN"] = _ => Sign(TrophyVariant, Amber, Large),
        ["LOSS"] = _ => Sign(ShieldOff, Hostile, Large),
        ["LOSE"] = _ => Sign(ShieldOff, Hostile, Large),

        ["Icon_GalaxyOwn"] = _ => Sign(Icon.Planet, Own, Large),
        ["Icon_GalaxyNpc"] = _ => Sign(Icon.Planet, Neutral, Large),
        ["Icon_GalaxyEnemy"] = _ => Sign(Icon.Planet, Hostile, Large),
        ["Icon_Manor_BattleCan"] = _ => Sign(SwordCross, Amber, Small),
        ["Icon_Manor_BattleNo"] = _ => Sign(ShieldLock, Muted, Small),
        ["Icon_Manor_Admin"] = name => Sign(AccountTie, name.Count == 0 ? Amber : Pale, Small),

        ["attackBt"] = _ => Sign(SwordCross, Hostile, Large),
        ["RepairBt"] = _ => Sign(Wrench, Amber, Large),
        ["removeBt"] = _ => Sign(DeleteForever, Pale, Large),
        ["Lock"] = name =>
            Sign(name.Count > 0 && name[0] == 0 ? LockOpenVariant : Icon.Lock, name.Count > 0 && name[0] == 0 ? Muted : Amber, Small),
        ["LockImg"] = name => Sign(name[0] == 0 ? LockOpenVariant : Icon.Lock, name[0] == 0 ? Muted : Amber, Small),
        ["LockState"] = name => name[0] == 0 ? Sign(CircleOutline, Hostile, Small) : Sign(CheckCircle, League, Small),
        ["TransImg"] = name => TwoState(Translate, name),
        ["PasswordImg"] = name => Sign(name[0] == 0 ? EyeOff : Eye, Pale, Small),
        ["ServerImg"] = name => TwoState(Server, name),
        ["Channel_Open"] = _ => Sign(Orbit, Own, Small),
        ["Channel_Close"] = _ => Sign(Orbit, Muted, Small),

        // The sets of three, four and five tactics.
        ["Group"] = name =>
            Sign(name[0] switch { 1 => Numeric3Circle, 2 => Numeric4Circle, _ => Numeric5Circle }, name[1] == 0 ? Muted : Own, Small),

        // "Symbol_Rocket_4": any symbol of the icon set, in the colour of a rank.
        ["Symbol_"] = name => Read(name.Kind) is { } icon ? Sign(icon, name.Count > 0 ? Palette.Rank(name[0]) : Pale, Large) : null,
    };

    /// <summary>The symbol that a part of a name spells, with or without underscores.</summary>
    public static Icon? Read(string word) =>
        Enum.TryParse(word.Replace("_", ""), true, out Icon icon) ? icon : null;

    /// <summary>
    /// The symbol is drawn at the size that the recipe passes in, not at a captured one. This never
    /// answers null, so a rule has to settle a missing symbol before it calls.
    /// </summary>
    public static PictureRecipe Sign(Icon icon, SKColor colour, int size) =>
        Recipes.Square(size, pixels => ItemIcon.Symbol(icon, colour, pixels));

    /// <summary>
    /// Only 0 counts as off; any other number gets the Own colour.
    /// </summary>
    private static PictureRecipe TwoState(Icon icon, PictureName name) => Sign(icon, name[0] == 0 ? Muted : Own, Small);

    /// <summary>A symbol that the name spells ("Fun_Rocket"), or else the one in the number's turn.</summary>
    private static PictureRecipe? Of(PictureName name, Icon[] icons, SKColor[] colours, int size, int first)
    {
        // Numbers below first are raised to the start of the lists, which also keeps the index
        // from going negative. With first at 1, both 0 and 1 take the first entry.
        var turn = Math.Max(0, name[0] - first);
        // Symbols and colours wrap each by their own length: WorldCampWinMapRes 2 is the third
        // symbol, AlertDecagram, but with two colours it is back at Pale. A spelled symbol still
        // takes its colour from the number. An unknown word gives null and does not fall back to
        // the number, so a misspelt name cannot pass for another sign.
        return name.Kind.Length == 0
            ? Sign(icons[turn % icons.Length], colours[turn % colours.Length], size)
            : Read(name.Kind) is { } icon ? Sign(icon, colours[turn % colours.Length], size) : null;
    }
}
