namespace Economy;

/// <summary>Where a game that is still being made asks.</summary>
public enum TestEnvironment
{
    None,
    Smoke,
    Staging,
    StagingHttpDirect,
    Development,
    StagingHybrid,
    SmokeHybrid,
}
