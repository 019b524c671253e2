using System.Globalization;

namespace Shopvane;

/// <summary>Catch the cow: throw the lasso when she passes, then pull faster than she does. Her ear tag tells the prize, and how strong she is.</summary>
public sealed class CatchCow : Component
{
    private const int ThrowsADay = 20, FreeThrows = 3, Price = 5;

    /// <summary>How near the middle a cow must be for the rope to catch her.</summary>
    private const float RingRoom = 135f;

    private const float ThrowSeconds = 0.5f, PullSeconds = 3f, FirstPullSeconds = 7f;

    /// <summary>
    /// Seconds until a press counts as holding the rope, and between two pulls from then on. This wins every weak cow, even if the player takes a
    /// second to begin, but no stronger one.
    /// </summary>
    private const float HoldsAfter = 0.25f, HoldSeconds = 0.1f;

    private const string LastDay = "CatchCowLastRefreshTime", ThrowsLeft = "CatchCowRefreshAmount", WasHere = "isFirstTimeCatchCow";

    /// <summary>Seconds between two cows.</summary>
    public float waitTime = 3f;

    public SceneObject animalsParent, cowPrefab;

    /// <summary>Show how many free throws are left, one for each.</summary>
    public SceneObject[] lifeObjs = [];

    /// <summary>Tell what a throw costs, or that it is free.</summary>
    public SceneObject costLabel, freeLabel;

    /// <summary>Tell the rule during the first throws. After those, tell how many throws are left today, and which cow to choose.</summary>
    public SceneObject firstThrows, laterThrows;

    /// <summary>What is shown in each state.</summary>
    public SceneObject readyObj, catchObj, catchedRole, catchedObj, failedObj, successObj;

    /// <summary>How much there is left to pull.</summary>
    public Slider catchedProgress;

    public Slider numBar;
    public Label numLabel, tapsLabel, timeLabel;

    private DateTime lastRefreshTime;
    private int refreshAmount, index, taps;
    private bool isFirstTime, isFreeThrow;
    private double pullEnds, nextPull;
    private Routine? step, cows;

    public static CatchCow? Instance { get; private set; }

    public CatchCowState state { get; private set; }

    public CowBehaivor? CatchedCow { get; private set; }

    /// <summary>Whether the next throw is free. The first throws ever are, on the day of the first one.</summary>
    private bool IsFree => isFirstTime && refreshAmount > ThrowsADay - FreeThrows;

    /// <summary>How many taps it takes to pull in a cow with this prize.</summary>
    internal static int TapsFor(int score, float ratio) => (int)MathF.Floor(ratio * score switch
    {
        <= 9 => 2 * score,
        <= 15 => 31,
        <= 19 => 33,
        <= 29 => 35,
        _ => score,
    });

    public override void Attached() => Instance = this;

    public override void Start()
    {
        var today = lastRefreshTime = WQTime.getLocalTime().Date;
        refreshAmount = OnceADay.IsFromToday(LastDay) ? Prefs.GetInt(ThrowsLeft, ThrowsADay) : ThrowsADay;
        var firstDay = Prefs.GetString(WasHere, "0");
        isFirstTime = firstDay == "0" || firstDay == Day(today);
        UpdateMessage();
        SwitchState(CatchCowState.READY);
    }

    public override void OnDestroy() => Instance = null;

    public override void Update()
    {
        if (state != CatchCowState.CATCHED)
            return;
        // Many press as soon as the lasso flies, before there is a button to hold.
        if (!Pointer.IsDown)
            nextPull = Clock.Time + HoldsAfter;
        else if (Clock.Time >= nextPull)
            Pull();
        timeLabel.Text = ZaziZazu.Text("CowSeconds", Math.Max(0.0, pullEnds - Clock.Time).ToString("0.0", CultureInfo.InvariantCulture));
        tapsLabel.Text = ZaziZazu.Text("CowTaps", (int)MathF.Ceiling(catchedProgress.Value * taps));
    }

    [Callable]
    public void OnCatchClick()
    {
        if (refreshAmount <= 0)
            ToasterHelper.ShowInfoToaster(ZaziZazu.Text("CowEnough", ThrowsADay));
        else if (state == CatchCowState.READY && (IsFree || InventoryHelper.Pay(InventoryHelper.HardCurrency, Price, nameof(CatchCow), nameof(CatchCow))))
        {
            isFreeThrow = IsFree;
            refreshAmount--;
            if (isFirstTime)
                Prefs.SetString(WasHere, Day(lastRefreshTime));
            Prefs.SetString(LastDay, Day(lastRefreshTime));
            Prefs.SetInt(ThrowsLeft, refreshAmount);
            Prefs.Save();
            SwitchState(CatchCowState.CATCH);
        }
    }

    [Callable]
    public void OnCatchedClick()
    {
        if (state == CatchCowState.CATCHED)
            Pull();
    }

    public void SwitchState(CatchCowState state)
    {
        this.state = state;
        step?.Stop();
        Show(state);
        if (state == CatchCowState.READY)
        {
            RemoveCows();
            cows?.Stop();
            cows = StartRoutine(CreateAnimals());
        }
        else
            step = StartRoutine(state switch
            {
                CatchCowState.CATCH => CatchTheCow(),
                CatchCowState.CATCHED => Catched(),
                CatchCowState.UNCATCHED => UnCatched(),
                CatchCowState.FAILED => Failed(),
                _ => Success(),
            });
    }

