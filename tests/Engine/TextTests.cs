/*
 * Checks how marked text becomes formatted pieces, where lines break, and how a label measures
 * itself and finds its links. Pieces and Broken turn results into short strings, so that a whole
 * case fits in one line of test data. Line breaks are tested with made-up widths and need no font,
 * while the label tests build a small stage and read sizes without running a frame.
 */
using Xunit;

namespace Voidrim.Engine.Tests;

public class TextTests
{
    /// <summary>
    /// Colours nest, and [-] goes back to the one before: after red and green the first gives red
    /// again and the second none. With no colour open it ends an underline. Bold and italic close
    /// independently of each other, closing codes without an opening one vanish, and brackets that
    /// hold no known code stay as letters.
    /// </summary>
    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("a[FF2525]b[00ff00]c[-]d[-]e", "a <#ffff2525>b <#ff00ff00>c <#ffff2525>d e")]
    [InlineData("[u]a[-]b[u]c[/u]d", "<u>a b <u>c d")]
    [InlineData("[FFD33C][u][url=1|8|30]Tarn[/url](3,4)[/u][-].", "<#ffffd33c u url=1|8|30>Tarn <#ffffd33c u>(3,4) .")]
    [InlineData("[b]a[i]b[/b]c[/i][s]d[/s]", "<b>a <b i>b <i>c <s>d")]
    [InlineData("[ABC] [NOTHEX] [u", "[ABC] [NOTHEX] [u")]
    [InlineData("[-][/u][/url]a", "a")]
    [InlineData(@"one\ntwo", "one\ntwo")]
    public void Codes_become_formats(string source, string pieces) =>
        Assert.Equal(pieces, string.Join(' ', Pieces(MarkedText.Read(source))));

    [Fact]
    public void Codes_of_other_players_are_letters()
    {
        const string name = @"[FF0000]Max\n[url=1]";
        Assert.Equal([name], Pieces(MarkedText.Plain(name)));
        var within = MarkedText.Read($"[b]{MarkedText.Escape(name)}[/b] wins");
        Assert.Equal($"{name} wins", within.Text.Replace("\u2060", ""));
        // The bold name and the rest are two pieces, so the codes inside the escaped name have
        // started none of their own.
        Assert.Equal(2, within.Pieces.Count);
    }

    /// <summary>
    /// At width 60 "one two" takes 56 and fits; the space after it would make 64, so spaces at the
    /// end of a line do not count. "Ready in 12" would fit in 110, but the number stays with its
    /// word. Of wide characters three fit in 60, yet "「" may not end a line nor "」" and "。" begin
    /// one, which leaves some lines shorter. A word too long for a line is cut, but no accent is
    /// parted from its letter.
    /// </summary>
    [Theory]
    [InlineData("one two three", 60, "one two|three")]
    [InlineData("a\n\nb", 60, "a||b")]
    [InlineData("Ready in 12 minutes", 110, "Ready|in 12 minutes")]
    [InlineData("Дар ключа × 2!", 100, "Дар ключа|× 2!")]
    [InlineData("one two six – ten", 90, "one two|six – ten")]
    [InlineData("unbreakable", 50, "unbrea|kable")]
    [InlineData("出撃する。「艦隊」", 60, "出撃す|る。|「艦|隊」")]
    [InlineData("アン・リー", 40, "ア|ン・|リー")]
    [InlineData("ランタンの設計図", 130, "ランタンの|設計図")]
    [InlineData("勝利。艦が戻ります。", 165, "勝利。|艦が戻ります。")]
    [InlineData("胜利，舰队返航。", 110, "胜利，|舰队返航。")]
    [InlineData("艦が帰還した", 60, "艦が帰|還した")]
    [InlineData("只有聯盟才能下令。", 150, "只有聯盟才能|下令。")]
    [InlineData("正在進攻 11 號要塞", 120, "正在進攻|11 號要塞")]
    [InlineData("없습니다. 채팅에서 하세요.", 180, "없습니다.|채팅에서 하세요.")]
    [InlineData("e\u0301e\u0301e\u0301e\u0301", 20, "e\u0301e\u0301|e\u0301e\u0301")]
    public void Lines_break_between_words_and_between_wide_characters(string text, float width, string expected)
    {
        Assert.Equal(expected, Broken(text, width, isEven: false));
    }

    /// <summary>
    /// Filling the first line would give "Every ship comes home one" with 200 and leave "day."
    /// alone; evened out, the lines take 128 and 104.
    /// </summary>
    [Theory]
    [InlineData("Every ship comes home one day.", 220, "Every ship comes|home one day.")]
    [InlineData("one two three\nfour", 80, "one two|three|four")]
    [InlineData("unbreakable word", 100, "unbreakable|word")]
    public void Lines_in_the_middle_are_about_as_long(string text, float width, string expected) =>
        Assert.Equal(expected, Broken(text, width, isEven: true));

    [Theory]
    [InlineData(Fit.Shorten)]
    [InlineData(Fit.Shrink)]
    [InlineData(Fit.Wrap)]
    public void A_label_knows_its_size_at_once_and_keeps_its_text_inside(Fit fit)
    {
        var label = new Node("label", new Stage().Root).Add<Label>();
        label.Text = "The fleet has come back";
        var free = label.Size;
        Assert.Equal(24, free.Y);

        label.Fit = fit;
        // At 60% of its free width the text needs two lines of 24 if it wraps; shortened or
        // shrunk, it stays at one.
        label.Width = free.X * 0.6f;
        Assert.InRange(label.TextSize.X, free.X * 0.3f, free.X * 0.6f);
        Assert.Equal(fit is Fit.Wrap ? 48 : 24, label.Height);
        label.Text = "Back";
        Assert.Equal(24, label.Height);
    }

    [Fact]
    public void The_link_under_a_point_is_found()
    {
        var stage = new Stage();
        var label = new Node("label", stage.Root) { Position = new(100, 50), Scale = new(2) }.Add<Label>();
        label.Text = "Go to [url=1|8|30]Tarn[/url]";
        // Both points are given in the label's own measure and lie just inside its ends, on "Go"
        // and on "Tarn"; ToWorld adds the node's place and scale.
        var (start, end) = (label.Node.ToWorld(new(1, 0)), label.Node.ToWorld(new(label.Width - 2, 0)));
        Assert.Null(label.LinkAt(start));
        Assert.Equal("1|8|30", label.LinkAt(end));
        // At scale 2, 40 in the world are 20 in the label, enough to leave its single line.
        Assert.Null(label.LinkAt(end with { Y = end.Y + 40 }));
    }

    /// <summary>Latin letters are 8 wide here, wide characters 18, accents nothing.</summary>
    private static string Broken(string text, float width, bool isEven)
    {
        var widths = text.Select(letter => letter > '\u3000' ? 18f : letter == '\u0301' ? 0 : 8).ToArray();
        // Spaces at the end of a line still belong to its range and are trimmed here, so that the
        // expected strings need not show them.
        return string.Join('|', LineBreaks.Find(text, widths, width, isEven).Select(line => text[line.Start..line.End].TrimEnd()));
    }

    /// <summary>
    /// Writes each piece as its signs in angle brackets and then its text, as in "&lt;b i&gt;b"; a
    /// piece without format is bare text. Empty pieces are left out, so tests that care about their
    /// number look at marked.Pieces itself.
    /// </summary>
    private static IEnumerable<string> Pieces(MarkedText marked) =>
        marked.Pieces.Where(piece => piece.End > piece.Start).Select(piece =>
        {
            var format = piece.Format;
            string?[] signs =
            [
                format.Colour?.ToString(), format.Bold ? "b" : null, format.Italic ? "i" : null, format.Underline ? "u" : null,
                format.Strike ? "s" : null, format.Link is { } link ? $"url={link}" : null,
            ];
            var list = string.Join(' ', signs.Where(sign => sign is not null));
            return (list.Length > 0 ? $"<{list}>" : "") + marked.Text[piece.Start..piece.End];
        });
}
