/*
 * Walks through the strengthening window: its ship list, equipment, stars, cores and dismantling.
 * Tab is the common route for an established player and goes through Ships, which moves to the
 * camp system and enters by the building; AsNewcomer opens the window directly. Both leave the
 * window open for the clicks that follow.
 */
using Voidrim.Client;
using Voidrim.Driver;

namespace Voidrim.Shots;

internal sealed class StrengthenTour : Tour
{
    private const string Window = "Main/StrengthenWin/AnchorCenter", Work = $"{Window}/strengthenBox";
    /// <summary>
    /// Ends without a number on purpose: callers append the row, counted from 1, to get the full
    /// node name.
    /// </summary>
    private const string Ship = $"{Window}/rigListPanel/rigListBox/rigGridBox/rigStrengthenList/ItemRigStrengthenList";
    /// <summary>
    /// These values are also the endings of the rigSortBt buttons, so they must match the window's
    /// node names.
    /// </summary>
    private const int Frigates = 1, Destroyers = 2, Carriers = 4, Battleships = 5;

    public void Ships()
    {
        Enter();
        MoveTo(CampSystem);
        FromBuilding("warBox", "strengthenBt");
    }

    public void NoShips()
    {
        AsNewcomer();
        Click($"{Window}/rigListPanel/rigSortBt{Destroyers}");
    }

    public void FirstEquipment()
    {
        AsNewcomer();
        Click($"{Ship}1", $"{Work}/openStrengthenBt");
    }

    public void FirstStar()
    {
        AsNewcomer();
        Click($"{Ship}1", $"{Work}/openLvUpBt");
    }

    public void Pointer()
    {
        EnterAsNewcomer();
        // Both fields are set before the window opens, so that it finds them on opening.
        Common.autoOpenUpRigTypeId = Frigates;
        Common.autoOpenUpRigRank = 2;
        Open<StrengthenWin>();
        Driver.Run(1);
    }

    public void Details() => Tab(Carriers, "rigInfoBt");

    public void Equipment() => Tab(Frigates, "openStrengthenBt");

    public void Skill()
    {
        Equipment();
        Click($"{Work}/equipInfoBox/equipBox/skillBox");
    }

    public void Stars() => Tab(Carriers, "openLvUpBt", ship: 2);

    public void Core() => Tab(Battleships, "coreDeviceBt");

    public void NoCore() => Tab(Frigates, "coreDeviceBt");

    public void CoreChoice()
    {
        NoCore();
        Click($"{Work}/coreDeviceBox/notLoadedBox/loadedBt");
    }

    public void Dismantle()
    {
        Tab(Destroyers, "rigInfoBox/destroyBt", ship: 2);
        // The tip is closed so that the dismantling box stands alone; Dismantled then presses the
        // button in that box and confirms.
        Windows.Close(nameof(TipWin));
        Driver.Run(0.5);
    }

    public void Dismantled()
    {
        Dismantle();
        Click($"{Window}/destroyBox/destroyBt", GameDriver.Yes);
        Driver.Run(4);
    }

    public void Balance()
    {
        Ships();
        Click($"{Window}/balanceBt");
    }

    public void Video()
    {
        Tab(Destroyers, "rigInfoBox/playBt");

        // Until its guns fire.
        Driver.Run(0.9);
    }

    private void AsNewcomer()
    {
        EnterAsNewcomer();
        Open<StrengthenWin>();
    }

    /// <summary>
    /// Picks the type, then the ship, then the button. Tab(Carriers, "openLvUpBt", ship: 2) presses
    /// rigSortBt4, the second row and openLvUpBt inside strengthenBox.
    /// </summary>
    private void Tab(int type, string button, int ship = 1)
    {
        Ships();
        Click($"{Window}/rigListPanel/rigSortBt{type}", $"{Ship}{ship}", $"{Work}/{button}");
    }
}