    public void UpdateMessage()
    {
        numLabel.Text = $"{refreshAmount}/{ThrowsADay}";
        numBar.Value = (float)refreshAmount / ThrowsADay;
        for (var i = 0; i < lifeObjs.Length; i++)
            lifeObjs[i].Active = i < refreshAmount - (ThrowsADay - FreeThrows);
        freeLabel.Active = firstThrows.Active = IsFree;
        costLabel.Active = laterThrows.Active = !IsFree;
    }

    /// <summary>The cow in the ring, or null. Of two cows, the one that came first.</summary>
    public CowBehaivor? GetCatchedCow() =>
        animalsParent.GetAllInChildren<CowBehaivor>().Find(static cow => cow.Owner.LocalPosition.X is > -RingRoom and < RingRoom);

    private void Pull()
    {
        nextPull += HoldSeconds;
        catchedProgress.Value -= 1f / taps;
        CatchedCow.Alive()?.Shake();
        if (catchedProgress.Value <= 0f)
            SwitchState(CatchCowState.SUCCESS);
    }

    private static string Day(DateTime day) => day.ToString("s", CultureInfo.InvariantCulture);

    private void Show(CatchCowState state)
    {
        readyObj.Active = state is CatchCowState.READY or CatchCowState.SUCCESS;
        catchObj.Active = state is CatchCowState.CATCH or CatchCowState.UNCATCHED;
        catchedObj.Active = state == CatchCowState.CATCHED;
        // When the rope tears, the farmer still holds its end.
        catchedRole.Active = state is CatchCowState.CATCHED or CatchCowState.FAILED;
        failedObj.Active = state == CatchCowState.FAILED;
        successObj.Active = state == CatchCowState.SUCCESS;
    }

    private void RemoveCows()
    {
        foreach (var cow in animalsParent.GetAllInChildren<CowBehaivor>())
            Destroy(cow.Owner);
    }

    /// <summary>Lets one cow after another walk past. At most one weak cow comes between two throws.</summary>
    private IEnumerator CreateAnimals()
    {
        var mayBeWeak = true;
        yield return Wait.Seconds(0.5f);
        while (state == CatchCowState.READY)
        {
            var cow = Instantiate(cowPrefab, animalsParent);
            cow.Name = $"Cow:id={index++}";
            cow.LocalPosition = new Vector3(800f, -70f, 0f);
            mayBeWeak &= cow.Get<CowBehaivor>()!.Setup(mayBeWeak, IsFree) > CowBehaivor.Weak;
            yield return Wait.Seconds(waitTime);
        }
    }

    private IEnumerator CatchTheCow()
    {
        UpdateMessage();
        WQEngineNotifications.RaiseSound("sndLasso");
        yield return Wait.Seconds(ThrowSeconds);
        CatchedCow = GetCatchedCow();
        SwitchState(CatchedCow == null ? CatchCowState.UNCATCHED : CatchCowState.CATCHED);
    }

    private IEnumerator Catched()
    {
        taps = TapsFor(CatchedCow!.Score, GameCenter.Instance.Alive()?.CatchCowRatio ?? 1f);
        catchedProgress.Value = 1f;
        // Beginners have more time.
        var seconds = isFreeThrow ? FirstPullSeconds : PullSeconds;
        pullEnds = Clock.Time + seconds;
        nextPull = Clock.Time + HoldsAfter;
        CatchedCow.Catched();
        WQEngineNotifications.RaiseSound("sndPull");
        yield return Wait.Seconds(seconds - 1f);
        WQEngineNotifications.RaiseSound("sndLastSecond");
        yield return Wait.Seconds(1f);
        SwitchState(CatchCowState.FAILED);
    }

    private IEnumerator UnCatched()
    {
        WQEngineNotifications.RaiseSound("sndCow");
        ToasterHelper.ShowInfoToaster(ZaziZazu.Text("CowMissed"));
        foreach (var cow in animalsParent.GetAllInChildren<CowBehaivor>())
            cow.Bolt();
        yield return Wait.Seconds(1f);
        SwitchState(CatchCowState.READY);
    }

    private IEnumerator Failed()
    {
        CatchedCow.Alive()?.Failed();
        WQEngineNotifications.RaiseSound("sndCow");
        yield return Wait.Seconds(CowBehaivor.TearSeconds);
        catchedRole.Active = false;
        readyObj.Active = true;
        yield return Wait.Seconds(2f);
        SwitchState(CatchCowState.READY);
    }

    private IEnumerator Success()
    {
        WQEngineNotifications.RaiseDeed(DeedKind.CowCaught);
        WQEngineNotifications.RaiseSound("sndCowCaught");
        WalkPet.DooberReward(InventoryHelper.HardCurrency, CatchedCow!.Score, CatchedCow.Owner.Position, inMarketHud: true);
        RemoveCows();
        yield return Wait.Seconds(2f);
        SwitchState(CatchCowState.READY);
    }
}
