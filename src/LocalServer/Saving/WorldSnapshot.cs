/*
 * Joins JSON that is already serialized into one file. The state buffers are shared with the
 * world, not copied, so the next Serialize must wait until WriteTo is done; Saver's lock sees to
 * that.
 */
using System.Text;
using System.Text.Json;

namespace Voidrim.LocalServer;

/// <summary>A world at one moment, ready to be written in the form of <see cref="SavedWorld"/> without holding the world up.</summary>
internal sealed class WorldSnapshot(
    SavedTime time, StateJson[] states, List<(Player Player, string Account, StateJson[] States)> players)
{
    public void WriteTo(Stream file)
    {
        // Without a version the file would be read as version 1, and its keys and names converted.
        Write(file, $"{{\"Version\":{SavedWorld.CurrentVersion},\"Time\":{JsonSerializer.Serialize(time)},\"States\":");
        Write(file, states);
        Write(file, ",\"Players\":[");
        foreach (var (index, (player, account, own)) in players.Index())
        {
            Write(file, $"{(index > 0 ? "," : "")}\n{{\"Id\":{player.Id},\"OpenId\":\"{JsonEncodedText.Encode(player.OpenId)}\",");
            // The account goes in unquoted, so it must be JSON already, such as null.
            Write(file, $"\"Account\":{account},\"States\":");
            Write(file, own);
            Write(file, "}");
        }

        Write(file, "]}\n");
    }

    private static void Write(Stream file, StateJson[] states)
    {
        Write(file, "{");
        foreach (var (index, state) in states.Index())
        {
            // The comma comes before every entry but the first, so no states still give a valid
            // object.
            Write(file, $"{(index > 0 ? "," : "")}\n\"{JsonEncodedText.Encode(state.Key)}\":");
            file.Write(state.Bytes);
        }

        Write(file, "}");
    }

    private static void Write(Stream file, string text) => file.Write(Encoding.UTF8.GetBytes(text));
}
