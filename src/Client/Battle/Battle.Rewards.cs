using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Loot, plunder, and what wins a battle of the story.</summary>
public sealed partial class Battle
{
    private const double TipSeconds = 2;

    [Child("BattleWin/TopRight/rewardBt")] private readonly Button rewardBt = null!;
    [Child("BattleWin/TopRight/rewardBt/redPoint")] private readonly RedPoint rewardCount = null!;
    [Child("BattleWin/Center/rewardBox")] private readonly Node rewardBox = null!;
    [Child("BattleWin/Center/rewardBox/goodsListBox/goodsListGridBox/goodsList")] private readonly Grid goodsList = null!;
    [Child("BattleWin/Top/resBox")] private readonly Node resBox = null!;
    [Child("BattleWin/Top/holdsFullLab")] private readonly Node holdsFullLab = null!;
    [Child("BattleWin/BottomLeft/winTipBt")] private readonly Button winTipBt = null!;
    [Child("BattleWin/Center/winInfoBox")] private readonly Node winInfoBox = null!;
    [Child("BattleWin/Center/winInfoBox/classNameLab")] private readonly Label classNameLab = null!;
    [Child("BattleWin/Center/winInfoBox/winInfo")] private readonly Label winInfo = null!;
    [Child("BattleWin/Center/winInfoBox/lossInfo")] private readonly Label lossInfo = null!;

    private readonly Plunder gameMoney = new(GoodsSort.GameMoney, "gameMoneyNumLab", "GameMoneyIcon");
    private readonly Plunder particle = new(GoodsSort.Particle, "particleNumLab", "ParticleIcon");
    private readonly Plunder metal = new(GoodsSort.Metal, "metalNumLab", "MetalIcon");

    /// <summary>The player's ships, also those that are lost. Allies fill holds of their own.</summary>
    private readonly HashSet<int> ownIds = [];

    private Vector3 booked;
    private bool areHoldsFull;
    private bool isChestDue;

    private Plunder[] Plundered => [gameMoney, particle, metal];

    /// <summary>Counts what a hit has knocked out of a ship.</summary>
    public void getRewardRes(float __gameMoney, float __particle, float __metal, Rig? __target)
    {
        Add(gameMoney, __gameMoney);
        Add(particle, __particle);
        Add(metal, __metal);

        void Add(Plunder plunder, float amount)
        {
            if (plunder.Add(amount) && __target is not null)
            {
                plateLayer.Toss(plunder.Icon, __target);
            }
        }
    }

    /// <summary>
    /// What a hit brings the player, or costs him if it destroys a laden ship of his. Further hits of a shot may name no sender.
    /// </summary>
    internal Vector3 PlunderOf(proto_battle_action_info hit) =>
        hit.send_id == 0 || ownIds.Contains(hit.send_id) || ownIds.Contains(hit.target_id)
            ? new(hit.build_game_money, hit.build_particle, hit.build_metal) : default;

    /// <summary>Some shots never land, because their target falls to another first. The server has counted them.</summary>
    private void BookPlunder(proto_battle_action_info hit)
    {
        var plunder = PlunderOf(hit);
        booked += plunder;
        if (plunder != default)
        {
            areHoldsFull = false;
        }
        else if (booked != default && ownIds.Contains(hit.send_id) && hit.hit_hp < 0 && selectRig(hit.target_id) is { _isBuild: true })
        {
            // Every hit on a building knocks something out of it, as long as there is room for it.
            areHoldsFull = true;
        }
    }

    /// <summary>What was booked takes the place of what has landed.</summary>
    private void ShowBookedPlunder()
    {
        gameMoney.Begin(booked.X);
        particle.Begin(booked.Y);
        metal.Begin(booked.Z);
        ShowCounts();
    }

    /// <summary>The report's totals take the place of what was counted from the hits.</summary>
    public void SettlePlunder(List<proto_goods_info> gains)
    {
        foreach (var plunder in Plundered)
        {
            plunder.Begin(IncClass.getGoodsNum(gains, plunder.Sort));
        }
    }

    private void BindRewards()
    {
        rewardBt.Click = _ => showRewardBox();
        rewardBox.Find<TouchArea>("clickBox")!.Click = IncClass.closeMiniWin;
        winTipBt.Click = _ => showWinTip();
    }

    private void ResetRewards()
    {
        rewardBt.Node.Active = rewardBox.Active = winInfoBox.Active = resBox.Active = holdsFullLab.Active = false;
        isChestDue = areHoldsFull = false;
        ownIds.Clear();
        winTipBt.Node.Active = IsLive && Common.battleType == BattleType.Story;
        classNameLab.Text = Common.storyName;
        winInfo.Text = Common.storyWinInfo;
        lossInfo.Text = Common.storyLoseInfo;
        if (winTipBt.Node.Active)
        {
            Analytics.MissionBegin(Common.battleStoryId);
        }
    }

