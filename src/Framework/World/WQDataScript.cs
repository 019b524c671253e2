namespace Shopvane;

/// <summary>Links an object of the world to its design record.</summary>
public class WQDataScript : Component
{
    /// <summary>The record's id.</summary>
    public string ProtoInstanceName = "";

    /// <summary>The template that the object was made from.</summary>
    public string PrefabName = "";

    /// <summary>Whether it belongs to the map's scene, and stays as it was placed there.</summary>
    public bool ForceLeaveOnMap;

    private ProtoData? _data;

    /// <summary>The design record; null when there is none yet, and then each read looks again.</summary>
    public ProtoData? Data => _data ??= WQProtoDatabase.GetDataByTypeAndId<ProtoData>(ProtoInstanceName);
}
