namespace Shopvane;

/// <summary>Counts down until something can be done, and then shows the way there.</summary>
public sealed class Delayed : Component
{
    private SceneObject way = null!;
    private Label words = null!;
    private Func<Delay?>? delay;
    private double nextLook;

    /// <param name="delay">Null when nothing is left to do.</param>
    public void Show(SceneObject way, Label words, Func<Delay?>? delay)
    {
        (this.way, this.words, this.delay) = (way, words, delay);
        // What is shown again isn't hidden for an instant: a button that appears may take no clicks at first.
        if (delay is null)
            (way.Active, words.Text) = (false, "");
        Look();
    }

    public override void Update()
    {
        if (Clock.RealTime >= nextLook)
            Look();
    }

    private void Look()
    {
        nextLook = Clock.RealTime + 1.0;
        if (delay is null)
            return;
        var left = delay();
        (way.Active, words.Text) = (left is null, left?.Until ?? "");
    }
}
