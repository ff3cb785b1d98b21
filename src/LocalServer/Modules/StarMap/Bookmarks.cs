/*
 * Keeps each player's list of saved map places and answers requests to list, add, change or delete
 * them. One request type covers all edits: the flags and whether the cell is already known choose
 * the case. New and changed places pass through Checked, which validates them and tidies the name,
 * and WithoutLanguage, which swaps a recognised name for its keys.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The places on the map that a player has saved. They are known by star system and cell.</summary>
public sealed class Bookmarks : Module
{
    private const int Most = 50, LongestName = 40, Icons = 5;

    public recv_get_record_posi_list Handle(Player player, send_get_record_posi_list request) =>
        new() { posi_list = [.. player.Get<BookmarkState>().Places] };

    /// <summary>A place that is saved a second time keeps its name and icon.</summary>
    public recv_edit_record_posi Handle(Player player, send_edit_record_posi request)
    {
        var (places, place) = (player.Get<BookmarkState>().Places, request.record_posi_info ?? throw new Refusal(Say.WrongInput));
        // The index is -1 for an unknown place; the cases below depend on that.
        var index = places.FindIndex(known => (known.map_area_id, known.x, known.y) == (place.map_area_id, place.x, place.y));
        switch (request)
        {
            // Must stay first: the other edit cases use the index without checking it. Deletion
            // must likewise precede the plain edit, which would match it too.
            case { is_edit: true } when index < 0:
                throw new Refusal(Say.TargetGone);
            case { is_edit: true, is_del: true }:
                places.RemoveAt(index);
                break;
            case { is_edit: true }:
                places[index] = Checked(player, place);
                break;
            case var _ when index >= 0:
                // The reply then carries the stored name and icon, not those requested.
                place = places[index];
                break;
            default:
                places.Add(places.Count < Most ? Checked(player, place) : throw new Refusal(Say.TooManySavedPlaces));
                break;
        }

        return new() { is_edit = request.is_edit, record_posi_info = place };
    }

    /// <summary>
    /// Changes the given object and returns it. A refusal here leaves the saved list as it was,
    /// because the caller stores only the result.
    /// </summary>
    private proto_record_posi_info Checked(Player player, proto_record_posi_info place)
    {
        // Clamping before multiplying prevents overflow, and a negative cell stays negative for
        // CheckPlace: -500 becomes -1 cell.
        static int UnitsOf(int cell) => Math.Clamp(cell, -1, int.MaxValue / map_area_config.CellSize) * map_area_config.CellSize;
        StarSystems.CheckPlace(place.map_area_id, UnitsOf(place.x), UnitsOf(place.y));
        // Cut by runes, so that no surrogate pair is split.
        place.info = string.Concat(VisibleText.Of(place.info).EnumerateRunes().Take(LongestName));
        place.info = WithoutLanguage(player, place);
        return place.icon is >= 1 and <= Icons ? place : throw new Refusal(Say.WrongInput);
    }

    /// <summary>Clients suggest the name of what is there. Kept as its keys, it follows the player into another language.</summary>
    private string WithoutLanguage(Player player, proto_record_posi_info place)
    {
        // Translates each candidate and keeps the first that equals the typed name, else the name
        // itself. For system 12 and cell 3,4 the last candidate is map_area_config_name_12(3,4).
        var (words, area) = (font_config.Shipped(player.Language), $"map_area_config_name_{place.map_area_id}");
        var there = World.Module<StarSystems>().Of(place.map_area_id)
            .Where(thing => Chat.PlaceOf(thing.Area, thing.X, thing.Y) == $"{place.map_area_id},{place.x},{place.y}")
            .Select(thing => World.Module<Missions>().NameOf(thing).name);
        return there.SelectMany(name => new[] { name, $"{area}-{name}" }).Append($"{area}({place.x},{place.y})")
            .FirstOrDefault(name => font_config.ReplaceKeys(name, key => words.GetValueOrDefault(key, key)) == place.info) ?? place.info;
    }
}

[Saved("bookmarks")]
public sealed class BookmarkState
{
    public List<proto_record_posi_info> Places { get; set; } = [];
}
