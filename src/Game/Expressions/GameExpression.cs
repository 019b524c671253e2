namespace Shopvane;

/// <summary>The functions that expressions in the design data can use.</summary>
public static partial class GameExpression
{
    [ProtoExpressionMethodTableSetup]
    internal static void ProtoExpressionInit()
    {
        RegisterMaths();
        RegisterChoices();
        RegisterDevice();
        RegisterPlayer();
        RegisterMessages();
        RegisterFarm();
        RegisterPurchases();
        RegisterFriends();
        GameActionUtils.ProtoExpressionInit();
        foreach (var feature in Feature.All)
            feature.AddFunctions();
    }

    /// <summary>Adds a function with a fixed number of arguments. Each must be exactly of the type that the function casts it to.</summary>
    private static void Register(string name, string[] arguments, ProtoExpressionFunction function, string? hint = null) =>
        ProtoExpression.RegisterFunction(name, hint ?? string.Join(", ", arguments), args =>
        {
            ProtoExpression.CheckArgCount(name, args, arguments);
            return function(args);
        });

    /// <summary>Adds a function with one text as its argument.</summary>
    private static void RegisterForText(string name, string argument, Func<string, object> function) =>
        Register(name, [argument], args => function((string?)args[0] ?? ""), $"'{argument}'");
}
