namespace Shopvane;

/// <summary>Somebody who looks around in the hall before buying.</summary>
public interface INPCStroll
{
    /// <summary>Seconds left.</summary>
    float StrollTime { get; set; }
}
