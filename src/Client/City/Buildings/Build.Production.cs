using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Buildings that produce: what has gathered, and how it gets to the player.</summary>
public sealed partial class Build
{
    /// <summary>A smaller amount is not offered for collection.</summary>
    private const int LeastStock = 10;

    private const float BubbleOverRoof = 148, BubbleOverWork = 172;

    private const string Gathers = "ResourceEff1_";
    private const string StoreIsFull = "ResourceEff2_";

    [Child("pickUpBox")] private readonly Button? pickUpBox = null;
    [Child("pickUpBox/pickUpNum")] private readonly Label? pickUpNum = null;
    [Child("pickUpBox/pickUpMovie")] private readonly FilmPlayer? pickUpMovie = null;

    private string film = "";
    private float stock;
    private int stockAt;

    public bool IsProducing => buildSortId is BuildSort.Core or BuildSort.Metal or BuildSort.Particle;

    /// <summary>Output of an hour.</summary>
    public float effNum1 => dataVo?.eff_num1 ?? 0;

    /// <summary>The most that the building holds.</summary>
    public int storeNum => dataVo?.store_num ?? 0;

    /// <summary>What has gathered and waits to be collected.</summary>
    public float nowRes => MathF.Min(storeNum, stock + (effNum1 * (Now - stockAt) / 3600));

    /// <summary>The bubble over the building; a building that produces nothing has none.</summary>
    internal Node? Bubble => pickUpBox?.Node;

    /// <summary>The player's store can take what has gathered.</summary>
    internal bool HasRoom => Yield.Room > 0;

    private Harvest Yield => Harvest.Of(buildSortId);

    private void TakeStock()
    {
        // The time of the last collection counts rather than the amount, which may be out of date.
        var data = dataVo!;
        (stock, stockAt) = data.ref_time < Now ? (0, data.ref_time) : (data.now_res_num, Now);
    }

    private void ShowStock()
    {
        var held = (int)nowRes;
        pickUpBox!.Node.Active = held >= LeastStock;
        if (held < LeastStock)
        {
            film = "";
            return;
        }

        pickUpNum!.Text = Figures.Whole(held);
        var wanted = HasRoom ? Gathers : StoreIsFull;
        if (film != wanted)
        {
            film = wanted;
            pickUpMovie!.Play(wanted, again: true);
        }
    }

    private void pickUpRes()
    {
        var harvest = Yield;
        var amount = MathF.Min(nowRes, harvest.Room);
        if (amount <= 0)
        {
            AskForStore(harvest);
            return;
        }

        stock = nowRes - amount;
        stockAt = Now;
        SoundAction.PlayAudio(harvest.Sound, Node);
        Fly(harvest, amount);
        pickUpBox!.Node.Active = false;
        Net.send(new send_get_build_res { user_build_id = id });
    }

    private static void AskForStore(Harvest harvest) =>
        IncClass.confirmWin(IncClass.Inter(harvest.FullText), "@Upgrade", _ => IncClass.gotoBuildUp(harvest.Warehouse));

    /// <summary>Icons carry it to the overlay; the more there is, the more of them.</summary>
    private void Fly(Harvest harvest, float amount)
    {
        const double LastSeconds = 1.7;
        var count = Harvest.IconsFor(amount);
        var share = (int)(amount / count);
        var start = pickUpBox!.Node.WorldPosition;
        for (var i = 0; i < count; i++)
        {
            var isLast = i == count - 1;
            var icon = new Node(harvest.Icon, CityWin.Instance!.effectPanel) { WorldPosition = start };
            var sprite = icon.Add<Sprite>();
            sprite.PictureName = harvest.Icon;
            sprite.MakeNativeSize();
            var bend = start + new Vector2(Common.random.Next(-187, 188), Common.random.Next(37, 113));
            var seconds = isLast ? LastSeconds : 1 + (Common.random.NextDouble() * 0.6);
            icon.MoveAlong([icon.Parent!.FromWorld(bend), icon.Parent.FromWorld(harvest.Target)], seconds, Ease.SineInOut)
                .Then(() => resFlyEnd(icon, harvest, share, isLast));
        }
    }

    private void resFlyEnd(Node icon, Harvest harvest, int share, bool isLast)
    {
        const double OutSeconds = 0.15;
        SoundAction.PlayAudio(SoundName.PutDown, Node);
        icon.FadeTo(0, OutSeconds);
        icon.ScaleTo(1.5f, OutSeconds);
        icon.Destroy(0.2);
        harvest.Add(share);
        SysWin.Instance?.refreshData();
        if (isLast)
        {
            // The server's amounts replace the sum that was counted here.
            Net.send(new send_ref_user_info { goods_sort_id = harvest.Resource });
        }
    }
}
