namespace Shopvane;

/// <summary>Sent when an object is marked, or no longer marked.</summary>
public class TouchEvent : EntityEvent
{
    public const string TINT_BEGIN_EVENT = "TouchEvent_TintBegin";
    public const string TINT_END_EVENT = "TouchEvent_TintEnd";
    public const string HIGHLIGHT_BEGIN_EVENT = "TouchEvent_HighlightBegin";
    public const string HIGHLIGHT_END_EVENT = "TouchEvent_HighlightEnd";

    /// <summary>0 when it is no longer marked, 1 under the pointer, 2 for the target of a tool or workshop, 3 when polluted.</summary>
    public int tintOrHighlight;

    public static TouchEvent CreateEvent(string value, int tintOrHighlight) => new() { Name = value, Value = value, tintOrHighlight = tintOrHighlight };
}
