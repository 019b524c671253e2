namespace QX.Vdk;

/// <summary>What a service answers, as an object.</summary>
public interface ILoadJson
{
    /// <summary>False when the value is of another kind.</summary>
    bool LoadJson(object? json);
}
