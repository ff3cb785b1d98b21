using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What a row or an icon stands for, so that a click on it finds its data.</summary>
public sealed class ItemData : Component
{
    public int id;
    public int nowNum;
    public int maxNum;
    public string info = "";
    public proto_baptize_info? specialSkillVo;
    public long userId;
    public long leagueId;
    public string userName = "";
    public string leagueName = "";
    public int firePower;
    public string userPic = "";
    public int leagueIconId;
    public int leagueCondition;
    public int leagueRank;
    public int leagueLv;
}
