using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The trees of sciences share two requests; this hands each to the tree that it is meant for.</summary>
public sealed class Sciences : Module
{
    private IEnumerable<ScienceTree> Trees => World.Modules.OfType<ScienceTree>();

    public recv_science_science_list Handle(Player player, send_science_science_list request) =>
        (Trees.FirstOrDefault(tree => tree.Type == request.type) ?? throw new Refusal(Say.NotPossibleNow)).List(player);

    public void Handle(Player player, send_science_up_science request)
    {
        var science = science_config.Find(request.science_id) ?? throw new Refusal(Say.TargetGone);
        var raised = (Trees.FirstOrDefault(tree => tree.Has(science)) ?? throw new Refusal(Say.NotPossibleNow)).Raise(player, science);
        Fleets.Regroup(player);
        player.Did(TaskSort.RaiseScience, science.Id);
        player.Push(new recv_science_ref { science_list = [raised] });
    }
}

/// <summary>A tree of sciences with its own rules. The levels of all trees stand in <see cref="Research"/>.</summary>
public abstract class ScienceTree : Module
{
    /// <summary>The <see cref="ScienceType"/> by which clients ask for it.</summary>
    public abstract sbyte Type { get; }

    public abstract bool Has(science_config science);

    public abstract recv_science_science_list List(Player player);

    /// <summary>Takes the price of the next level and grants it, or refuses.</summary>
    public abstract proto_science_info Raise(Player player, science_config science);
}
