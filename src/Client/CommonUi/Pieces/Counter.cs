using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// The number of the part "count", on its label. The buttons beside it lower and raise it, ever faster while they are held.
/// </summary>
public sealed class Counter : Component
{
    private const double HoldSeconds = 0.4;
    private const double RepeatSeconds = 0.08;
    private const int RepeatsPerDoubling = 12;
    private const int MostDoublings = 16;

    private Label label = null!;
    private Button? less;
    private Button? more;
    private Button? held;
    private int repeats;
    private int value;

    /// <summary>The names of the buttons, which lie beside the label.</summary>
    public string Less { get; set; } = "reduceBt";

    public string More { get; set; } = "addBt";

    public int Least { get; private set; }

    public int Most { get; private set; }

    /// <summary>How value and limit look; by default "3/20".</summary>
    public Func<int, int, string> Write { get; set; } = static (value, most) => $"{value}/{most}";

    /// <summary>Called whenever <see cref="Value"/> is set, by the player or by code: the place to work out a price.</summary>
    public Action<int>? Changed { get; set; }

    /// <summary>Always within the range.</summary>
    public int Value
    {
        get => value;
        set
        {
            this.value = Math.Clamp(value, Least, Most);
            label.Text = Write(this.value, Most);
            GreyButtons();
            Changed?.Invoke(this.value);
        }
    }

    /// <summary>Begins anew. If there is less to have than the least, the value is what there is.</summary>
    public void Reset(int most, int value = 1, int least = 1)
    {
        Least = Math.Min(least, most);
        Most = most;
        Value = value;
    }

    protected override void OnCreate() => label = Node.GetOrAdd<Label>();

    protected override void OnStart()
    {
        less = Listen(Less);
        more = Listen(More);
        GreyButtons();
    }

    protected override void OnHidden() => Cancel(RepeatStep);

    private Button Listen(string name)
    {
        var button = Node.Parent!.Find<Button>(name) ?? throw new InvalidOperationException($"There is no button {name} beside it");
        button.Press = (_, isDown) =>
        {
            Cancel(RepeatStep);
            if (isDown)
            {
                held = button;
                repeats = 0;
                Repeat(RepeatSeconds, RepeatStep, HoldSeconds);
            }
        };

        // Letting go of a held button is a click too, but no further step.
        button.Click = _ => Step(button, repeats == 0 ? 1 : 0);
        return button;
    }

    private void RepeatStep() => Step(held!, 1 << Math.Min(repeats++ / RepeatsPerDoubling, MostDoublings));

    private void Step(Button button, long size) => Value = (int)Math.Clamp(value + (button == more ? size : -size), Least, Most);

    private void GreyButtons()
    {
        less?.Grey = value <= Least;
        more?.Grey = value >= Most;
    }
}
