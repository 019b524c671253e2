namespace Shopvane;

/// <summary>The direction in which somebody looks on the way from one waypoint to another.</summary>
public class MarketPathDirectionConf
{
    public string? id;
    public string? from;
    public string? to;
    public Vector3 direction;

    public static MarketPathDirectionConf Load(XMLNode node) => new()
    {
        id = node.Text("id"),
        from = node.Text("from"),
        to = node.Text("to"),
        direction = node.Read("direction", ReadAngles),
    };

    private static Vector3 ReadAngles(string text)
    {
        var angles = text.Replace("(", "").Replace(")", "").Split(',');
        return new Vector3(XMLNode.ToFloat(angles[0]), XMLNode.ToFloat(angles[1]), XMLNode.ToFloat(angles[2]));
    }
}
