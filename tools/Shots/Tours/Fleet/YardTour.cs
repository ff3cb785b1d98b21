/*
 * Tours the ship factory window. Go enters through the building by way of Details and then presses
 * buttons in the given order, with paths relative to the window. Watch adds a running time after
 * that.
 */
namespace Voidrim.Shots;

internal sealed class YardTour : Tour
{
    private const string Yard = "Main/RigFactoryWin";

    public void Details() => FromBuilding("shipBox", "makeShipBt");

    public void Types() => Go("rigSortListBt");

    public void Carrier() => Go("rigSortListBt", "rigSortBox/shipSortListBg/shipSortBt4");

    public void Equipment()
    {
        Go("equipBt");
        // This entry is chosen by its place, not its name, so the list needs at least two
        // children.
        Show(() => Driver.Click(Driver.Find($"{Yard}/equipBox/equipGridBox/rigEquipBox/equipList")!.Children[1]));
    }

    public void Video() => Watch(1, seconds: 0.85);

    public void VideoOfCruiser() => Watch(3, seconds: 0.7);

    public void VideoOfCarrier() => Watch(4, seconds: 1.5);

    public void VideoOfSkill() => Watch(5, seconds: 7.7);

    public void Price() => Go("makeBt");

    public void Locked() => Go("rigSortListBt", "rigSortBox/shipSortListBg/shipSortBt5", "makeBt");

    public void Built() => Go("makeBt", "makeBox/makeRigBt");

    /// <summary>
    /// The seconds decide which moment of the video is seen: Watch(4, 1.5) picks shipSortBt4,
    /// starts the video and stops 1.5 seconds in.
    /// </summary>
    private void Watch(int type, double seconds)
    {
        Go("rigSortListBt", $"rigSortBox/shipSortListBg/shipSortBt{type}", "videoBt");
        Driver.Run(seconds);
    }

    private void Go(params string[] paths)
    {
        Details();
        Click([.. paths.Select(path => $"{Yard}/{path}")]);
    }
}
