using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The rows of the missions panel, with the colour of their side at the left edge.</summary>
internal sealed class MissionLooks : Looks
{
    public MissionLooks()
    {
        this["RightMyBg"] = Row(Colours.Own);
        this["RightMyBgGather"] = Row(Colours.Good);
        this["RightOtherBg"] = this["RightOtherBgGather"] = Row(Colours.Hostile);
        Pair(["FortressListBg_"], isAtWar => Row(isAtWar ? Colours.Hostile : Colours.Muted));
    }

    private static Look Row(SKColor side) => new(560, 112, (canvas, box, _) =>
    {
        RowFace.Draw(canvas, box, RowState.Normal);
        canvas.Fill(box.FromLeft(4), side);
    });
}
