/*
 * Fills the list with a thousand numbered rows and shows details of the chosen one beside it. Each
 * row gets Choose as its listener, so a click on a row and the first choice in OnCreate take the
 * same path. The field chosen remembers the marked row, so that only one is marked at a time.
 */
using Voidrim.Engine;

namespace Voidrim.Shots.Samples;

/// <summary>A long list of rich rows, and what is known about the chosen one.</summary>
public sealed class SampleCaptainsWin : Component
{
    private const int Count = 1000;

    [Child("AnchorCenter/heroListBox/heroListGridBox/heroList")] private readonly Grid heroList = null!;
    [Child("AnchorCenter/heroBox/bigImg")] private readonly Sprite bigImg = null!;
    [Child("AnchorCenter/heroBox/rigImg")] private readonly Sprite rigImg = null!;
    [Child("AnchorCenter/heroBox/nameLab")] private readonly Label nameLab = null!;
    [Child("AnchorCenter/typeBt1")] private readonly Button factsBt = null!;
    [Child("AnchorCenter/valueLab{1..4}")] private readonly Label[] valueLabs = null!;
    [Child("AnchorCenter/lvLab")] private readonly Label lvLab = null!;
    [Child("AnchorCenter/expLab")] private readonly Label expLab = null!;
    [Child("AnchorCenter/expBar")] private readonly ProgressBar expBar = null!;
    private SampleCaptainRow? chosen;

    protected override void OnCreate()
    {
        for (var i = 0; i < Count; i++)
        {
            var row = Stage.Layouts.Create<SampleCaptainRow>(heroList.Node);
            row.Fill(i);
            row.Chosen = Choose;
        }

        factsBt.PictureName = "TypeBt3_1";
        heroList.Relay();
        // Takes the first child for a row, so Count must stay above zero and nothing else may
        // stand before the rows in the list's node.
        Choose(heroList.Node.Children[0].Get<SampleCaptainRow>()!);
    }

    private void Choose(SampleCaptainRow row)
    {
        // The old row is unmarked before the new one is marked, so choosing the same row twice
        // leaves it marked.
        if (chosen is not null)
        {
            chosen.IsChosen = false;
        }

        chosen = row;
        row.IsChosen = true;
        bigImg.PictureName = $"npc{row.Number % 12}";
        rigImg.PictureName = $"Rig_{1 + (row.Number % 5)}_5";
        nameLab.Text = row.Name;
        for (var i = 0; i < valueLabs.Length; i++)
        {
            // Whole-number division: row 10 gives 1214, 607, 404 and 303, with bonuses of 36, 18,
            // 12 and 9.
            valueLabs[i].Text = $"{(1284 - (row.Number * 7)) / (i + 1)}  [46C714]+{36 / (i + 1)}[-]";
        }

        lvLab.Text = "Level 38";
        expLab.Text = "14,800 / 20,000";
        // The same share as in the text above, 14,800 / 20,000, so change both together.
        expBar.Value = 0.74f;
    }
}
