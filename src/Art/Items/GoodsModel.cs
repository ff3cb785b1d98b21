/*
 * Ties each kind of goods to a recipe for its picture: a builder that fills a model, an accent
 * colour and a point of view. ItemIcon.Thing looks a recipe up through Of, runs Build on a fresh
 * model with the caller's colour or else Accent, and passes Turn, Height and Middle to
 * ItemIcon.Draw. ItemIcon.Core borrows just the view of the Core entry and builds its own model. A
 * new kind needs both an enum member and an entry in the table, as nothing else links the two.
 */
using SkiaSharp;
using Voidrim.Art.Items;
using Voidrim.Art.Ships;
using Voidrim.Art.Solids;

namespace Voidrim.Art
{
    /// <summary>Money, materials and goods.</summary>
    public enum GoodsKind
    {
        Credits,
        Metal,
        Particle,

        /// <summary>The premium money.</summary>
        Crystal,
        Energy,
        Book,
        Blueprint,
        Chip,
        RepairKit,
        Key,
        Card,
        Chest,
        Gift,
        Clock,
        Badge,
        /// <summary>
        /// Heap replaces the table's accent for this kind by one of its brews, chosen by the count
        /// clamped to 1 to 3, so a pack of 5 shows the third colour.
        /// </summary>
        Flask,
        Cell,
        Ticket,
        Flag,
        Shards,
        Beacon,
        Probe,
        Shield,
        Medal,
        Token,
        Gear,
        Alloy,
        Core,
        Relic,
        Cube,
        Ore,
        Tools,
        Fork,
        Crane,
        Bottle,
        Map,
        Seed,
        Notes,
        Charter,
        Cup,
        Record,
    }
}