    /// <param name="own">The player's record, with what he had plundered before he looked; null if there is no city to plunder.</param>
    private void ShowPlunder(proto_battle_user_info? own, bool isDefender)
    {
        resBox.Active = own is not null && !isDefender && battleType.Has(ServerBattleTrait.IsForPlunder);
        booked = own is null ? default : new(own.build_game_money, own.build_particle, own.build_metal);
        ShowBookedPlunder();
    }

    /// <summary>Once a frame, however many hits it had.</summary>
    private void ShowCounts()
    {
        if (resBox.Active)
        {
            // Shots that fill the last room are still under way when the server knows it.
            holdsFullLab.Active = areHoldsFull
                && Plundered.Sum(sort => sort.Whole) + Plundered.Length >= (long)(booked.X + booked.Y + booked.Z);
            gameMoney.Show(resBox);
            particle.Show(resBox);
            metal.Show(resBox);
        }
    }

    private void showRewardBox()
    {
        if (!checkBattleIsOver())
        {
            rewardBox.Active = true;
            Net.send(new send_get_battle_goods_list { is_index = _isIndex, battle_id = _battleId });
        }
    }

    private void getRewardInfo(recv_get_battle_goods_list loot)
    {
        rewardCount.Count = loot.goods_list.Count(goods => goods.goods_sort_id is GoodsSort.Item or GoodsSort.Material);
        rewardCount.Node.Active = rewardCount.Count > 0;
        if (rewardCount.Count > 0)
        {
            AnnounceLoot();
        }

        if (!rewardBox.Active)
        {
            return;
        }

        goodsList.Node.Clear();
        foreach (var goods in loot.goods_list.Where(goods => Plundered.All(plunder => plunder.Sort != goods.goods_sort_id)))
        {
            Stage.Layouts.Create<ItemGoods>(goodsList.Node).initData(goods);
        }

        goodsList.Relay();
        foreach (var plunder in Plundered)
        {
            var amount = resBox.Active ? plunder.Whole
                : loot.goods_list.Where(goods => goods.goods_sort_id == plunder.Sort).Sum(goods => (long)goods.num);
            rewardBox.Find<Label>(plunder.Label)!.Text = Figures.Whole(amount);
        }
    }

    /// <summary>The server tells of loot when it fires the shot that kills: the chest waits until that has landed.</summary>
    private void AnnounceLoot()
    {
        rewardBt.Node.Active = true;
        isChestDue = !rewardBox.Active && allRigList.Exists(static rig => rig is { IsFriend: false, IsSmall: false, IsDoomed: true });
        if (!isChestDue)
        {
            TossChest();
        }
    }

    /// <summary>A chest flies from the last wreck into the button, which swells as it lands.</summary>
    private void TossChest()
    {
        isChestDue = false;
        SoundAction.PlayUISound(SoundName.GetGiftSound);
        var chest = new Node("BattleGoods", rewardBt.Node);
        var sprite = chest.Add<Sprite>();
        sprite.PictureName = "BattleGoods";
        sprite.Size = new(56);
        var from = rewardBox.Active ? rewardBt.Node.WorldPosition : ToScreen(LastLoss ?? Centre);
        chest.WorldPosition = Vector2.Clamp(from, -Stage.Size / 2, Stage.Size / 2);
        chest.MoveTo(Vector2.Zero, rewardBox.Active ? 0 : 0.9, Ease.BackIn).Then(() =>
        {
            chest.ScaleTo(1.5f, 0.55);
            chest.FadeTo(0, 0.55).Then(chest.Destroy);
        });
    }

    private void showWinTip()
    {
        if (!winInfoBox.Active)
        {
            winInfoBox.Active = true;
            winInfoBox.Alpha = 1;
            winInfoBox.Scale = Vector2.Zero;
            winInfoBox.WorldPosition = winTipBt.Node.WorldPosition;
            winInfoBox.MoveTo(Vector2.Zero, 0.3);
            winInfoBox.ScaleTo(1, 0.3);
            winInfoBox.FadeTo(0, TipSeconds).After(TipSeconds).Then(() => winInfoBox.Active = false);
        }
    }

    /// <summary>One resource that hits knock out in fractions; it is counted in whole pieces.</summary>
    private sealed class Plunder(sbyte sort, string label, string icon)
    {
        /// <summary>An icon flies for so many pieces.</summary>
        private const int _resMovieNum = 10;

        private double total;
        private double tossed;
        private long shown;

        public sbyte Sort => sort;

        public string Label => label;

        public string Icon => icon;

        /// <summary>Shares of a whole amount may add up to a hair less.</summary>
        public long Whole => (long)(total + 1e-3);

        public void Begin(float amount)
        {
            total = amount;
            tossed = amount;
            shown = -1;
        }

        /// <returns>Whether an icon should fly.</returns>
        public bool Add(float amount)
        {
            total += amount;
            var isDue = total - tossed >= _resMovieNum;
            tossed = isDue ? total : Math.Min(tossed, total);
            return isDue;
        }

        public void Show(Node box)
        {
            if (shown != Whole)
            {
                box.Find<Label>(label)!.CountTo(shown = Whole, write: number => Figures.Whole((long)number));
            }
        }
    }
}
