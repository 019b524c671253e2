using System.Numerics;
using System.Reflection;

namespace Shopvane.Engine;

/// <summary>
/// A field or property that templates write and copies take over: public fields, and private fields or
/// properties marked <see cref="AuthoredAttribute"/>, unless marked <see cref="RuntimeAttribute"/>, of a type that a template can write.
/// </summary>
public sealed class AuthoredMember
{
    private static readonly Dictionary<Type, AuthoredMember[]> Cache = [];
    private static readonly HashSet<Type> Plain =
    [
        typeof(string), typeof(decimal), typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion),
        typeof(Color), typeof(Rect), typeof(Bounds), typeof(Layer), typeof(Curve),
    ];

    private readonly FieldInfo? field;
    private readonly PropertyInfo? property;

    private AuthoredMember(MemberInfo member)
    {
        field = member as FieldInfo;
        property = member as PropertyInfo;
        Name = member.Name;
        Type = field?.FieldType ?? property!.PropertyType;
        IsPlain = IsPlainType(Type);
    }

    public string Name { get; }

    public Type Type { get; }

    /// <summary>Whether copies can share the value as it is.</summary>
    internal bool IsPlain { get; }

    /// <summary>Whether templates must set this reference, because it can't be null. Only the content build asks.</summary>
    internal bool IsRequired => typeof(EngineObject).IsAssignableFrom(Type) && Nullability.WriteState == NullabilityState.NotNull;

    private NullabilityInfo Nullability =>
        @field != null ? new NullabilityInfoContext().Create(@field) : new NullabilityInfoContext().Create(property!);

    public object? Get(object target) => field != null ? field.GetValue(target) : property!.GetValue(target);

    public void Set(object target, object? value)
    {
        if (field != null)
            field.SetValue(target, value);
        else
            property!.SetValue(target, value);
    }

    /// <summary>The authored members of a component class or record, those of its bases first.</summary>
    public static AuthoredMember[] Of(Type type)
    {
        lock (Cache)
        {
            if (!Cache.TryGetValue(type, out var members))
                Cache[type] = members = Collect(type);
            return members;
        }
    }

    /// <summary>Finds a member by its exact name, or else ignoring case.</summary>
    public static AuthoredMember? Find(Type type, string name) =>
        Array.Find(Of(type), m => m.Name == name) ?? Array.Find(Of(type), m => m.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>What an array or List holds, else null.</summary>
    public static Type? ElementType(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    /// <summary>An array or List of these items.</summary>
    internal static object MakeList(Type type, List<object?> items)
    {
        var array = Array.CreateInstance(ElementType(type)!, items.Count);
        for (var i = 0; i < items.Count; i++)
            array.SetValue(items[i], i);
        return type.IsArray ? array : Activator.CreateInstance(type, array)!;
    }

    public static bool IsRecord(Type type) => type.IsDefined(typeof(AuthoredAttribute), inherit: false);

    /// <summary>Whether a template can write a value of this type.</summary>
    private static bool CanWrite(Type type)
    {
        if (IsPlainType(type) || typeof(EngineObject).IsAssignableFrom(type))
            return true;
        if (ElementType(type) is { } element)
            return CanWrite(element);
        return IsRecord(type);
    }

    private static bool IsPlainType(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return type.IsPrimitive || type.IsEnum || Plain.Contains(type);
    }

    private static AuthoredMember[] Collect(Type type)
    {
        const BindingFlags flags = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        if (type == typeof(object) || type == typeof(EngineObject))
            return [];
        var members = new List<AuthoredMember>(type.BaseType is { } above ? Of(above) : []);
        foreach (var f in type.GetFields(flags))
            if (!f.IsInitOnly && !f.IsDefined(typeof(RuntimeAttribute)) && (f.IsPublic || f.IsDefined(typeof(AuthoredAttribute))) && CanWrite(f.FieldType))
                Put(f);
        foreach (var p in type.GetProperties(flags))
            if (p.IsDefined(typeof(AuthoredAttribute)) && p.CanRead && p.CanWrite && CanWrite(p.PropertyType))
                Put(p);
        return [.. members];

        void Put(MemberInfo member)
        {
            members.RemoveAll(m => m.Name == member.Name);
            members.Add(new AuthoredMember(member));
        }
    }
}
