namespace Economy;

/// <summary>Which test service a game under development uses.</summary>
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
