using System.Net;

namespace Voidrim.LocalServer;

/// <summary>
/// Newer tables for the client. A file that is put into the folder, as "1.0/7/item_config.json" for version 1.0.7, is offered at the next
/// login.
/// </summary>
internal sealed class TableUpdates(string? folder)
{
    public const string Path = "/data/vq_rpg/";

    /// <summary>Versions that there is something for, "1.0.7".</summary>
    public IEnumerable<string> Versions => Files().Select(file => string.Join('.', file.Name.Split('/')[..2])).Distinct();

    /// <summary>A list of links for a folder, the text of a file, or none. Only what was found in the folder is ever opened.</summary>
    public string? Read(string path)
    {
        path = path.Trim('/');
        var files = Files().ToList();
        if (files.Find(file => file.Name == path).FullPath is { } found)
        {
            return File.ReadAllText(found);
        }

        var names = files.Where(file => file.Name.StartsWith(path + "/", StringComparison.Ordinal))
            .Select(file => file.Name[(path.Length + 1)..])
            .Select(rest => rest.IndexOf('/') is var slash and > 0 ? rest[..(slash + 1)] : rest)
            .Distinct()
            .Select(WebUtility.HtmlEncode);
        return string.Concat(names.Select(name => $"<a href=\"{name}\">{name}</a>\n"));
    }

    private IEnumerable<(string Name, string? FullPath)> Files() =>
        Directory.Exists(folder)
            ? Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
                .Select(file => (System.IO.Path.GetRelativePath(folder, file).Replace('\\', '/'), (string?)file))
                .Where(file => file.Item1.Count(c => c == '/') == 2)
            : [];
}
