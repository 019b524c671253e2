namespace Shopvane;

/// <summary>The speech bubble beside the truck. The driver and the customers take turns in it.</summary>
public class TruckSpeech : Component
{
    /// <summary>Its tail is on the left.</summary>
    public SceneObject bubble;

    public Label speaker, words;

    public void Say(SceneObject who, string name, string text)
    {
        (speaker.Text, words.Text) = (name, text);
        bubble.LocalScale = bubble.LocalScale with { X = MathF.CopySign(bubble.LocalScale.X, Owner.Position.X - who.Position.X) };
    }
}
