namespace Shopvane;

/// <summary>A small picture in a dialog: its name, place and size.</summary>
[Authored]
public class IconTips
{
    public string name = "";
    public Vector3 pos;
    public Vector3 scale = Vector3.One;

    public IconTips()
    {
    }

    public IconTips(string name, Vector3 pos, Vector3 scale) => (this.name, this.pos, this.scale) = (name, pos, scale);
}
