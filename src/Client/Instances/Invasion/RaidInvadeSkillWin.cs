/*
 * Lists the battle skills on sale and the energy there is to pay for them. On start it asks the
 * server for the skills of Common.battleId; showBuyBuffBox fills the rows, and setMp shows the
 * energy and passes it to them.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The skills that a player of an invasion buys with energy. The battle screen fills it.</summary>
public sealed class RaidInvadeSkillWin : BaseUI
{
    [Child("skillBox/skillGridBox/skillList")] private readonly Grid<ItemRaidInvadeSkillWinSkillList> skillList = null!;
    [Child("haveEnergyNumLab")] private readonly Label haveEnergyNumLab = null!;

    public static RaidInvadeSkillWin? Instance => Windows.Find<RaidInvadeSkillWin>();

    public void showBuyBuffBox(List<proto_battle_skill_info> skills) => skillList.Fill(
        skills, (row, skill) => row.initData(skill), skill => skill.id);

    public void setMp(int energy)
    {
        haveEnergyNumLab.Text = Figures.Whole(energy);
        // Reaches only the rows that exist now; rows that showBuyBuffBox adds later get no energy
        // from this call.
        foreach (var row in skillList.Rows)
        {
            row.ShowPrice(energy);
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(new send_get_battle_skill { battle_id = Common.battleId });
    }
}
