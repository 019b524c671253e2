namespace Shopvane;

/// <summary>A scripted step of a quest. The meaning of its parameters depends on the action.</summary>
public class WQProtoAction
{
    /// <summary>Class name of the action.</summary>
    [ProtoMember(1), RefersTo(typeof(WQProtoAction))] public string? actionType;

    /// <summary>Whether the next step starts without waiting for this one.</summary>
    [ProtoMember(2)] public bool nonBlocking;

    [ProtoMember(3)] public ProtoExpression? expression;
    [ProtoMember(4)] public string? param1;
    [ProtoMember(5)] public string? param2;
    [ProtoMember(6)] public string? param3;
    [ProtoMember(7)] public string? param4;
    [ProtoMember(8)] public string? param5;
    [ProtoMember(9)] public string? param6;
}
