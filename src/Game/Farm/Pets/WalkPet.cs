namespace Shopvane;

/// <summary>A companion on the farm: it rests, strolls somewhere else, and now and then finds something for the player.</summary>
public class WalkPet : Component
{
    private const float SubTime = 60f, BubbleHeight = 3f;
    private const float FadeSeconds = 0.5f;

    /// <summary>What a companion finds for a beginner. It grows with the player, as customers' coins do.</summary>
    private const int CoinsAtFirst = 20;

    /// <summary>How many cells behind a companion are hidden by its back and its bubble.</summary>
    private const float CellsHidden = 1.6f;

    /// <summary>Seconds until a companion checks again whether the lessons on the farm are over.</summary>
    private const float LessonSeconds = 5f;

    private static readonly PerRun<bool> findsThings = new(static () => true);

    private readonly MoveController walker = new();

    private Pet _pet = new();
    private float maxDistance, minDistance, speedM, speedR;
    private float time, restLeft;
    private WQGuitarPick? _pick;
    private string rewardId = "";

    /// <summary>How many the companion has found; 0 for food that it would like itself.</summary>
    private int rewardAmount;

    /// <summary>Whether companions find things now and then, and wait for a tap with a bubble.</summary>
    public static bool FindsThings
    {
        get => findsThings.Value;
        set => findsThings.Value = value;
    }

    private static int CoinsFound =>
        (int)MathF.Round(DailyCoins.RoundGrown(InventoryHelper.SoftCurrency, CoinsAtFirst) * (1f + HelperBonus.FoundCoins / 1000f));

    private Animation? Player => Owner.GetInChildren<Animation>();

    public void Init(Pet pet, float farthest, float nearest, float speedm, float speedr)
    {
        _pet = pet;
        maxDistance = farthest;
        minDistance = nearest;
        speedM = speedm;
        speedR = speedr;
        time = (float)Clock.Time + SubTime;
        Owner.Position = getRandomPos(null) ?? Owner.Position;
        setIdle();
    }

    public override void OnDestroy() => DestroyPick();

    public override void Update()
    {
        if (!walker.isWayMoveOver)
            updateWalk();
        else if ((restLeft -= Clock.Delta) <= 0f)
            GoOn();
        if (Clock.Time > time)
            CreateSeedPick();
    }

    /// <summary>Hands out what the companion has found. Without a find, the player talks to the companion, which may be hungry.</summary>
    public void setTouch()
    {
        if (_pick == null || rewardAmount == 0)
            JueseUpDialog.Open((JueseEnum)_pet.id, JueseUpDialog.TappedOnFarm);
        else
            DooberReward(rewardId, rewardAmount, _pick.Owner.Position);
        time = (float)Clock.Time + SubTime;
        DestroyPick();
    }

    internal static void DooberReward(string item, int amount, Vector3 position, float pause = 1f, bool inMarketHud = false)
    {
        if (WQUIManager.Instance?.CreateMyDoober(item, amount, position, 0f, grantImmediate: true, 1, 0, inMarketHud).Get<MyDoober>() is not { } found)
            return;
        found.Owner.Position = position with { Z = -1f };
        found.pauseTime = pause;
        found.textColor = Color.White with { A = 0f };
        found.enableDooberSize = false;
        found.flyPos = Vector3.Zero;
        found.showParticle = false;
    }

    /// <summary>Lets the companion walk on. With something for the player it stays where it can be tapped.</summary>
    private void GoOn()
    {
        if (_pick == null)
            setWalk();
        else
            setIdle();
    }

    private void setIdle()
    {
        var clip = _pet.idleAniList.Length > 0 ? Rng.Pick(_pet.idleAniList) : "";
        restLeft = Player?[clip]?.Length ?? 1f;
        Player?.CrossFade(clip, FadeSeconds);
    }

    private void setWalk()
    {
        var from = Owner.Position;
        if (getRandomPos(from) is not { } goal || WalkableAreaController.Instance?.SearchPath(from, goal) is not { Length: > 1 } path)
        {
            setIdle();
            return;
        }
        walker.InitWay(Owner, path, speedM, speedR);
        Player?.CrossFade(_pet.walkAni ?? "", FadeSeconds);
    }

    private void updateWalk()
    {
        if (walker.MoveWithWayPoint())
            setIdle();
    }

    /// <summary>Any flat ground at home that is neither too near nor too far, and not in front of a field or a house; null when there is none.</summary>
    private Vector3? getRandomPos(Vector3? from)
    {
        var seen = 0;
        Vector3? chosen = null;
        foreach (var row in WalkableAreaController.Instance?.Map ?? [])
            foreach (var point in row)
                if (point.MoveCost == PathPoint.FLAT && WalkableAreaController.PositionOf(point) is var place
                    && PetWalkManager.IsHome(place) && IsGoodWay(from, place) && HidesNothing(place) && Rng.Range(0, ++seen) == 0)
                    chosen = place;
        return chosen;
    }

    private static bool HidesNothing(Vector3 place) =>
        WalkableAreaController.Instance!.IsOpen(place, place + Vector3.UnitZ * (CellsHidden * WQObstructionManager.tileSize));

    private bool IsGoodWay(Vector3? from, Vector3 to) =>
        from is not { } start || Vector3.Distance(start, to) is var way && way > minDistance && way < maxDistance;

    private void CreateSeedPick()
    {
        if (!FindsThings || WQGameManager.VisitMode || _pick != null)
            return;
        if (FTUEManager.IsTaughtOnFarm)
        {
            time = (float)Clock.Time + LessonSeconds;
            return;
        }
        if (JueseDataManager.instance?.WishOf((JueseEnum)_pet.id) is { } food)
            (rewardId, rewardAmount) = (food, 0);
        else
            (rewardId, rewardAmount) = Rng.Range(0, 100) < 95 ? ("coin", CoinsFound) : ("key", 1);
        _pick = WQGuitarPickManager.Instance?.SpawnPick(Owner, BubbleHeight, Currency.IconOf(rewardId));
        if (_pick != null)
            _pick.ClickHandler += setTouch;
    }

    private void DestroyPick()
    {
        if (_pick != null)
            Destroy(_pick.Owner);
        _pick = null;
    }
}
