namespace Shopvane;

/// <summary>How many open offers may come from one source, such as a workshop.</summary>
[Authored]
public class SourceConfig
{
    public int amount;
    public string sourceId = "";
}
