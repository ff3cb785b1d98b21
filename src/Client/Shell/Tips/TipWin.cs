using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A message with one button. Links in it lead to a planet or a stargate on the galaxy map.</summary>
public sealed class TipWin : BaseUI
{
    /// <summary>The first part of a link that leads to a place.</summary>
    private const string PlaceLink = "1";

    [Child("infoListBox/infoListGridBox/tipInfo")] private readonly Label tipInfoLab = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    public void show(string text) => tipInfoLab.Text = text;

    protected override void OnCreate()
    {
        base.OnCreate();
        confirmBt.Click = clickCloseWin;
        tipInfoLab.Node.GetOrAdd<TouchArea>().Click = clickTxt;
    }

    private void clickTxt(Node go)
    {
        var link = tipInfoLab.LinkAt(Stage.Input.Position) ?? "";
        if (link.Split('|') is [PlaceLink, var kind, var id] && short.TryParse(kind, out var sort) && long.TryParse(id, out var target))
        {
            IncClass.showOnGalaxy(sort, target);
            closeWin();
        }
    }
}
