using System.Reflection;

namespace Shopvane.Engine;

public sealed partial class XMLNode
{
    private static readonly ColumnAttribute Plain = new();

    /// <summary>
    /// The record as an object with a public field for each attribute. Texts, whole numbers and bools may be absent; all
    /// others must be there. A class with a constructor for one string is made from the attribute's text.
    /// </summary>
    public T Row<T>() where T : class, new()
    {
        var row = new T();
        foreach (var (field, column) in Columns<T>.All)
            field.SetValue(row, Value(field.FieldType, column.Name ?? field.Name, column));
        return row;
    }

    private object? Value(Type type, string attribute, ColumnAttribute column)
    {
        var text = Text(attribute);
        if (type == typeof(string))
            return text;
        if (column.IsOptional && string.IsNullOrEmpty(text))
            return null;
        if (text is null && (type == typeof(int) || type == typeof(bool)))
            return type == typeof(int) ? 0 : false;
        return Read(attribute, written => Parse(type, written, column.Separator));
    }

    private static object Parse(Type type, string text, char separator)
    {
        if (AuthoredMember.ElementType(type) is { } element)
            return AuthoredMember.MakeList(type, [.. text.Split(separator).Select(entry => Parse(element, entry, separator))]);
        if (type != typeof(string) && type.GetConstructor([typeof(string)]) is { } make)
            return make.Invoke(BindingFlags.DoNotWrapExceptions, null, [text], null);
        return ValueText.TryParse(type, text, out var value) && value is not null && (!type.IsEnum || Enum.IsDefined(type, value))
            ? value
            : throw new FormatException($"no {type.Name}");
    }

    private static class Columns<T>
    {
        public static readonly (FieldInfo Field, ColumnAttribute Column)[] All =
        [
            .. typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public)
                .Select(field => (field, field.GetCustomAttribute<ColumnAttribute>() ?? Plain)),
        ];
    }
}
