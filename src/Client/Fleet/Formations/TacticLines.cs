using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What the tactics of a formation give, place by place. One without tactics says how it gets some.</summary>
public sealed class TacticLines : Component
{
    [Child("attrInfo{1..5}/attrNameLab")] private readonly Label[] attrNameLabs = null!;
    [Child("attrInfo{1..5}/attrNumLab")] private readonly Label[] attrNumLabs = null!;
    [Child("noTacticsBox")] private readonly Node noTacticsBox = null!;

    public void Show(proto_formation_info formation, TacticSet set)
    {
        foreach (var place in formation.posi_list.Where(place => place.position >= 0 && place.position < attrNameLabs.Length))
        {
            var tactic = TacticSet.TacticAt(place);
            attrNameLabs[place.position].Text = TacticSet.LineOf(tactic).eff_name;
            attrNumLabs[place.position].Text = set.ValueOf(tactic);
        }

        noTacticsBox.Active = set.Leader is null;
    }
}
