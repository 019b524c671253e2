namespace QX.Vdk;

/// <summary>An answer of a service, as an object.</summary>
public interface ILoadJson
{
    /// <summary>Reads a JSON value; false when it has the wrong form.</summary>
    bool LoadJson(object? json);
}
