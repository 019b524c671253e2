namespace Shopvane;

/// <summary>A balance value that a new player starts with.</summary>
[Authored]
public class TuningKeyValues
{
    public string key;
    public float value;
}
