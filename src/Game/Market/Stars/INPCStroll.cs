namespace Shopvane;

/// <summary>Somebody who looks around in the hall before buying.</summary>
public interface INPCStroll
{
    /// <summary>How many more seconds they look around.</summary>
    float StrollTime { get; set; }
}
