/*
 * Opens the user window of a city on the map, a rival's or the player's own, and goes on from a
 * rival's to attack or spy. Look finds the owner's city on the server, shields it if asked, and
 * hands it to FromRing.
 */
using Voidrim.LocalServer;

namespace Voidrim.Shots;

internal sealed class SpyTour : Tour
{
    private const string Spy = "Main/UserInfoWin/spyBt";

    public void Unknown() => Look((world, player) => world.Module<Commanders>().Rivals(player, Millions).First(), shieldSeconds: 0);

    public void Attack()
    {
        Unknown();
        Click("Main/UserInfoWin/atkBt", "Main/WarWin/AnchorCenter/autoRigBt");
    }

    public void Known()
    {
        Unknown();
        Click(Spy, Spy, Spy);
    }

    public void Own() => Look((_, player) => player, shieldSeconds: 7_200);

    private void Look(Func<World, Player, Player> owner, int shieldSeconds)
    {
        Enter();
        MapThing? city = null;
        OnServer((world, player) =>
        {
            var systems = world.Module<StarSystems>();
            var thing = systems.CityOf(owner(world, player))!;
            if (shieldSeconds > 0)
            {
                world.Module<Shields>().Protect(thing, shieldSeconds);
            }

            // Put comes after the shield, so the city goes out with it, and the assignment carries
            // the city out to FromRing.
            systems.Put(city = thing);
        });
        FromRing(city!);
    }
}
