namespace Shopvane;

/// <summary>
/// How somebody new comes to the farm: a truck drives up, the farm hand jumps off and runs to the house. Pets come running by themselves.
/// Whoever waits for the end hears it by <see cref="PlayAnimationAction"/>.
/// </summary>
public partial class IntroduceFarmHand : Component
{
    public enum HeroSource
    {
        /// <summary>One of the player's own.</summary>
        FTUE,

        /// <summary>A knight on loan, who goes to the hay.</summary>
        SOCIAL,
    }

    private const string TRUCK_IDLE = "TruckIdleLoop", TRUCK_START = "TruckStart", TRUCK_STOP = "TruckStop", TRUCK_DESTROYED = "truckDestroyed";
    private const string ComesIn = "farmhand_truck_01_in", GoesOut = "farmhand_truck_01_out";

    /// <summary>She brings the builders along, and the truck waits for them.</summary>
    private const string WithBuilders = "Orla_Fennimore_01";

    /// <summary>The seat, and where one lands who jumps off.</summary>
    public SceneObject _attachPoint, _attachNextPoint;

    /// <summary>What the truck does where it is; its ways are this object's own clips.</summary>
    public Animation _truckChassis;

    public SceneObject? trucktobo_da, trucktobo_er;

    private int startitr, enditr = -1;
    private Quaternion saverotation = Quaternion.Identity;
    private string _farmhandId = "";
    private SceneObject? _characterObject;
    private HeroSource _source;
    private ProtoHero? _protoHeroData;
    private bool _isRunning;
    private Routine? running;

    public static IntroduceFarmHand? Instance { get; private set; }

    private Animation Truck => Get<Animation>()!;

    private bool IsWithBuilders => _farmhandId == WithBuilders;

    public override void Attached() => Instance = this;

    /// <param name="farmhandName">A hero's id.</param>
    /// <param name="startitr">The step to begin with, after an earlier part ended there.</param>
    /// <param name="enditr">The step to end after; -1 for all.</param>
    /// <returns>False when no truck can come.</returns>
    public static bool StartIntroduceFarmHand(string farmhandName, HeroSource source, int startitr = 0, int enditr = -1)
    {
        if (Instance.Alive() is not { } truck)
            return false;
        truck.Owner.Active = true;
        (truck.startitr, truck.enditr) = (startitr, enditr);
        truck.StartIntroduceFarmHandTask(farmhandName, source);
        return true;
    }

    public static bool IsRunning() => Instance.Alive() is { _isRunning: true };

    /// <summary>Hands over who has just come; only once.</summary>
    public static SceneObject? GetCharacterObjectForGame(string farmHandId)
    {
        if (Instance.Alive() is not { _isRunning: false } truck || truck._farmhandId != farmHandId)
            return null;
        var character = truck._characterObject;
        truck._characterObject = null;
        return character;
    }

    /// <summary>For lessons that need somebody somewhere.</summary>
    public static SceneObject? GetCharacterObjectForFTUE(string farmHandId)
    {
        if (Instance.Alive() is not { _isRunning: false } truck)
            return null;
        if (truck._farmhandId != farmHandId || truck._characterObject == null)
            truck.CreateCharacter(farmHandId);
        return truck._characterObject;
    }

    /// <summary>After the builders got off.</summary>
    [Callable]
    public void TruckMoveOut() => Leave();

    [Callable]
    public void TruckInVisible()
    {
        Owner.Active = false;
        _characterObject.Show(false);
        WQEngineNotifications.RaiseTruckEvent(TRUCK_DESTROYED);
        MoveTruckIns.GetInstance().Alive()?.VisibleTruckIn();
    }

    private void StartIntroduceFarmHandTask(string farmhandName, HeroSource source)
    {
        // Who is still on the way is simply there: the truck comes for the next one.
        running?.Stop();
        if (_isRunning)
        {
            _isRunning = false;
            Release();
            TellAtHome(_farmhandId);
        }
        _source = source;
        if (!CreateCharacter(farmhandName))
        {
            AbortAndSpawn();
            return;
        }
        running = StartRoutine(_protoHeroData!.IsPet ? IntroduceFarmPetTask() : IntroduceFarmHandTask());
    }

    private bool CreateCharacter(string id)
    {
        Release();
        _farmhandId = id;
        _protoHeroData = HeroManager.Instance?.GetProtoHero(id);
        if (_protoHeroData?.visual is not { Length: > 0 } path || WQAssetManager.Load<SceneObject>(path) is not { } template)
            return false;
        _characterObject = Instantiate(template, Owner);
        return true;
    }

    private void Release()
    {
        if (_characterObject != null)
            Destroy(_characterObject);
        _characterObject = null;
    }

    /// <summary>Nobody waits in vain: the newcomer is simply there.</summary>
    private void AbortAndSpawn()
    {
        _isRunning = false;
        TellAtHome(_farmhandId, isSpawned: _source == HeroSource.FTUE);
        Truck.Play(GoesOut);
        WQEngineNotifications.RaiseTruckEvent(TRUCK_DESTROYED);
    }

    /// <summary>On a visit the player's farm isn't there, and nothing counts: then who has arrived is told of once he is home.</summary>
    /// <param name="isSpawned">The newcomer is put there, too.</param>
    private static void TellAtHome(string farmhand, bool isSpawned = false)
    {
        if (HeroManager.Instance is { } heroes)
            Routines.Run(heroes.Owner, Tell());

        IEnumerator Tell()
        {
            while (WQGameManager.VisitMode || WQGameManager.VisitModeLoading)
                yield return null;
            if (isSpawned)
                heroes.SpawnAndIntroduceLocalHero(farmhand);
            WQGameNotifications.RaiseAnimationComplete(farmhand);
        }
    }

    private void Leave()
    {
        Truck.Play(GoesOut);
        Tell(TRUCK_START);
        Tell(TRUCK_IDLE);
        _truckChassis.Play("start_01");
        _truckChassis.CrossFadeQueued("drive_01");
        if (IsWithBuilders)
            StartRoutine(WaitAndGo());

        IEnumerator WaitAndGo()
        {
            yield return WaitForAnimation(Truck);
            TruckIsGone();
        }
    }

    private void TruckIsGone()
    {
        WQEngineNotifications.RaiseTruckEvent(TRUCK_DESTROYED);
        Owner.Active = false;
    }

    /// <summary>Nobody hears the truck from the market.</summary>
    private static void Tell(string truckEvent)
    {
        if (MarketHud.Instance?.InSupermarket != true && !WQGameManager.VisitMode)
            WQEngineNotifications.RaiseTruckEvent(truckEvent);
    }

    private static IEnumerator WaitForAnimation(Animation? player)
    {
        yield return null;
        while (player != null && player.IsPlaying())
            yield return null;
    }
}
