namespace QX.Vdk;

/// <summary>An account at our services, and the network that it belongs to.</summary>
public readonly record struct QidSnid(long Qid, VDKSNID SnId)
{
    public override string ToString() => $"{SnId} {Qid}";
}
