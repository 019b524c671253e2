namespace Shopvane.Engine;

/// <summary>What happens at the end of a clip.</summary>
public enum ClipWrap
{
    /// <summary>Uses the clip's own setting.</summary>
    Default,
    /// <summary>Ends and keeps the last pose.</summary>
    Once,
    Loop,
    PingPong,
    /// <summary>Keeps the last pose and goes on counting as playing.</summary>
    Hold,
}
