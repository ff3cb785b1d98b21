using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A row that shows in its own way that it is chosen. Any other row shows its child "chooseImg".</summary>
public interface IChoosable
{
    void choose(bool isChosen);
}

/// <summary>
/// A <see cref="Grid"/> of rows of one class, which is filled from data:
/// <code>
/// [Child("mailListBox/mailListGridBox/mailList")] private readonly Grid&lt;ItemMailWinMailList&gt; mailList = null!;
///
/// mailList.Changed = showMail;                                               // only if a row can be chosen
/// mailList.Fill(mails, (row, mail) => row.initData(mail), mail => mail.id);
/// </code>
/// </summary>
public sealed class Grid<TRow> : Component
    where TRow : Component, new()
{
    private const float RoomForScene = 320;

    /// <summary>A scene may be that much wider than its list, as its edges can't be seen.</summary>
    private const float Overhang = 1.25f;

    private readonly List<TRow> rows = [];
    private readonly List<(object Key, int Nth)> keys = [];

    /// <summary>What each place has shown last, and since when.</summary>
    private readonly List<((object Key, int Nth) Key, double Since)> shown = [];
    private Grid grid = null!;
    private ScrollView? view;
    private Vector2 middle;

    public IReadOnlyList<TRow> Rows => rows;

    /// <summary>Null while the list is empty, and in lists without <see cref="Changed"/>.</summary>
    public TRow? Chosen { get; private set; }

    /// <summary>The layout of the rows, where a list shows now rows of one kind, now of another.</summary>
    public string Layout { get; set; } = typeof(TRow).Name;

    /// <summary>Lets the player choose a row by a click. Also called after each <see cref="Fill"/> that leaves a row to choose.</summary>
    public Action<TRow>? Changed { get; set; }

    /// <summary>
    /// Shown while the list is empty. Without one, the grid's attribute <c>empty</c> is written in the middle of the list.
    /// </summary>
    public Node? EmptyHint
    {
        get => grid.EmptyHint;
        set => grid.EmptyHint = value;
    }

    /// <summary>What the button under the words of the empty list says, and where it leads; only with the attribute <c>empty</c>.</summary>
    public (string Words, Action Go)? WayOut { get; set; }

    /// <summary>Hidden while the list is empty: the box about the chosen row.</summary>
    public Node? Details { get; set; }

    /// <summary>
    /// Replaces all rows by new ones. The list keeps its scroll position, the same item stays chosen, and a button that is just being
    /// pressed stays pressed.
    /// </summary>
    /// <param name="key">
    /// What tells the items apart, wherever they stand: usually an id. Of several with the same key, the nth stays the nth.
    /// </param>
    public void Fill<T>(IEnumerable<T> items, Action<TRow, T> fill, Func<T, object> key)
    {
        var place = Chosen is null ? -1 : rows.IndexOf(Chosen);
        var chosenKey = keys.ElementAtOrDefault(place);
        var presses = FindPresses();
        var count = rows.Count;
        Chosen = null;
        rows.Clear();
        keys.Clear();
        Node.Clear();
        foreach (var item in items)
        {
            var own = key(item);
            keys.Add((own, keys.Count(one => one.Key.Equals(own))));
            fill(AddRow(), item);
            Note(place: rows.Count - 1);
        }

        grid.Relay();
        KeepWithin(isShorter: rows.Count < count);
        foreach (var (pressed, pressedKey, path) in presses)
        {
            if (keys.IndexOf(pressedKey) is >= 0 and var row && FindArea(rows[row].Node, path) is { } successor)
            {
                Stage.Input.GoOn(pressed, successor);
            }
        }

        Node.GetOrAdd<LeadButton>().Collect();
        ShowEmptiness();
        if (Changed is not null && rows.Count > 0)
        {
            // If the chosen item is gone, the one that has moved into its place follows it.
            var same = keys.IndexOf(chosenKey);
            if (same < 0 && place >= 0)
            {
                // A button beside the list stands for another thing now.
                Stage.Input.EndSeries();
            }

            Choose(rows[same >= 0 ? same : Math.Clamp(place, 0, rows.Count - 1)]);
        }
    }

    public void Clear() => Fill(Array.Empty<TRow>(), (_, _) => { }, row => row);

    /// <summary>Before a <see cref="Fill"/> with other content, such as another tab's: it begins at the top, with the first row.</summary>
    public void Reset()
    {
        Mark(Chosen, isChosen: false);
        Chosen = null;
        shown.Clear();
        view?.Reset();
    }

    /// <summary>Chooses a row as a click would, and scrolls it into view.</summary>
    /// <returns>False if there is no such row.</returns>
    public bool Choose(Predicate<TRow> isWanted)
    {
        if (rows.Find(isWanted) is not { } row)
        {
            return false;
        }

        view?.Show(row.Node);
        Choose(row);
        return true;
    }

    protected override void OnCreate()
    {
        grid = Node.Get<Grid>() ?? throw new InvalidOperationException("The layout has no Grid here");
        view = Node.Parent!.Get<ScrollView>();
        var area = (Widget?)view ?? grid;
        middle = area.Node.Position + new Vector2(area.Box.MidX, -area.Box.MidY);
    }

    private static void Mark(TRow? row, bool isChosen)
    {
        if (row is IChoosable own)
        {
            own.choose(isChosen);
        }
        else
        {
            row?.Node.Find("chooseImg")?.Active = isChosen;
        }
    }

    /// <summary>A row that has just taken the place of another one takes no press that was meant for that.</summary>
    private void Note(int place)
    {
        if (place == shown.Count)
        {
            shown.Add((keys[place], double.NegativeInfinity));
        }
        else if (!shown[place].Key.Equals(keys[place]))
        {
            shown[place] = (keys[place], Stage.Clock.Now);
        }

        if (Stage.Input.IsNew(shown[place].Since))
        {
            Stage.Input.Renew(rows[place].Node, shown[place].Since);
        }
    }

    /// <summary>Who looks at the end of a list that becomes shorter sees all its rows move.</summary>
    private void KeepWithin(bool isShorter)
    {
        var before = view?.Node.Position;
        view?.KeepWithin();
        if (!isShorter || view?.Node.Position == before)
        {
            return;
        }

        for (var place = 0; place < rows.Count; place++)
        {
            shown[place] = (keys[place], Stage.Clock.Now);
            Note(place);
        }
    }

    private static TouchArea? FindArea(Node row, string path) => (path.Length == 0 ? row : row.Find(path))?.Get<TouchArea>();

    /// <summary>What is pressed or was just clicked in the rows, by the item's key and the path within its row.</summary>
    private List<(TouchArea Area, (object Key, int Nth) Key, string Path)> FindPresses() =>
    [
        .. from area in Stage.Input.Held
           let row = rows.FindIndex(row => area.Node.GetAbove<TRow>() == row)
           where row >= 0
           select (area, keys[row], area.Node.ToString()[rows[row].Node.ToString().Length..].TrimStart('/')),
    ];

    private TRow AddRow()
    {
        var row = Stage.Layouts.Create<TRow>(Layout, Node);
        rows.Add(row);
        if (Changed is not null)
        {
            Mark(row, isChosen: false);
            var area = row.Node.GetOrAdd<TouchArea>();
            area.Click = _ => Choose(row);
            if (area.Box.IsEmpty)
            {
                Log.Error($"{typeof(TRow).Name} can't be clicked: its root needs a picture, or with=\"TouchArea\"");
            }
        }

        return row;
    }

    private void Choose(TRow row)
    {
        Mark(Chosen, isChosen: false);
        Chosen = row;
        Mark(row, isChosen: true);
        Changed?.Invoke(row);
    }

    private void FillHint(Node hint, Vector2 room)
    {
        var label = hint.Find<Label>("infoLab")!;
        label.Width = Math.Min(label.Width, room.X);
        label.Text = grid.Empty;
        var scene = hint.Find<FaintScene>("sceneImg");
        scene?.Size *= Math.Min(1, room.X * Overhang / scene.Width);
        if (grid.EmptyPicture.Length > 0)
        {
            scene?.Picture = grid.EmptyPicture;
        }

        if (WayOut is var (words, go) && hint.Find<Button>("wayBt") is { } way)
        {
            way.Node.Active = true;
            way.Text = Game.WordsOf(words);
            way.Click = _ => go();
        }
    }

    private void ShowEmptiness()
    {
        if (rows.Count == 0 && EmptyHint is null && grid.Empty.Length > 0)
        {
            var area = view?.Node ?? Node;
            var room = area.Get<Widget>()!.Size;
            EmptyHint = Stage.Layouts.Create(room.Y > RoomForScene ? "EmptyHint" : "EmptySign", area.Parent!)!;
            EmptyHint.Position = middle;
            EmptyHint.Order = area.Order + 1;
            FillHint(EmptyHint, room);
        }

        EmptyHint?.Active = rows.Count == 0;
        Details?.Active = rows.Count > 0;
    }
}
