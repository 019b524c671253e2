namespace Shopvane.Engine;

/// <summary>A plain area of one colour, such as the dimmer behind a dialog.</summary>
public class ColorBox : Widget
{
    protected internal override void Draw(DrawList list) => list.Quad(Texture.White, new Rect(0f, 0f, 1f, 1f), Body, color);
}
