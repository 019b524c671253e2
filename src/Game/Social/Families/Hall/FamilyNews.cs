namespace QXFamily;

/// <summary>A sheet on the family's board.</summary>
public class FamilyNews : Component
{
    private static readonly string[] Pins = ["pin-red", "pin-green", "pin-blue"];

    public Label content;
    public Sprite pin, sheet;

    public void Show(NewsType type, string text)
    {
        content.Text = text;
        pin.SpriteName = Pins[(int)type];
        sheet.SpriteName = type == NewsType.GONGGAO ? "card-selected" : "card";
    }
}
