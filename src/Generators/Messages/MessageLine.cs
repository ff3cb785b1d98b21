using System.Text.RegularExpressions;

namespace Voidrim.Generators.Messages;

/// <summary>One message or record of a schema file: "send_login 10000 open_id:string …" with the comment above it.</summary>
internal sealed class MessageLine
{
    private static readonly Regex Form = new(@"^\w+( \d+)?( \w+:\w+(\[\]|!)?)*$");

    private MessageLine(string line, string comment)
    {
        var words = line.Split(' ');
        Name = words[0];
        Id = words.Skip(1).FirstOrDefault(word => !word.Contains(":"));
        Fields = words.Where(word => word.Contains(":")).Select(word => new MessageField(word)).ToList();
        Comment = comment;
    }

    public string Name { get; }

    /// <summary>The message's number; null for a record, which has none.</summary>
    public string? Id { get; }

    public List<MessageField> Fields { get; }

    public string Comment { get; }

    /// <summary>
    /// All messages of a file. A blank line parts a comment from what follows. A line of another form is told to
    /// <paramref name="reject"/> with its number.
    /// </summary>
    public static IEnumerable<MessageLine> ReadAll(string text, Action<int, string> reject)
    {
        var comment = new List<string>();
        var number = 0;
        foreach (var line in text.Split('\n').Select(line => line.Trim()))
        {
            number++;
            if (line.StartsWith("#", StringComparison.Ordinal))
            {
                comment.Add(line.TrimStart('#').Trim());
                continue;
            }

            if (Form.IsMatch(line))
            {
                yield return new MessageLine(line, string.Join("\n", comment));
            }
            else if (line.Length > 0)
            {
                reject(number, line);
            }

            comment.Clear();
        }
    }
}
