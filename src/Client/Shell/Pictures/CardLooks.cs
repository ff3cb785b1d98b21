/*
 * Fills the dictionary with looks by picture name while it is constructed; nothing is painted
 * then, for each entry holds a delegate that draws when a widget asks for it. The painters here
 * ignore the widget's state, so a chosen card is a separate name and not a state of the same one.
 * What differs by owner goes through Owned and Portrait, which build the names from a suffix.
 */
using SkiaSharp;
using Skin = Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Plates, cells, cards and portraits.</summary>
internal sealed class CardLooks : Looks
{
    public CardLooks()
    {
        this["Harvest"] = new(60, 60, (canvas, box, _) => HarvestFace.Draw(canvas, box));
        this["SidePlateLeft"] = new(440, 72, (canvas, box, _) => SidePlateFace.Draw(canvas, box, right: false));
        this["SidePlateRight"] = new(440, 72, (canvas, box, _) => SidePlateFace.Draw(canvas, box, right: true));
        this["SkillReady"] = new(84, 84, (canvas, box, _) => ReadyFace.Draw(canvas, box));
        this["CardBack"] = new(182, 232, (canvas, box, _) => CardBackFace.Draw(canvas, box));
        this["CardGlow"] = new(600, 400, (canvas, box, _) => GlowFace.Draw(canvas, box));
        this["CellFoot"] = new(88, 88, (canvas, box, _) => CellFace.DrawFoot(canvas, box));
        this["CellLock"] = new(88, 88, (canvas, box, _) => CellFace.DrawLock(canvas, box));
        this["CellChosen"] = new(88, 88, (canvas, box, _) => CellFace.DrawChosen(canvas, box));
        this["FlagNew"] = new(56, 22, (canvas, box, _) => FlagFace.Draw(canvas, box, Skin.Colours.Cyan));

        // The colours of the owners.
        Owned("", Skin.Colours.Own);
        Owned("League", Skin.Colours.League);
        Owned("Neutral", Skin.Colours.Neutral);
        Owned("Hostile", Skin.Colours.Hostile);

        // Tinted where they are shown.
        Portrait("Plain", SKColors.White);

        // Ranks colour the background, never the text on it.
        for (var i = 1; i <= 6; i++)
        {
            // The delegates run after the loop has ended and would all see the one shared i, by
            // then 7. This copy, new in each turn, keeps the rank of its own card.
            var rank = i;
            this[$"OfferCard{rank}"] = new(182, 240, (canvas, box, _) => OfferFace.Draw(canvas, box, rank));
            this[$"CaptainCard{rank}"] = new(176, 248, (canvas, box, _) => CaptainFace.DrawGround(canvas, box, rank, chosen: false));
            // The ending _1 marks the chosen card: CaptainCard3 is plain, CaptainCard3_1 is
            // chosen.
            this[$"CaptainCard{rank}_1"] = new(176, 248, (canvas, box, _) => CaptainFace.DrawGround(canvas, box, rank, chosen: true));
            this[$"CaptainVeil{rank}"] = new(176, 248, (canvas, box, _) => CaptainFace.DrawVeil(canvas, box, rank, chosen: false));
            this[$"CaptainVeil{rank}_1"] = new(176, 248, (canvas, box, _) => CaptainFace.DrawVeil(canvas, box, rank, chosen: true));
        }
    }

    /// <summary>
    /// An empty suffix gives the names without an owner: NameTag, PortraitBg and PortraitRim.
    /// "League" gives NameTagLeague and so on.
    /// </summary>
    private void Owned(string whose, SKColor colour)
    {
        this[$"NameTag{whose}"] = new(120, NameTagFace.Height, (canvas, box, _) => NameTagFace.Draw(canvas, box, colour));
        Portrait(whose, colour);
    }

    /// <summary>
    /// Called directly for "Plain", which therefore has a portrait but no NameTagPlain.
    /// </summary>
    private void Portrait(string whose, SKColor colour)
    {
        this[$"PortraitBg{whose}"] = new(88, 88, (canvas, box, _) => PortraitFace.DrawGround(canvas, box, colour));
        this[$"PortraitRim{whose}"] = new(88, 88, (canvas, box, _) => PortraitFace.DrawRim(canvas, box, colour));
    }
}
