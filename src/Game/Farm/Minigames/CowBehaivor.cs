namespace Shopvane;

/// <summary>A cow that walks past. What her ear tag says is the prize for her.</summary>
public sealed class CowBehaivor : Component
{
    public const int Weak = 9;

    /// <summary>The best prize, and the best one during the first throws, which everybody wins.</summary>
    private const int Strongest = 29, StrongestAtFirst = 12;

    public const float TearSeconds = 0.35f;

    private const float FarLeft = -800f, Sinking = 0.15f, RunSpeed = 6f, CatchedScale = 1.5f;

    /// <summary>The figures that a cow can have. One of them is shown.</summary>
    public Figure[] CowObjects = [];

    /// <summary>Grows when the cow is caught.</summary>
    public SceneObject parentObj;

    /// <summary>How fast a cow walks, in the interface's world units per second.</summary>
    public float speed = 0.2f;

    public Label scoreLabel;

    /// <summary>The line from the cow's neck to the farmer's hands, which may tear, and the whole rope.</summary>
    public Sprite roleSprite;

    public SceneObject rope;

    /// <summary>The farmer's end of the line in world coordinates, and the cow's end in those of <see cref="rope"/>.</summary>
    private Vector3 hand, neck;

    private Figure shown = null!;
    private Tween? shake;
    private bool isCatched, isRunning;

    public int Score { get; private set; }

    /// <param name="isForLearner">Whether this is for the free throws, where prizes are smaller.</param>
    /// <returns>The prize for this cow.</returns>
    public int Setup(bool mayBeWeak, bool isForLearner)
    {
        shown = Rng.Pick(CowObjects);
        foreach (var cow in CowObjects)
            cow.Owner.Active = cow == shown;
        Score = Rng.Range(mayBeWeak ? 5 : Weak + 1, (isForLearner ? StrongestAtFirst : Strongest) + 1);
        scoreLabel.Text = $"{Score}";
        return Score;
    }

    public override void Update()
    {
        var way = speed * Clock.Delta;
        if (isRunning)
            Owner.Position -= new Vector3(way * RunSpeed, 0f, 0f);
        else if (CatchCow.Instance is { state: CatchCowState.READY })
            Owner.Position -= new Vector3(way, 0f, 0f);
        else if (isCatched && CatchCow.Instance is { state: CatchCowState.CATCHED })
        {
            Owner.Position -= new Vector3(0f, way * Sinking, 0f);
            HoldRope();
        }
        if (Owner.LocalPosition.X < FarLeft)
            Destroy(Owner);
    }

    /// <summary>Puts the caught cow in the middle, larger than before, where she pulls.</summary>
    public void Catched()
    {
        isCatched = true;
        Owner.LocalPosition = Owner.LocalPosition with { X = 0f, Z = -5f };
        parentObj.LocalScale *= CatchedScale;
        rope.Active = true;
        var line = roleSprite.Owner;
        (hand, neck) = (line.ToWorld(Vector3.UnitX * -0.5f), rope.ToLocal(line.ToWorld(Vector3.UnitX * 0.5f)));
        shown.Animation.Play("walk");
    }

    public void Shake()
    {
        shake?.Complete();
        shake = Tween.Value(static () => 1f, strength => rope.LocalEuler = new Vector3(0f, 0f, 3f * strength), 0f, 0.1f, rope);
    }

    /// <summary>
    /// Lets the cow run off, as a lasso has landed beside her. If she was still on her way to it, she turns round: running through it, she would look caught.
    /// </summary>
    public void Bolt()
    {
        isRunning = true;
        if (Owner.LocalPosition.X < 0f)
            return;
        speed = -speed;
        shown.Owner.LocalEuler += new Vector3(0f, 180f, 0f);
    }

    /// <summary>Tears the rope, and lets the cow run off. What is left of the rope stays behind for a moment.</summary>
    public void Failed()
    {
        isRunning = true;
        roleSprite.Owner.SetParent(Owner.Parent);
        Routines.Run(roleSprite.Owner, Tear());
        Destroy(roleSprite.Owner, TearSeconds);
    }

    /// <summary>Leads the line from the cow's neck to the farmer, wherever she pulls.</summary>
    private void HoldRope()
    {
        var (line, to) = (roleSprite.Owner, rope.ToLocal(hand));
        var way = neck - to;
        line.LocalPosition = (neck + to) / 2f;
        line.LocalEuler = new Vector3(0f, 0f, MathF.Atan2(way.Y, way.X) * 180f / MathF.PI);
        line.LocalScale = line.LocalScale with { X = way.Length() };
    }

    private IEnumerator Tear()
    {
        for (var i = 1; i <= 3; i++)
        {
            roleSprite.SpriteName = "rope-torn-" + i;
            yield return Wait.Seconds(0.05f);
        }
    }
}
