namespace Shopvane.Engine;

/// <summary>A plain area of one colour, such as the dimmer behind a dialog.</summary>
public class ColorBox : Widget
{
    protected internal override void Draw(DrawList list) => list.Quad(Texture.White, Rect.Whole, Body, color);
}
