namespace Shopvane;

/// <summary>An A/B experiment; its id is the name that features ask for.</summary>
[ProtoDerivedFromData(212)]
public class ProtoExperiment : ProtoData
{
    /// <summary>The variant until the service gives one; 0 is the control group.</summary>
    [ProtoMember(2)] public int defaultValue { get; set; }

    /// <summary>Whether to ask the service for the player's variant at the start.</summary>
    [ProtoMember(3)] public bool fetchFromServer { get; set; }
}
