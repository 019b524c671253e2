namespace Shopvane;

/// <summary>Sent while the player moves an object of the farm, so that parts that belong to it can follow.</summary>
public class MovementEvent : EntityEvent
{
    public const string MOVEMENT_BEGIN_EVENT = "MovementEvent_MovementBegin";
    public const string MOVEMENT_END_EVENT = "MovementEvent_MovementEnd";
    public const string POSITION_CHANGED_EVENT = "MovementEvent_PositionChanged";

    public static MovementEvent CreateEvent(string value) => new() { Name = value, Value = value };
}
