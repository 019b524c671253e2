namespace Shopvane;

/// <summary>Marks that something was touched. The mark goes out by itself.</summary>
public sealed class FingerTouch : Component
{
    private const float Lasts = 0.1f;

    public bool touch;

    private float timer = Lasts;

    public override void Update()
    {
        if (!touch || (timer -= Time.deltaTime) > 0f)
            return;
        touch = false;
        timer = Lasts;
    }
}
