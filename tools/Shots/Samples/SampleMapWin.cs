using Voidrim.Engine;

namespace Voidrim.Shots.Samples;

/// <summary>A free canvas whose things have places and names, under a fixed overlay.</summary>
public sealed class SampleMapWin : Component
{
    [Child("stellarBox/class0_All/positionList")] private readonly Node positionList = null!;

    protected override void OnCreate()
    {
        foreach (var star in positionList.Children)
        {
            star.Find<Sprite>("starImg")!.PictureName = $"Planet_{star.Name["stellar_".Length..]}";
        }
    }
}
