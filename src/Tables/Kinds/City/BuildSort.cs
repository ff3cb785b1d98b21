namespace Voidrim.Tables;

/// <summary>Kinds of building, as in the column of that name.</summary>
public static class BuildSort
{
    public const int Core = 1;
    public const int Story = 2;
    public const int Science = 3;
    public const int RigFactroy = 4;
    public const int Employ = 5;
    public const int Dock = 6;
    public const int Metal = 8;
    public const int Particle = 9;
    public const int MetalWarehouse = 10;
    public const int ParticleWarehouse = 11;
    public const int Trading = 15;
    public const int SpecialWarehouse = 17;
    public const int CityDef = 18;
    public const int Module = 19;
    public const int Fortress = 20;
    public const int March = 21;
    public const int Arena = 22;
    public const int Raid = 23;
}

/// <summary>The buildings that every city has a place for. All but the last three have the number of their kind.</summary>
public static class BuildId
{
    public const short Core = 1;
    public const short Story = 2;
    public const short Science = 3;
    public const short RigFactroy = 4;
    public const short Employ = 5;
    public const short Dock = 6;
    public const short Metal = 8;
    public const short Particle = 9;
    public const short MetalWarehouse = 10;
    public const short ParticleWarehouse = 11;
    public const short Trading = 15;
    public const short SpecialWarehouse = 17;
    public const short CityDef = 18;
    public const short March = 39;
    public const short Arena = 40;
    public const short Raid = 41;
}
