/*
 * Founds leagues and changes what identifies them, holding new values to the same checks. The
 * handlers first make sure that the player may act, then pass the wanted values to Check or
 * CheckCode, which throw a Refusal at the first rule broken. Only then do they take any payment
 * and write to the league, so a refused value costs nothing and leaves the league as it was. A
 * change to an existing league ends in ShowName, which has to run once the new values are set.
 */
using System.Text;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Founding a league, and changing its name, code name and emblem. No two leagues share one of the three.</summary>
public sealed class LeagueCharters : Module
{
    private Leagues Leagues => World.Module<Leagues>();

    public recv_create_guild Handle(Player player, send_create_guild request)
    {
        World.Module<LeagueSearch>().RequireFree(player);
        var name = VisibleText.Of(request.guild_name);
        // There is no league to leave out yet, so the three values are compared with those of all
        // leagues.
        Check(null, name, request.nickname, request.guild_icon);
        // The longer of the two texts decides, so neither may exceed the limit.
        if (request.condition is not (LeagueCondition.OpenToAll or LeagueCondition.ByApplication)
            || Math.Max(request.info.Length, request.info_des.Length) > LeagueHall.MostNoticeLength)
        {
            throw new Refusal(Say.WrongInput);
        }

        player.PayResources(LeagueSearch.FoundingPrice, 0, 0);
        Leagues.Found(player, new()
        {
            Name = name, CodeName = request.nickname, Icon = request.guild_icon,
            IsOpen = request.condition == LeagueCondition.OpenToAll, Notice = request.info, Recruiting = request.info_des,
        });
        return new();
    }

    /// <summary>A league may keep its own emblem.</summary>
    public recv_get_use_icon_list Handle(Player player, send_get_use_icon_list request) =>
        new() { icon_list = [.. Others(Leagues.Of(player)).Select(league => league.Icon)] };

    public recv_update_guild_name Handle(Player player, send_update_guild_name request)
    {
        var league = Leagues.Require(player, LeaguePower.Rename);
        var wanted = (Name: VisibleText.Of(request.guild_name), Code: request.guild_nickname, Icon: request.icon_id);
        // This comparison is exact: turning "Nova" into "NOVA" counts as a change and costs an
        // item, although Check ignores case.
        if (wanted == (league.Name, league.CodeName, league.Icon))
        {
            throw new Refusal(Say.LeagueUnchanged);
        }

        // Leaving the league itself out lets it keep some of the three values while it changes the
        // others.
        Check(league, wanted.Name, wanted.Code, wanted.Icon);
        player.Pay(GoodsSort.Item, GoodsIdEum.ChangeLeagueName, 1);
        league.Name = wanted.Name;
        league.CodeName = wanted.Code;
        league.Icon = wanted.Icon;
        ShowName(league);
        return new();
    }

    /// <summary>Free, and so only for a league that has no code name yet.</summary>
    public recv_update_guild_nickname Handle(Player player, send_update_guild_nickname request)
    {
        var league = Leagues.Require(player, LeaguePower.Rename);
        if (league.CodeName.Length > 0)
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        CheckCode(league, request.nickname);
        league.CodeName = request.nickname;
        ShowName(league);
        return new();
    }

    private void ShowName(League league)
    {
        Leagues.Changed(league);
        World.Module<Friends>().ShowToContacts([.. league.Members.Select(member => member.Id)]);
    }

    private static void RefuseIf(bool isWrong, int reason)
    {
        if (isWrong)
        {
            throw new Refusal(reason);
        }
    }

    private IEnumerable<League> Others(League? own) => Leagues.All.Where(league => league != own);

    private void Check(League? own, string name, string code, short icon)
    {
        // The limit counts UTF-8 bytes, not characters: "é" takes two.
        RefuseIf(
            name.Length == 0 || Encoding.UTF8.GetByteCount(name) > LeagueNames.MostBytes || name.Any(char.IsControl), Say.NameNotAllowed);
        RefuseIf(Others(own).Any(other => other.Name.Equals(name, StringComparison.OrdinalIgnoreCase)), Say.NameTaken);
        CheckCode(own, code);
        RefuseIf(icon is < 1 or > LeagueNames.Emblems, Say.WrongInput);
        // A league's present emblem passes at once. With own null the first comparison is true for
        // any icon, so a founder's emblem must be among the free ones.
        RefuseIf(icon != own?.Icon && !LeagueNames.FreeEmblems(Others(own).Select(other => other.Icon)).Contains(icon), Say.EmblemTaken);
    }

    private void CheckCode(League? own, string code)
    {
        // Length comes first, so an empty code is refused for its length and never reaches All,
        // which is true for an empty text.
        RefuseIf(!LeagueNames.HasCodeLength(code), Say.CodeNameLength);
        RefuseIf(!code.All(LeagueNames.IsCodeSign), Say.NameNotAllowed);
        RefuseIf(Others(own).Any(other => other.CodeName.Equals(code, StringComparison.OrdinalIgnoreCase)), Say.LeagueCodeTaken);
    }
}
