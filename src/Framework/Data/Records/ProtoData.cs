namespace Shopvane;

/// <summary>Base of all design records.</summary>
public class ProtoData
{
    /// <summary>The record's key in the database.</summary>
    public string id;
}
