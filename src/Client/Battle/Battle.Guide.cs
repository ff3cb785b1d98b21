using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The guide points at nodes, and ships are none: in its battle one node stands in for the leading enemy.</summary>
public sealed partial class Battle
{
    [Child("leadEnemy")] private readonly TouchArea leadEnemy = null!;

    /// <summary>Also while a step shows: the question about leaving may have been asked before it came.</summary>
    private bool IsGuided => Common.isSpecialNewStep || battleType == ServerBattleType.Server_NewGuide;

    private void FollowLeadEnemy()
    {
        // Also while a dialog hides the guide, which waits for the node to come back.
        var enemy = NewGuideWin.Instance?.newGuideConfigVo?.ControlName == leadEnemy.Node.Name ? LeadEnemy() : null;
        leadEnemy.Node.Active = enemy is not null;
        if (enemy is not null)
        {
            leadEnemy.Node.WorldPosition = ToScreen(enemy.Position);
        }
    }

    private Rig? LeadEnemy() => allRigList.Find(rig => rig is { _isHero: true, _nowHp: > 0 } && rig._camps != userCamps);

    private void AttackLeadEnemy(Node go)
    {
        if (LeadEnemy() is { } enemy)
        {
            chooseMoveTarget(Chosen, enemy);
        }
    }
}
