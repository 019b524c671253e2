namespace Shopvane;

/// <summary>A star's fan: runs up to the entrance, cheers, and follows the star into the hall.</summary>
public class MarketStarNpcFans : MarketNpcBuyer, INPCStroll
{
    private const string Cheering = "cheer";
    private const float CallSeconds = 3f;
    private const int AllOdds = 100;

    private string? nearSign, farSign;

    /// <summary>The figures of fans, below prefabs/characters, and the colours of their tops. Fans next to each other differ in both.</summary>
    public string[] figures = [];
    public string[] tops = [];

    /// <summary>Where fans stand around the star: the angles from its line of sight, and the distances. Each is a range.</summary>
    public Vector2 DirectionRange, DistanceRange;

    /// <summary>Seconds until a fan notices that the star has walked on.</summary>
    public Vector2 ReactionDelayRange;

    /// <summary>Fans don't come nearer to the star than this.</summary>
    public float StopDistance;

    /// <summary>Seconds until the first fan follows the star in, seconds between one fan and the next, and how much these vary.</summary>
    public float ToDoorTimeDelay = 2f, ToDoorTimeInterval = 2f;
    public Vector2 ToDoorTimeRandom;

    private int totalCount = 1;

    public MarketStarNpcBuyer? curStar { get; private set; }

    /// <summary>The place in the group, from 0.</summary>
    public int curIndex { get; private set; }

    /// <summary>The side of the entrance where the fan waits: 0 for the left, 1 for the right.</summary>
    public int welcomePath { get; private set; }

    /// <summary>The fan's place, relative to the star.</summary>
    public Vector3 starOffset { get; private set; }

    /// <summary>Fans look around for as long as their star does.</summary>
    public float StrollTime
    {
        get => curStar.Alive()?.StrollTime ?? 0f;
        set { }
    }

    internal MarketPathWaypoint Entrance => Market.PathMgr.Owner.Find("welcome")!.Get<MarketPathWaypoint>()!;

    private Figure? Figure => AnimAvatar.Alive()?.Get<Figure>();

    public void Join(MarketStarNpcBuyer star, int index, int count)
    {
        (curStar, curIndex, totalCount) = (star, index, count);
        welcomePath = index < count / 2 ? 0 : 1;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        MarketStarNpcManager.Instance.Alive()?.Forget(this);
    }

    /// <summary>Removes the fan instead: fans only come once, with their star.</summary>
    public override void PushInPool()
    {
        EndProcedure();
        Destroy(Owner);
    }

    internal void Call() => Say(NpcBubbleKey.FansWelcome, odds: AllOdds, seconds: CallSeconds, name: curStar.Alive()?.getNpcConfig().name ?? "");

    /// <summary>Cheers and waves the sign, which is hidden otherwise.</summary>
    internal void CheerOn()
    {
        ShowSigns(nearSign, farSign);
        PlayAnim(Cheering);
    }

    internal void PutSignAway() => ShowSigns(null, null);

    /// <summary>Turns the fan in the direction in which it moves.</summary>
    internal void ComputeRotationWithMoveDelta(Vector3 delta) =>
        Face(Maths.Repeat(MathF.Atan2(delta.X, 2f * delta.Y) * Maths.RadiansToDegrees, 360f));

    internal void resetMoveOffsetValue(float yaw, int place)
    {
        var share = Maths.Clamp01((place + Rng.Range(0.4f, 0.6f)) / totalCount);
        var angle = (yaw + Maths.Lerp(DirectionRange.X, DirectionRange.Y, share)) * Maths.DegreesToRadians;
        // The ground is seen at an angle, so that distances up and down look shorter.
        starOffset = new Vector3(MathF.Sin(angle), MathF.Cos(angle) * 0.5f, 0f) * Rng.Range(DistanceRange.X, DistanceRange.Y);
    }

    protected override void LoadNpcBuyer()
    {
        Owner.Name = "Fan_" + curIndex;
        LoadComplete(WQAssetManager.Load<SceneObject>("prefabs/characters/" + figures[curIndex % figures.Length]));
    }

    protected override void ModelInitEnd()
    {
        if (Figure is { } figure)
        {
            (nearSign, farSign) = (figure.Look["near-item"], figure.Look["far-item"]);
            figure.Look.SetColour("top", tops[curIndex % tops.Length]);
        }
        StartLogic();
    }

    /// <summary>Places the fan in one of the two lines beside the entrance, so that nobody stands in front of another.</summary>
    private void StartLogic()
    {
        var left = totalCount / 2;
        var (place, count) = welcomePath == 0 ? (curIndex, left) : (curIndex - left, totalCount - left);
        var line = Market.PathMgr.Owner;
        Owner.Position = Vector3.Lerp(
            line.Find("FansWaitPoint" + welcomePath + "0")!.Position,
            line.Find("FansWaitPoint" + welcomePath + "1")!.Position,
            (place + Rng.Range(0.4f, 0.6f)) / count);
        ChangeState(new StarNpcFanComming());
    }

    private void ShowSigns(string? near, string? far)
    {
        if (Figure is { } figure)
            (figure.Look["near-item"], figure.Look["far-item"]) = (near, far);
    }
}
