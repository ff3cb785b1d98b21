using System.Collections.Concurrent;
using System.Reflection;
using Voidrim.Engine.Markup;

namespace Voidrim.Engine;

/// <summary>
/// What a node does. <see cref="OnCreate"/> runs inside the call that adds it; <see cref="OnStart"/> before its first frame on
/// screen, when the opener has filled it; then <see cref="OnFrame"/> and <see cref="OnFixedStep"/> while it is shown.
/// </summary>
public abstract class Component
{
    private bool enabled = true;
    private bool hasRoutines;
    private bool hasCalls;

    public Node Node { get; private set; } = null!;

    public Stage Stage => Node.Stage;

    /// <summary>False once the component is removed or its node destroyed.</summary>
    public bool Alive { get; private set; } = true;

    /// <summary>The component's own switch; its node has another.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled != value)
            {
                enabled = value;
                if (this is PanelItem)
                {
                    Node.MarkOrder();
                }
            }
        }
    }

    /// <summary>Alive, enabled, and its node on screen.</summary>
    public bool IsShown => Alive && enabled && Node.IsShown;

    internal bool HasStarted { get; private set; }

    /// <summary>Takes this component alone off its node.</summary>
    public void Remove() => Node.Remove(this);

    /// <summary>Starts work that goes on over several frames. It ends with its owner, or when the owner is hidden.</summary>
    public Routine Run(IEnumerator<Wait> steps)
    {
        hasRoutines = true;
        return Stage.Routines.Start(this, steps);
    }

    public void StopRoutines()
    {
        if (hasRoutines)
        {
            Stage.Routines.StopAll(this);
        }
    }

    /// <summary>Calls a method once, after some seconds, even if the object is hidden by then.</summary>
    public void Later(double seconds, Action what)
    {
        hasCalls = true;
        Stage.Calls.Start(this, what, seconds);
    }

    /// <summary>Calls a method again and again; the first time after <paramref name="first"/> seconds, 0 being the next frame.</summary>
    public void Repeat(double every, Action what, double first = 0)
    {
        hasCalls = true;
        Stage.Calls.Start(this, what, first, every);
    }

    /// <summary>Whether a delayed or repeating call of this method is still to come.</summary>
    public bool IsPending(Action what) => hasCalls && Stage.Calls.IsPending(this, what);

    public void Cancel(Action what)
    {
        if (hasCalls)
        {
            Stage.Calls.Cancel(this, what);
        }
    }

    public void CancelAll()
    {
        if (hasCalls)
        {
            Stage.Calls.Cancel(this);
        }
    }

    public override string ToString() => $"{GetType().Name} on {Node}";

    protected virtual void OnCreate()
    {
    }

    protected virtual void OnStart()
    {
    }

    protected virtual void OnFrame()
    {
    }

    protected virtual void OnFixedStep()
    {
    }

    protected virtual void OnShown()
    {
    }

    protected virtual void OnHidden()
    {
    }

    protected virtual void OnDestroy()
    {
    }

    internal void Begin(Node node) => Node = node;

    internal void Create()
    {
        var life = Life.Of(GetType());
        BindChildren();
        Guard(static me => me.OnCreate());
        if (Alive)
        {
            HasStarted = !life.Starts;
            Stage.Register(this, life);
        }
    }

    /// <summary>Fills the fields that stand for children.</summary>
    internal void BindChildren() => Life.Of(GetType()).Children?.Bind(this);

    internal void Start()
    {
        HasStarted = true;
        Guard(static me => me.OnStart());
    }

    internal void Frame() => Guard(static me => me.OnFrame());

    internal void FixedStep() => Guard(static me => me.OnFixedStep());

    internal void ShownChanged()
    {
        if (!Node.IsShown)
        {
            StopRoutines();
        }

        Guard(Node.IsShown ? static me => me.OnShown() : static me => me.OnHidden());
    }

    internal void End()
    {
        if (!Alive)
        {
            return;
        }

        Guard(static me => me.OnDestroy());
        Alive = false;
        StopRoutines();
        CancelAll();
    }

    /// <summary>A mistake in one component must not stop the others.</summary>
    private void Guard(Action<Component> call)
    {
        try
        {
            call(this);
        }
        catch (Exception error)
        {
            Log.Error($"{this}", error);
        }
    }

    /// <summary>Which life-cycle methods a class overrides, so that the others are never called.</summary>
    internal sealed record Life(bool Starts, bool HasFrames, bool HasFixedSteps, Binding? Children)
    {
        private static readonly ConcurrentDictionary<Type, Life> Known = [];

        public static Life Of(Type type) => Known.GetOrAdd(type, static type => new(
            Overrides(type, nameof(OnStart)), Overrides(type, nameof(OnFrame)), Overrides(type, nameof(OnFixedStep)), Binding.Of(type)));

        private static bool Overrides(Type type, string method) =>
            type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes)!.DeclaringType != typeof(Component);
    }
}
