/*
 * Fills the ship panel of the loading screen, staying one ship ahead: Show takes the ship that
 * PrepareNext chose earlier, then has the following one chosen and its pictures ordered.
 * LoadingWin calls Show at each change of scene and reuses the same nodes, so whatever one ship
 * hides must be switched on again for another. The choice is static and thus shared by all
 * instances.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ship that can be built, with its weapon and its special skills, chosen by chance.</summary>
public sealed class ShipShowcase : Component
{
    [Child("rigNameLab")] private readonly Label rigNameLab = null!;
    [Child("rigTypeNameLab")] private readonly Label rigTypeNameLab = null!;
    [Child("rigTypeNameLab/rigTypeIcon")] private readonly Sprite rigTypeIcon = null!;
    [Child("rigBigImg")] private readonly Sprite rigBigImg = null!;
    [Child("skillBox")] private readonly Node skillBox = null!;
    [Child("specialSkillBox/specialSkill{1..2}")] private readonly Node[] specialSkills = null!;

    /// <summary>Chosen beforehand, so that its pictures are there when the screen is.</summary>
    private static rig_sort_config? next;

    public static void PrepareNext(PictureStore pictures)
    {
        // Chance may pick the same ship twice running. Without a ship that can be built the choice
        // is null, and the next Show tries again.
        var sorts = rig_sort_config.GetList().Where(sort => sort.IsAllowMake).ToArray();
        next = sorts.Length > 0 ? sorts[Common.random.Next(sorts.Length)] : null;
        // A ship without an entry for 1 stays chosen but gets no pictures ordered; Show then
        // leaves its picture name and skills empty.
        if (next is not null && rig_config.Of(next.Id, 1) is { } ship)
        {
            foreach (var skill in ship.Skills)
            {
                pictures.Prepare(PictureOf(skill));
            }

            if (rig_position_config.MainWeaponOf(next.Id) is { } weapon)
            {
                pictures.Prepare(PictureOf(skill_config.GetObj(weapon.SkillId)));
            }

            pictures.Prepare(rig_type_config.GetObj(next.RigTypeId).RigTypeIcon);
            pictures.Prepare(ship.BigPic);
        }
    }

    public void Show()
    {
        if (next is null)
        {
            PrepareNext(Stage.Pictures);
        }

        // Kept in a local, because PrepareNext below replaces the field with the ship for the next
        // time.
        var sort = next;
        Node.Active = sort is not null;
        if (sort is null)
        {
            return;
        }

        PrepareNext(Stage.Pictures);
        var type = rig_type_config.GetObj(sort.RigTypeId);
        var ship = rig_config.Of(sort.Id, 1);
        rigNameLab.Text = sort.StrName;
        rigTypeNameLab.Text = type.Name;
        rigTypeIcon.PictureName = type.RigTypeIcon;
        rigBigImg.PictureName = ship?.BigPic ?? "";
        ShowWeapon(sort.Id);
        // Skills that share a name take one slot, with the first of them: A, A, B shows A and B.
        ShowSkills(ship?.Skills.DistinctBy(skill => skill.Name).ToArray() ?? []);
    }

    /// <summary>
    /// Ordering and showing both take the name from here; if they differed, the wrong picture would
    /// be prepared.
    /// </summary>
    private static string PictureOf(skill_config skill) => $"skill_{skill.Id}";

    /// <summary>
    /// The slot needs all three children by these names, or this throws.
    /// </summary>
    private static void Fill(Node slot, skill_config skill, string info)
    {
        slot.Find<Sprite>("skillImg")!.PictureName = PictureOf(skill);
        slot.Find<Label>("nameLab")!.Text = skill.Name;
        slot.Find<Label>("infoLab")!.Text = info;
    }

    private void ShowWeapon(int sortId)
    {
        var weapon = rig_position_config.MainWeaponOf(sortId);
        skillBox.Active = weapon is not null;
        if (weapon is not null)
        {
            var skill = skill_config.GetObj(weapon.SkillId);
            Fill(skillBox, skill, skill.Info);
        }
    }

    /// <summary>
    /// There are two slots: a single skill hides the second, and a third skill is not shown.
    /// </summary>
    private void ShowSkills(skill_config[] skills)
    {
        for (var i = 0; i < specialSkills.Length; i++)
        {
            specialSkills[i].Active = i < skills.Length;
            if (i < skills.Length)
            {
                // How much it is depends on the ship's stars; the name says what of.
                var grows = skills[i].Info.Contains("{0}", StringComparison.Ordinal);
                Fill(specialSkills[i], skills[i], grows ? Game.WordsOf("@Grows with every star") : skills[i].Info);
            }
        }
    }
}
