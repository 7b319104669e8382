/*
 * Appends formatted lines and tab indents; formatting goes through FormatWith, so the current
 * culture doesn't affect it.
 */
using System.Text;

namespace Town;

public static class StringBuilderExtension
{
    public static StringBuilder AppendFormatLine(this StringBuilder builder, string format, params object?[] arguments) =>
        builder.AppendLine(format.FormatWith(arguments));

    public static StringBuilder AppendIndent(this StringBuilder builder, int level) => builder.Append('\t', level);
}
