namespace Shopvane.Engine;

/// <summary>How a curve goes from key to key.</summary>
public enum CurveShape
{
    /// <summary>Rounded, flat at its ends and peaks, never beyond the keys.</summary>
    Smooth,
    Linear,
    /// <summary>Keeps each value until the next key.</summary>
    Step,
}