namespace Voidrim.Art.Items
{
    /// <summary>How the model of goods is built and from where it is seen.</summary>
    internal sealed record GoodsModel(Action<Model, SKColor> Build, uint Colour, float Turn, float Height, float Middle)
    {
        /// <summary>
        /// After the builder come colour, turn, height and middle, the last three being read by
        /// ItemIcon.Draw. A height above 0.9 counts as lying flat and dulls the faces that look up:
        /// Book at 0.95 is dulled, Shards at exactly 0.9 is not. Middle moves the model down the
        /// picture: Crystal, with 2.7 at height 0.35, shifts by 2.7 * cos 0.35, about 2.5 units, or
        /// 25 pixels in a picture of 86.
        /// </summary>
        private static readonly Dictionary<GoodsKind, GoodsModel> All = new()
        {
            [GoodsKind.Credits] = new(Treasures.Credits, 0xF0B838, 0.8f, 0.7f, 1.3f),
            [GoodsKind.Metal] = new(Treasures.Metal, 0x9FB4CA, 0.5f, 0.6f, 1.2f),
            [GoodsKind.Particle] = new(Treasures.Particle, 0x9A4AF0, 0.8f, 0.5f, 2.2f),
            [GoodsKind.Crystal] = new(Treasures.Crystal, 0x1FB4D8, 0.6f, 0.35f, 2.7f),
            [GoodsKind.Energy] = new(Treasures.Energy, 0xFFE23A, 1.35f, 1.1f, 0.5f),
            [GoodsKind.Book] = new(Treasures.Book, 0x2F6AD8, 0.6f, 0.95f, 0.8f),
            [GoodsKind.Blueprint] = new(Treasures.Blueprint, 0x1E5AB8, 0.55f, 1, 0.3f),
            [GoodsKind.Chip] = new(Treasures.Chip, 0x4FD1FF, 0.78f, 0.85f, 0.5f),
            [GoodsKind.RepairKit] = new(Treasures.RepairKit, 0xE8783A, 0.5f, 0.75f, 1.2f),
            [GoodsKind.Key] = new(Treasures.Key, 0x4FD1FF, 0.75f, 1.05f, 0.5f),
            [GoodsKind.Card] = new(Treasures.Card, 0x5A2AA8, 0.35f, 1, 0.4f),
            [GoodsKind.Chest] = new(Supplies.Chest, 0x3A6AA8, 0.5f, 0.6f, 1.9f),
            [GoodsKind.Gift] = new(Supplies.Gift, 0xC83A48, 0.6f, 0.65f, 2.2f),
            [GoodsKind.Clock] = new(Supplies.Clock, 0x2FA8D8, 0.25f, 1, 0.6f),
            [GoodsKind.Badge] = new(Supplies.Badge, 0x3A7AD8, 0.3f, 1, 0.3f),
            [GoodsKind.Flask] = new(Supplies.Flask, 0x3AD88A, 0.6f, 0.4f, 3),
            [GoodsKind.Cell] = new(Supplies.Cell, 0x2FC8F0, 0.6f, 0.5f, 2.8f),
            [GoodsKind.Ticket] = new(Supplies.Ticket, 0xD8902A, 0.35f, 1.05f, 0.3f),
            [GoodsKind.Flag] = new(Supplies.Flag, 0xC83A38, 0.35f, 0.25f, 3.6f),
            [GoodsKind.Shards] = new(Supplies.Shards, 0x5FC3F8, 0.6f, 0.9f, 0.7f),
            [GoodsKind.Beacon] = new(Devices.Beacon, 0x4FD1FF, 0.6f, 0.5f, 2.3f),
            [GoodsKind.Probe] = new(Devices.Probe, 0x2F6AD8, 0.7f, 0.6f, 1.9f),
            [GoodsKind.Shield] = new(Devices.Shield, 0x2F7AD8, 0.2f, 1.1f, 0.5f),
            [GoodsKind.Medal] = new(Devices.Medal, 0x2F6AD8, 0.3f, 1.15f, 0.3f),
            [GoodsKind.Token] = new(Devices.Token, 0x2F8AB8, 0.5f, 0.95f, 0.5f),
            [GoodsKind.Gear] = new(Devices.Gear, 0xFF9A3C, 0.6f, 0.85f, 0.6f),
            [GoodsKind.Alloy] = new(Devices.Alloy, 0x4A90C8, 0.6f, 0.65f, 1.4f),
            [GoodsKind.Core] = new((model, accent) => Devices.Core(model, accent, 0), 0x4FD1FF, 0.6f, 0.42f, 2.5f),
            [GoodsKind.Relic] = new(Devices.Relic, 0xFFC24A, 0.6f, 0.45f, 2.8f),
            [GoodsKind.Cube] = new(Devices.Cube, 0x8A4AF0, 0.62f, 0.55f, 2.3f),
            [GoodsKind.Ore] = new((model, accent) => model.Add(Structures.Asteroid(new Rng("Ore", 3), accent), 0, 0, 0, 0, 0.9f), 0x5FC3F8, 0.6f, 0.8f, 0),
            [GoodsKind.Tools] = new(Wares.Tools, 0xD8402C, 0, 1.2f, 0.5f),
            [GoodsKind.Fork] = new(Wares.Fork, 0x4FD1FF, 0.6f, 1.2f, 0.3f),
            [GoodsKind.Crane] = new(Wares.Crane, 0xE8A820, 0.35f, 0.3f, 2.9f),
            [GoodsKind.Bottle] = new(Wares.Bottle, 0x2C8A8C, 0.2f, 0.4f, 2),
            [GoodsKind.Map] = new(Wares.Map, 0xC82C28, 0.2f, 1.15f, 0.2f),
            [GoodsKind.Seed] = new(Wares.Seed, 0x48A838, 0.1f, 0.3f, 3.5f),
            [GoodsKind.Notes] = new(Wares.Notes, 0x8A5A34, 0.2f, 1.2f, 0.3f),
            [GoodsKind.Charter] = new(Wares.Charter, 0xC82C28, 0.25f, 1.15f, 0.3f),
            [GoodsKind.Cup] = new(Wares.Cup, 0xB86438, 0.1f, 0.5f, 1.7f),
            [GoodsKind.Record] = new(Wares.Record, 0xD8402C, 0.3f, 1, 0.2f),
        };

        /// <summary>
        /// Table colours carry no alpha, so it is set here: 0xF0B838 becomes 0xFFF0B838. Without it
        /// the accent would be fully transparent.
        /// </summary>
        public SKColor Accent => new(Colour | 0xFF000000);

        /// <summary>
        /// Throws KeyNotFoundException for a kind that has no entry in the table.
        /// </summary>
        public static GoodsModel Of(GoodsKind kind) => All[kind];
    }
}
