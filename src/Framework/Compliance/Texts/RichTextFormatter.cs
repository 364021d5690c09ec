using System.Text;
using Markdig.Syntax;
using Markdig.Syntax.Inlines;

namespace Quorvel.Framework.Compliance;

/// <summary>Writes Markdown as the tags that a label understands. A link's address becomes its id.</summary>
internal static class RichTextFormatter
{
    private const string CodeStart = "\n<margin=5em><mark=#cecece><color=#000000>";
    private const string CodeEnd = "</color></mark></margin>\n\n";

    private const string LinkEnd = "</link></b></color>";

    public static void Write(StringBuilder text, Block block, bool isTight)
    {
        switch (block)
        {
            case HeadingBlock heading:
                text.Append("\n<size=+").Append(heading.Level).Append('>');
                WriteInlines(text, heading.Inline);
                text.Append("</size>\n");
                break;
            case ParagraphBlock paragraph:
                text.Append(isTight ? "" : "\n");
                WriteInlines(text, paragraph.Inline);
                text.Append(isTight ? "" : "\n");
                break;
            case ListBlock list:
                text.Append('\n');
                foreach (var item in list.Cast<ListItemBlock>())
                {
                    text.Append("<indent=15%>");
                    WriteAll(text, item, !list.IsLoose);
                    text.Append("</indent>\n");
                }

                text.Append('\n');
                break;
            case QuoteBlock quote:
                text.Append(CodeStart);
                WriteAll(text, quote, isTight: false);
                text.Append(CodeEnd);
                break;
            case CodeBlock code:
                text.Append(CodeStart).Append(code.Lines).Append(CodeEnd);
                break;
            case HtmlBlock tags:
                text.Append(tags.Lines);
                break;
        }
    }

    private static string LinkStart(string? address) => $"<color=#1078FC><b><link=\"{address}\">";

    private static void WriteAll(StringBuilder text, ContainerBlock blocks, bool isTight)
    {
        foreach (var block in blocks)
        {
            Write(text, block, isTight);
        }
    }

    private static void WriteInlines(StringBuilder text, ContainerInline? inlines)
    {
        foreach (var inline in inlines ?? Enumerable.Empty<Inline>())
        {
            var (start, end) = inline switch
            {
                LinkInline { IsImage: false } link => (LinkStart(link.Url), LinkEnd),
                AutolinkInline link => (LinkStart(link.IsEmail ? "mailto:" + link.Url : link.Url), LinkEnd),
                EmphasisInline { DelimiterChar: '~' } => ("<s>", "</s>"),
                EmphasisInline { DelimiterCount: 2 } => ("<b>", "</b>"),
                _ => ("", ""),
            };
            text.Append(start);
            switch (inline)
            {
                case LiteralInline literal: text.Append(literal.Content.AsSpan()); break;
                case LineBreakInline: text.Append('\n'); break;
                case HtmlInline tag: text.Append(tag.Tag); break;
                case HtmlEntityInline sign: text.Append(sign.Transcoded.AsSpan()); break;
                case AutolinkInline link: text.Append(link.Url); break;
                case CodeInline code: text.Append(CodeStart).Append(code.Content).Append(CodeEnd); break;
                case ContainerInline container: WriteInlines(text, container); break;
            }

            text.Append(end);
        }
    }
}
