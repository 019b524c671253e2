namespace Shopvane;

/// <summary>The functions that the game gives to the design data's expressions.</summary>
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

    /// <summary>A function with a fixed number of arguments, of which each must be exactly of the type that the function casts it to.</summary>
    private static void Register(string name, string[] arguments, ProtoExpressionFunction function, string? hint = null) =>
        ProtoExpression.RegisterFunction(name, hint ?? string.Join(", ", arguments), args =>
        {
            ProtoExpression.CheckArgCount(name, args, arguments);
            return function(args);
        });

    /// <summary>A function of one text.</summary>
    private static void RegisterForText(string name, string argument, Func<string, object> function) =>
        Register(name, [argument], args => function((string?)args[0] ?? ""), $"'{argument}'");
}
