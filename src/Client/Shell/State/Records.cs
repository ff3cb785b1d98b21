namespace Voidrim.Client;

/// <summary>A feature of the game, and whether the player has it yet.</summary>
public sealed class Fun
{
    public int funId;
    public string funName = "";
    public string funIcon = "";
    public bool isOpen;
    public bool isShowTip;
}

/// <summary>A role of the account on one of the servers.</summary>
public sealed class RoleVo
{
    public long userId;
    public string userName = "";
    public int initServerId;
    public int serverId;
    public string headPic = "";
    public int exp;
}

/// <summary>A text that the back-end gives in all languages, such as the name of a server.</summary>
public sealed record ServerLanguage(string key, string? ch, string? tw, string? en, string? jp, string? kr, string? ru);

/// <summary>How much is new behind a button. The button shows a red point while the number is above 0.</summary>
public sealed class RedTip
{
    public short Id;
    public short MainId;
    public int Num;
}
