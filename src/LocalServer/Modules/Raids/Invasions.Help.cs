/*
 * Handles what members do beside the fighting of an invasion: buying skills and bringing back
 * wrecks. Each handler finds the room and its running battle, works out prices and waits from the
 * battle's ships and the member's Invader record, and hands the battle an order through
 * Battles.Give. NoteWrecks must run regularly, as Tick makes it do, because WrecksOf lists no
 * wreck that has not been noted. Waits count in seconds of the battle, not of the clock.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What the members of an invasion can buy: skills for energy, and the return of a wreck for crystals or, later, metal.</summary>
public sealed partial class Invasions
{
    private const int SecondsBetweenSkills = 20, SecondsUntilRepair = 30, MetalPerRank = 150;

    /// <summary>A wreck is offered only when the battle can bring it back.</summary>
    private const int SecondsUntilOffer = Fight.RoundsUntilRevival / Fight.RoundsPerSecond;

    /// <summary>A commander thinks of the skills about once in so many seconds.</summary>
    private const int SecondsToDecide = 15;

    private static int RevivalCrystals => price_config.Of("InvasionRevival");

    /// <summary>
    /// The waits belong to the asking player, so two members can see different times for the same
    /// skill.
    /// </summary>
    public recv_get_battle_skill Handle(Player player, send_get_battle_skill request)
    {
        var fight = Require(player, request.battle_id).Fight;
        return new()
        {
            skill_list =
            [
                .. fb_invade_skill_config.GetList().Select(row => new proto_battle_skill_info
                {
                    id = row.Id, need_num = row.Price, tool_num = row.Strength, continue_time = row.Seconds,
                    last_time = WaitFor(row, player, fight),
                }),
            ],
        };
    }

    public recv_buy_battle_skill Handle(Player player, send_buy_battle_skill request)
    {
        var (room, fight) = Require(player, request.battle_id);
        // An unknown id is refused here, before the row is used.
        var row = fb_invade_skill_config.GetList().FirstOrDefault(one => one.Id == request.id) ?? throw new Refusal(Say.WrongInput);

        // The client counts by itself, and may be a second ahead.
        var obstacle = WaitFor(row, player, fight) > 1 ? Say.InvasionSkillNotReady
            : EnergyOf(player, fight.Fleets) < row.Price ? Say.EnergyShort
            : !Battles.Give(room.ToolId, new(OrderKind.ShopSkill, player.Id) { Bought = ShopSkill.Of(row) }) ? Say.NoShipCanReturn
            : 0;
        // Give stands last in the chain because it carries out the order as well as testing it.
        // Once the obstacle is 0 the skill is at work, and the energy and the wait must be booked.
        if (obstacle > 0)
        {
            throw new Refusal(obstacle);
        }

        var invader = InvaderOf(player);
        invader.EnergySpent += row.Price;
        // Bought at second 40, the skill is ready at 60, and the leeway already lets it through at
        // 59. Other skills and other members are not held up.
        invader.SkillsReadyAt[row.Id] = SecondOf(fight) + SecondsBetweenSkills;
        ShowUsers(room, fight);
        // The new waits go to the buyer alone, while ShowUsers tells everyone present of the
        // energy.
        player.Push(Handle(player, new send_get_battle_skill { battle_id = room.ToolId }));
        return new();
    }

    /// <summary>Only wrecks have anything to tell.</summary>
    public recv_get_invade_army_info Handle(Player player, send_get_invade_army_info request) =>
        Find(request.battle_id) is var (room, fight) && room.Find(player.Id) is not null ? WrecksOf(player, fight) : new();

    /// <summary>The price is the server's, whatever the request names.</summary>
    public recv_battle_revive Handle(Player player, send_battle_revive request)
    {
        var (room, fight) = Require(player, request.battle_id);
        // The list is made anew for each request, so a unit that is not the player's, still has
        // hull or was lost too recently is not found.
        var wreck = WrecksOf(player, fight).army_list.Find(one => one.id == request.my_id) ?? throw new Refusal(Say.NoShipCanReturn);
        // Crystals work as soon as the wreck is offered; metal must wait for last_revive_time to
        // run down.
        if (request.is_money)
        {
            player.Pay(GoodsSort.Money, 0, RevivalCrystals);
        }
        else
        {
            // The client counts by itself, and may be a second ahead.
            player.PayResources(0, wreck.last_revive_time <= 1 ? wreck.need_met : throw new Refusal(Say.NotPossibleNow), 0);
        }

        return Revive(player, room, wreck.id) ? new() : throw new Refusal(Say.NoShipCanReturn);
    }

    /// <summary>
    /// Whole seconds, with the fraction dropped. Derived from the rounds fought, so it stands still
    /// when the battle does.
    /// </summary>
    private static int SecondOf(Fight fight) => fight.Rounds / Fight.RoundsPerSecond;

    private (Room Room, Fight Fight) Require(Player player, long battleId) =>
        Find(battleId) is { } found && found.Room.Find(player.Id) is not null ? found : throw new Refusal(Say.BattleOver);

    /// <summary>
    /// A skill not bought yet has no entry, which counts as ready at 0 and gives no wait.
    /// </summary>
    private int WaitFor(fb_invade_skill_config skill, Player player, Fight fight) =>
        Math.Max(0, InvaderOf(player).SkillsReadyAt.GetValueOrDefault(skill.Id) - SecondOf(fight));

    private bool Revive(Player player, Room room, int unit) =>
        Battles.Give(room.ToolId, new(OrderKind.Revive, player.Id) { Units = [unit] });

    /// <summary>
    /// A wreck of rank 3 lost at second 50 has at second 62 been lost for 12. If that is enough for
    /// the offer, it shows 30 - 12 = 18 seconds until repair and a price of 150 * 3 = 450 metal.
    /// </summary>
    private recv_get_invade_army_info WrecksOf(Player player, Fight fight) => new()
    {
        army_list =
        [
            .. from ship in ShipsOf(player, fight.Fleets)
               where ship.Hull == 0 && InvaderOf(player).Wrecks.ContainsKey(ship.UnitId)
               let lostFor = SecondOf(fight) - InvaderOf(player).Wrecks[ship.UnitId]
               where lostFor >= SecondsUntilOffer
               select new proto_invade_army_info
               {
                   id = ship.UnitId, last_revive_time = Math.Max(0, SecondsUntilRepair - lostFor), need_revive_time = SecondsUntilRepair,
                   need_met = MetalPerRank * ship.Ship.Rank,
               },
        ],
    };

    /// <summary>
    /// Called every second. TryAdd keeps the time of the first look at a wreck, and a ship with
    /// hull again is struck out, so that a second loss starts a new count.
    /// </summary>
    private void NoteWrecks(Player player, Fight fight)
    {
        var wrecks = InvaderOf(player).Wrecks;
        foreach (var ship in ShipsOf(player, fight.Fleets).Where(ship => ship.UnitId > 0))
        {
            if (ship.Hull > 0)
            {
                wrecks.Remove(ship.UnitId);
            }
            else if (wrecks.TryAdd(ship.UnitId, SecondOf(fight)))
            {
                // The extra second makes sure that the wreck has passed SecondsUntilOffer when the
                // list is sent. By then the battle may be over or the player gone, so both are
                // checked again.
                Clock.After(SecondsUntilOffer + 1, () =>
                {
                    if (fight.Outcome is null && fight.Present.Contains(player.Id))
                    {
                        player.Push(WrecksOf(player, fight));
                    }
                });
            }
        }
    }

    /// <summary>A commander repairs what may be repaired, and now and then tries a skill.</summary>
    private void PlayFor(Player commander, Room room, Fight fight)
    {
        // Commanders wait the full time, without the leeway, and go straight to Revive without a
        // payment.
        foreach (var wreck in WrecksOf(commander, fight).army_list.Where(wreck => wreck.last_revive_time == 0))
        {
            Revive(commander, room, wreck.id);
        }

        var skills = fb_invade_skill_config.GetList();
        // Tick calls this once a second, so a chance of 1 in 15 gives the average. Nothing is
        // bought before the first round.
        if (fight.Rounds > 0 && World.Random.Next(SecondsToDecide) == 0)
        {
            // The skill is drawn blindly and may be too dear or not ready. Handle then throws a
            // Refusal, which Try is there to take.
            World.Try(() =>
                Handle(commander, new send_buy_battle_skill { battle_id = room.ToolId, id = skills[World.Random.Next(skills.Length)].Id }));
        }
    }
}
