namespace Shopvane;

/// <summary>A cow that walks past. What her ear tag says is the prize for her.</summary>
public sealed class CowBehaivor : Component
{
    public const int Weak = 9;

    /// <summary>The best prize, and that of the first throws, which everybody wins.</summary>
    private const int Strongest = 29, StrongestAtFirst = 12;

    public const float TearSeconds = 0.35f;

    private const float FarLeft = -800f, Sinking = 0.15f, RunSpeed = 6f, CatchedScale = 1.5f;

    /// <summary>One of them is shown.</summary>
    public Figure[] CowObjects = [];

    /// <summary>Grows when she is caught.</summary>
    public SceneObject parentObj;

    /// <summary>In the interface's world, a second.</summary>
    public float speed = 0.2f;

    public Label scoreLabel;

    /// <summary>The rope from her neck to the farmer's hands, and how it tears.</summary>
    public Sprite roleSprite;

    public SceneObject rope;

    /// <summary>Where the farmer holds the rope, in the world, and where it leaves the ring around her neck, seen from there.</summary>
    private Vector3 hand, neck;

    private Figure shown = null!;
    private Tween? shake;
    private bool isCatched, isRunning;

    public int Score { get; private set; }

    /// <param name="isForLearner">For the free throws, with more time to pull.</param>
    /// <returns>Her prize.</returns>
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

    /// <summary>She stands in the middle, large, and pulls.</summary>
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

    /// <summary>A lasso has landed beside her.</summary>
    public void Bolt() => isRunning = true;

    /// <summary>The rope tears, and she is off. What is left of it stays behind for a moment.</summary>
    public void Failed()
    {
        isRunning = true;
        roleSprite.Owner.SetParent(Owner.Parent);
        Routines.Run(roleSprite.Owner, Tear());
        Destroy(roleSprite.Owner, TearSeconds);
    }

    /// <summary>It leads from her neck to the farmer, wherever she pulls.</summary>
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
