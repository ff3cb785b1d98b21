/*
 * A row of the captain list, whose texts and pictures all follow from the number given to Fill.
 */
using Voidrim.Engine;

namespace Voidrim.Shots.Samples;

public sealed class SampleCaptainRow : Component
{
    private static readonly string[] Names =
    [
        "Mira Solen", "Ryn Talvar", "Isa Corvane", "Odan Feth", "Kel Marrow", "Orla Venn", "Tam Brecker",
    ];
    private static readonly string[] Posts = ["Vanguard", "Breaker", "Warden", "Gunner", "Scout"];

    [Child("")] private readonly Button button = null!;
    [Child("heroImg")] private readonly Sprite heroImg = null!;
    [Child("heroBgImg")] private readonly Sprite heroBgImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("postLab")] private readonly Label postLab = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;

    public int Number { get; private set; }

    public string Name => nameLab.Text;

    /// <summary>
    /// Setting this replaces the button's click handler, so a row has one listener, which is handed
    /// the row itself.
    /// </summary>
    public Action<SampleCaptainRow> Chosen { set => button.Click = _ => value(this); }

    public bool IsChosen { set => button.PictureName = value ? "ListBt1" : "ListBt0"; }

    /// <summary>
    /// The number must not be negative, or the remainders would index before the arrays. Number 8
    /// gives "Ryn Talvar", "Level 30", "Gunner", picture 8 and HeroBg2.
    /// </summary>
    public void Fill(int number)
    {
        Number = number;
        nameLab.Text = Names[number % Names.Length];
        postLab.Text = $"Level {38 - (number % 30)}  ·  {Posts[number % Posts.Length]}";
        heroImg.PictureName = $"{number % 12}";
        heroBgImg.PictureName = $"HeroBg{5 - (number % 5)}";
        redPoint.Active = number == 1;
    }
}
