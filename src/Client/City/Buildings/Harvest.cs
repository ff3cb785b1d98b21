using System.Numerics;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What a producing building gives, and where that goes.</summary>
/// <param name="Resource">Its number in requests: see <see cref="ResSort"/>.</param>
/// <param name="Icon">What flies to the overlay.</param>
/// <param name="Counter">The overlay's picture that it flies to.</param>
/// <param name="Warehouse">Building that makes the player's store larger; 0 if there is no limit.</param>
/// <param name="FullText">Asks whether to enlarge it.</param>
internal sealed record Harvest(sbyte Resource, string Sound, string Icon, string Counter, short Warehouse = 0, int FullText = 0)
{
    private static readonly Harvest GameMoney = new(ResSort.GameMoney, SoundName.PickGameMoney, "GameMoneyIcon", "gameMoneyIcon");
    private static readonly Harvest Metal = new(ResSort.Metal, SoundName.PickMetal, "MetalIcon", "metalIcon", BuildId.MetalWarehouse, 336);

    private static readonly Harvest Particle =
        new(ResSort.Particle, SoundName.PickParticle, "ParticleIcon", "particleIcon", BuildId.ParticleWarehouse, 104);

    /// <summary>How much more the player can take.</summary>
    public float Room => Resource switch
    {
        ResSort.Metal => Common.userVo.metal_max - Common.userVo.metal,
        ResSort.Particle => Common.userVo.particle_max - Common.userVo.particle,
        _ => float.MaxValue,
    };

    /// <summary>Where the overlay counts it, as a point of the canvas; the upper edge while there is no overlay.</summary>
    public Vector2 Target => SysWin.Instance?.Node.Search(Counter)?.WorldPosition
        ?? new(0, Main.Instance.Stage.Size.Y / 2);

    public static Harvest Of(int buildSortId) => buildSortId switch
    {
        BuildSort.Metal => Metal,
        BuildSort.Particle => Particle,
        _ => GameMoney,
    };

    /// <summary>They carry more than any store holds.</summary>
    private const int MostIcons = 1000;

    /// <summary>One for 20, two for 50, three for 110 and so on: the icon numbered k carries up to 10k² + 20.</summary>
    public static int IconsFor(float amount)
    {
        var count = 1;
        for (var carried = 20f; carried < amount && count < MostIcons; count++)
        {
            carried += (10 * count * count) + 20;
        }

        return count;
    }

    /// <summary>Counts what has arrived; the server's figures follow.</summary>
    public void Add(int num)
    {
        switch (Resource)
        {
            case ResSort.Metal: Common.userVo.metal += num; break;
            case ResSort.Particle: Common.userVo.particle += num; break;
            default: Common.userVo.game_money += num; break;
        }
    }
}
