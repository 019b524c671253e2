using System.Reflection;

namespace Shopvane.Engine;

/// <summary>What the engine knows of a component class: the steps it overrides, its order, what can be called by name.</summary>
internal sealed class ComponentType
{
    private const BindingFlags OwnStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, ComponentType> All = [];
    private static readonly Dictionary<string, Steps> StepNames = Enum.GetValues<Steps>().ToDictionary(static step => step.ToString());

    private readonly Dictionary<string, MethodInfo> callable = [];
    private readonly HashSet<string> unmarked = [];
    private readonly List<FieldInfo> instances = [];

    public readonly Type Type;
    public readonly int Order;
    public readonly Steps Steps;

    /// <summary>Whether the class matters to the drawing, which asks every component in every frame.</summary>
    public readonly bool IsRenderer, ChangesLook;

    private ComponentType(Type type)
    {
        Type = type;
        IsRenderer = type.IsAssignableTo(typeof(Renderer));
        ChangesLook = type.IsAssignableTo(typeof(DrawGroup)) || type == typeof(Stands) || type == typeof(Floats);
        Order = type.GetCustomAttribute<OrderAttribute>(inherit: true)?.Order ?? 0;
        for (var t = type; t != null && t != typeof(Component); t = t.BaseType)
        {
            foreach (var field in t.GetFields(OwnStatic))
                if (!field.IsInitOnly && typeof(Component).IsAssignableFrom(field.FieldType) && field.FieldType.IsAssignableFrom(type))
                    instances.Add(field);
        }
        if (type == typeof(Component))
            return;
        foreach (var method in type.GetMethods(OwnStatic | BindingFlags.Instance))
        {
            if (method.IsVirtual && StepNames.TryGetValue(method.Name, out var step))
                Steps |= step;
            if (method.IsDefined(typeof(CallableAttribute), inherit: true))
                callable.TryAdd(method.Name, method);
            else if (!method.IsSpecialName)
                unmarked.Add(method.Name);
        }
        // Asks each class for its own methods only: reflection is slow, and hundreds of classes are read while the game starts.
        var above = Of(type.BaseType!);
        Steps |= above.Steps;
        foreach (var (name, method) in above.callable)
            callable.TryAdd(name, method);
        unmarked.UnionWith(above.unmarked);
    }

    public static ComponentType Of(Type type)
    {
        lock (All)
        {
            if (!All.TryGetValue(type, out var found))
                All[type] = found = new ComponentType(type);
            return found;
        }
    }

    public bool Has(Steps step) => (Steps & step) != 0;

    /// <summary>Clears static fields such as Instance that still hold a destroyed component.</summary>
    public void Release(Component gone)
    {
        foreach (var field in instances)
            if (ReferenceEquals(field.GetValue(null), gone))
                field.SetValue(null, null);
    }

    public bool IsCallable(string method) => callable.ContainsKey(method);

    /// <summary>Calls a method by name. A missing method is skipped, an unmarked one is an error in the log.</summary>
    public object? Call(Component target, string method, object? argument)
    {
        if (!callable.TryGetValue(method, out var found))
        {
            if (unmarked.Contains(method))
                Log.Error($"{target}: {method} is not marked as callable");
            return null;
        }
        var parameters = found.GetParameters();
        try
        {
            return parameters.Length switch
            {
                0 => found.Invoke(target, null),
                1 => found.Invoke(target, [Fit(argument, parameters[0])]),
                _ => throw new TargetParameterCountException($"{method} takes {parameters.Length} arguments"),
            };
        }
        catch (TargetInvocationException e)
        {
            Log.Exception(e.InnerException ?? e, $"{target}.{method}");
        }
        catch (Exception e) when (e is ArgumentException or TargetParameterCountException)
        {
            Log.Exception(e, $"{target}.{method}");
        }
        return null;
    }

    /// <summary>Converts an argument that content wrote as text to the type that the method takes.</summary>
    private static object? Fit(object? argument, ParameterInfo parameter) => argument switch
    {
        null => parameter.HasDefaultValue ? parameter.DefaultValue : null,
        string text when parameter.ParameterType != typeof(string) && ValueText.TryParse(parameter.ParameterType, text, out var value) => value,
        _ => argument,
    };
}
