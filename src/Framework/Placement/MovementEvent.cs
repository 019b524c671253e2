namespace Shopvane;

/// <summary>A thing of the farm is being moved by the player. Parts that belong to it follow.</summary>
public class MovementEvent : EntityEvent
{
    public const string MOVEMENT_BEGIN_EVENT = "MovementEvent_MovementBegin";
    public const string MOVEMENT_END_EVENT = "MovementEvent_MovementEnd";
    public const string POSITION_CHANGED_EVENT = "MovementEvent_PositionChanged";

    public static MovementEvent CreateEvent(string value) => new() { Name = value, Value = value };
}
