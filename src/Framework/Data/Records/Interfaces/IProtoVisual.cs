namespace Shopvane;

public interface IProtoVisual
{
    /// <summary>Template of the look in the world.</summary>
    string? visual { get; set; }

    /// <summary>Template of the look in dialogs.</summary>
    string? visualUI { get; set; }
}
