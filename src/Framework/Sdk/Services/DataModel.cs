namespace QX.Vdk;

/// <summary>An answer that is a JSON object. Members that it lacks stay null.</summary>
public abstract class DataModel : ILoadJson
{
    public virtual bool LoadJson(object? json)
    {
        if (json is not OrderedMap map)
            return false;
        Load(map);
        return true;
    }

    protected abstract void Load(OrderedMap json);
}
