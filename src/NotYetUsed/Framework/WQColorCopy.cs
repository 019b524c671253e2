namespace Shopvane;

/// <summary>Gives what is drawn beside it a colour that a clip can change.</summary>
public class WQColorCopy : Component
{
    public Color ColorChannel = Color.White;

    public override void Update() => Get<Renderer>()?.color = ColorChannel;
}
