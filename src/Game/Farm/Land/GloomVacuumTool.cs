namespace Shopvane;

/// <summary>The coin over a plot. It follows the finger, and the mist is sucked into it.</summary>
public class GloomVacuumTool : Component
{
    /// <summary>Distances from the coin, in UI units: where a puff of mist vanishes, and beyond which it flies straight to the coin.</summary>
    private const float Mouth = 20f, Reach = 200f;

    public Label price;

    /// <summary>The part that follows the finger.</summary>
    public SceneObject coin;

    public ParticleSystem mist;

    private GloomVacuumController vacuum;
    private Vector2 way;

    public void Setup(GloomVacuumController controller, SceneObject place, int coins)
    {
        vacuum = controller;
        price.Text = $"{coins:N0}";
        Get<WQUIFollowTarget>()!.Target = place;
    }

    public override void Update()
    {
        foreach (ref var puff in mist.Particles)
            Suck(ref puff, (coin.Position - mist.Owner.Position - puff.Position) / mist.unit);
    }

    /// <summary>Stops new mist from coming up while the coin is held.</summary>
    [Callable]
    public void OnPress(bool pressed)
    {
        way = Vector2.Zero;
        mist.loops = !pressed;
        if (pressed)
            return;
        mist.Play();
        Move();
    }

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        Pointer.TakeDrag();
        way += delta;
        Move();
        vacuum.Drawn(way);
    }

    private void Move() => coin.LocalPosition = new Vector3(way, coin.LocalPosition.Z);

    /// <summary>Moves a puff of mist to the coin. Half-way it swirls around the coin, and it hurries at the end of its life.</summary>
    private void Suck(ref Particle puff, Vector3 toCoin)
    {
        toCoin.Z = 0f;
        var far = toCoin.Length() / Reach;
        if (far < Mouth / Reach)
        {
            puff.Age = puff.Life;
            return;
        }
        far = MathF.Min(1f, far);
        var turning = 0.85f * MathF.Pow(4f * far * (1f - far), 4f);
        var step = toCoin * (1f - turning) + new Vector3(toCoin.Y, -toCoin.X, 0f) * turning;
        var most = (10f - 9f * float.Lerp(-1f, far, Math.Clamp(puff.Life - puff.Age, 0f, 1f))) * 30f * Clock.Delta;
        puff.Position += step * (MathF.Min(1f, most / step.Length()) * mist.unit);
    }
}
