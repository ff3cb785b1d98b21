/*
 * Shows the module in a chosen socket beside its values at the next level. ModuleWin calls
 * initData before it shows the box and again on a refresh while the socket stays chosen. Level and
 * costs come from the socket's record, name and effects from the module.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A filled socket: what its module does now and at the next level, and what that costs.</summary>
public sealed class ModuleDetails : Component
{
    /// <summary>
    /// These four buttons are public because ModuleWin sets their clicks in its OnCreate.
    /// </summary>
    [Child("closeBt")] public readonly Button closeBt = null!;
    [Child("changeBt")] public readonly Button changeBt = null!;
    [Child("upgradeBt")] public readonly Button upgradeBt = null!;
    [Child("moduleImg")] public readonly Button moduleImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("lvNumLab0")] private readonly Label lvNumLab0 = null!;
    [Child("lvNumLab1")] private readonly Label lvNumLab1 = null!;
    [Child("effNameLab")] private readonly Label effNameLab = null!;
    [Child("effNumLab0")] private readonly Label effNumLab0 = null!;
    [Child("effNumLab1")] private readonly Label effNumLab1 = null!;
    [Child("maxLab")] private readonly Node maxLab = null!;
    [Child("metalNumLab")] private readonly Price metalNumLab = null!;
    [Child("particleNumLab")] private readonly Price particleNumLab = null!;
    [Child("gameMoneyNumLab")] private readonly Price gameMoneyNumLab = null!;

    /// <summary>A module's hit and dodge are shares, unlike those of a weapon.</summary>
    public static string ValueOf(EquipEff? effect) =>
        effect is { eff_is_pre: true } && !effect.eff_str.EndsWith('%') ? $"{effect.eff_str}%" : effect?.eff_str ?? "";

    public void initData(proto_build_info socket, Goods module)
    {
        var hasNext = DefenceLevels.HasNext(socket);
        // The first effect of either list is the one shown; a missing list or an empty one gives
        // null, which ValueOf turns into an empty text.
        var (now, next) = (module._effList?.FirstOrDefault(), module._nextEffList?.FirstOrDefault());
        nameLab.Text = module._name;
        infoLab.Text = module._info;
        moduleImg.PictureName = module._bigPic;
        lvNumLab0.Text = $"Lv.{socket.lv}";
        lvNumLab1.Text = $"Lv.{socket.lv + 1}";
        effNameLab.Text = now?.eff_name ?? "";
        effNumLab0.Text = ValueOf(now);
        effNumLab1.Text = ValueOf(next);
        // The next value appears only if it is higher. Equal values stay hidden, and so does a
        // missing effect, because a comparison with null is false.
        effNumLab1.Node.Active = hasNext && now?.eff_num < next?.eff_num;
        lvNumLab1.Node.Active = hasNext;
        upgradeBt.Node.Active = hasNext;
        maxLab.Active = !hasNext;
        // Without a price for a replacement the button is hidden, though a click on moduleImg
        // opens the same choice.
        changeBt.Node.Active = socket.inherit_need_money > 0;
        metalNumLab.Amount = socket.need_met;
        particleNumLab.Amount = socket.need_par;
        gameMoneyNumLab.Amount = socket.need_game_money;
    }
}
