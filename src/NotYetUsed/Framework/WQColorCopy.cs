namespace Shopvane;

/// <summary>Colours what is drawn beside it. Clips can change the colour.</summary>
public class WQColorCopy : Component
{
    public Color ColorChannel = Color.White;

    public override void Update() => Get<Renderer>()?.color = ColorChannel;
}
