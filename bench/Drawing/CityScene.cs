/*
 * Sets up the city window without a server: the constructor fills the shared state in Common,
 * begins Main, creates the window and hands it a made-up list of buildings. It then runs frames
 * until pictures have loaded, so that callers measure a settled scene through Frame or
 * MovingFrame. As Common and Main are static, a new scene replaces the state of an earlier one.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Bench.Drawing;

/// <summary>
/// The home city with everything built and towers in all places; in a busy one every second building is being worked on and there are
/// goods to collect.
/// </summary>
internal sealed class CityScene
{
    private const int Level = 30;
    private const int Now = 100_000;
    private const short Tower = 61;

    private readonly Node city;
    private readonly bool isBusy;

    public CityScene(bool isBusy = true)
    {
        this.isBusy = isBusy;
        Stage = Game.MakeStage(new Desktop());
        Stage.Resize(1920, 1080);
        TableCatalogue.ReadAtLogin();
        Common.languageKey = "en";
        Common.userVo = new() { system_time = Now, new_step = 1, metal_max = 1000, particle_max = 1000 };
        Common.mapDataVo = new();
        Main.Begin(Stage);
        Stage.Layouts.Create(WinName.CityWin, Main.Instance.Node);
        city = CityWin.Instance!.movePanel;
        Frame().Dispose();
        CityWin.Instance.loadBuildList([.. build_config.GetList().Select(Make)]);
        // Only frames with no picture open count down, so loading may take as long as it needs and
        // 300 quiet frames are still run.
        for (var more = 300; more > 0; more -= Stage.Pictures.Open > 0 ? 0 : 1)
        {
            Frame().Dispose();
        }
    }

    public Stage Stage { get; }

    public SKPicture Frame() => Stage.NextFrame();

    /// <summary>The same while the player moves the city.</summary>
    public SKPicture MovingFrame()
    {
        // Swings 300 units to either side; a full swing takes about 188 frames (2π × 30).
        city.Position = new Vector2(MathF.Sin(Stage.Clock.Frame / 30f) * 300, 0);
        return Frame();
    }

    /// <summary>
    /// In a busy city odd row ids get mission 1 and even ones 0. The tower row gets a position for
    /// each place in build_posi_config, any other building just its own.
    /// </summary>
    private proto_build_info Make(build_config row) => new()
    {
        id = row.Id, build_id = row.Id, build_sort_id = row.BuildSortId, lv = Level, max_hp = 100, eff_num1 = 3600, eff_num2 = 10,
        ref_time = Now - 1800, store_num = isBusy ? 5000 : 0, next_need_time = 900, need_time = 600, mission_id = isBusy ? row.Id % 2 : 0,
        equip_id_list = row.EquipId > 0 ? [row.EquipId] : [],
        posi_list = row.Id == Tower
            ? [.. build_posi_config.GetList().Select(place => new proto_build_posi_info { id = place.Id, now_hp = 100 })]
            : [new() { id = row.Id, x = row.X, y = row.Y, now_hp = 100 }],
    };
}
