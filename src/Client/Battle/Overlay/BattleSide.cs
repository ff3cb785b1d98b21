using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>One side of a battle: who leads it, and how much of it still stands.</summary>
public sealed class BattleSide : Component
{
    /// <summary>A ship with more than this of its side's hull has only an escort around it.</summary>
    private const float GiantsShare = 0.7f;

    [Child("plateImg")] private readonly Sprite plateImg = null!;
    [Child("rimImg")] private readonly Sprite rimImg = null!;
    [Child("faceImg")] private readonly Sprite faceImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("shipNumLab")] private readonly Label shipNumLab = null!;
    [Child("hullPro")] private readonly ProgressBar hullPro = null!;

    private float wholeHull;
    private int wholeCount;
    private (int Left, int Of) shown;
    private readonly HashSet<long> players = [];

    /// <summary>The side also has buildings, so its count is not called one of ships.</summary>
    private bool hasBuildings;

    private string? leader;
    private (float Hull, string Name) largest;

    /// <summary>The ship whose face, or whose captain's, the plate shows.</summary>
    private Rig? shownRig;

    /// <summary>Its bar runs out towards the left.</summary>
    public bool IsMirrored { get; set; }

    /// <summary>Friends are blue and foes are red, wherever they stand.</summary>
    public void Dress(bool isFriend)
    {
        (plateImg.PictureName, rimImg.PictureName) = isFriend ? ("PortraitBg", "PortraitRim") : ("PortraitBgHostile", "PortraitRimHostile");
        plateImg.Colour = SKColors.White;
        rimImg.Colour = SKColors.White;
        hullPro.BarColour = isFriend ? Colours.Cyan : Colours.Hostile;
    }

    /// <summary>Among strangers nobody is friend or foe: each side wears the colour of the player whose face it shows.</summary>
    public void DressAsStranger()
    {
        if (shownRig is not null)
        {
            plateImg.PictureName = "PortraitBgPlain";
            rimImg.PictureName = "PortraitRimPlain";
            plateImg.Colour = shownRig.Colour;
            rimImg.Colour = shownRig.Colour;
            hullPro.BarColour = shownRig.Colour;
        }
    }

    public void Clear()
    {
        shownRig = null;
        wholeHull = 0;
        wholeCount = 0;
        shown = default;
        leader = null;
        largest = default;
        players.Clear();
        hasBuildings = false;
        Node.Active = false;
    }

    /// <summary>
    /// A ship joins this side, which is named after a commander or a main ship, or else as the computer's fleet is called.
    /// </summary>
    /// <param name="isBack">It was counted before it died.</param>
    /// <param name="owner">Null if nobody knows.</param>
    public void Count(Rig rig, bool isBack, string? owner)
    {
        if (rig.IsSmall || isBack)
        {
            return;
        }

        wholeHull += rig._maxHp;
        wholeCount += 1;
        hasBuildings |= rig._isBuild;
        Node.Active = true;
        var player = rig._userId > 0 ? owner : null;
        if (player is not null)
        {
            players.Add(rig._userId);
        }

        if (rig._isMainRig || (player is not null && (leader is null || (rig.IsOwn && leader != player))))
        {
            leader = player ?? rig._rigName;
            shownRig = rig;
            var face = player is null ? "" : rig.IsOwn ? Common.userVo.user_pic : Faces.Of(player, rig._userId);
            faceImg.PictureName = face.Length > 0 ? face : rig._userId > 0 && rig.heroPic.Length > 0 ? rig.heroPic : rig.HullName(0);
        }
        else if (leader is null && rig._maxHp > largest.Hull)
        {
            largest = (rig._maxHp, rig._rigName);
            shownRig = rig;
            faceImg.PictureName = rig.HullName(0);
        }

        nameLab.Text = leader is null
            ? owner ?? (largest.Hull > wholeHull * GiantsShare ? largest.Name
                : Game.WordsOf(rig.IsFriend ? "@Allied fleet" : "@Enemy fleet"))
            : players.Count > 1 ? $"{leader} +{players.Count - 1}" : leader;
    }

    public void Show(List<Rig> all, bool isFriend)
    {
        var (hull, count) = (0f, 0);
        foreach (var rig in all)
        {
            if (rig.IsFriend == isFriend && !rig.IsSmall)
            {
                (hull, count) = (hull + MathF.Max(0, rig._nowHp), count + 1);
            }
        }

        if (MathF.Abs(hullPro.Value - (hull / wholeHull)) > 0.002f || (hull == 0 && hullPro.Value > 0))
        {
            hullPro.RunTo(hull / wholeHull, shown == default ? 0 : 0.3);
        }

        if (shown != (count, wholeCount))
        {
            shown = (count, wholeCount);
            shipNumLab.Text = IncClass.stringFormat(
                Game.WordsOf(hasBuildings ? "@{0} of {1} left" : "@{0} of {1} ships"), count, wholeCount);
        }
    }

    protected override void OnStart() => hullPro.Node.Scale = new(IsMirrored ? -1 : 1, 1);
}
