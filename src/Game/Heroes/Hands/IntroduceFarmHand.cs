namespace Shopvane;

/// <summary>
/// Brings somebody new to the farm: a truck drives up, the farm hand jumps off and runs to the house. Pets come running
/// by themselves. At the end, <see cref="WQGameNotifications.AnimationComplete"/> is raised with the hero's id.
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

    /// <summary>The hero who brings the builders along. The truck waits for them.</summary>
    private const string WithBuilders = "Orla_Fennimore_01";

    /// <summary>The seat on the truck, and where somebody lands who jumps off.</summary>
    public SceneObject _attachPoint, _attachNextPoint;

    /// <summary>Plays the clips of the truck itself, such as "stop_01". The clips that drive it in and out belong to this object.</summary>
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

    /// <summary>Hands over the figure that has just arrived, only once.</summary>
    public static SceneObject? GetCharacterObjectForGame(string farmHandId)
    {
        if (Instance.Alive() is not { _isRunning: false } truck || truck._farmhandId != farmHandId)
            return null;
        var character = truck._characterObject;
        truck._characterObject = null;
        return character;
    }

    /// <summary>The figure of a hero, for lessons that need one somewhere.</summary>
    public static SceneObject? GetCharacterObjectForFTUE(string farmHandId)
    {
        if (Instance.Alive() is not { _isRunning: false } truck)
            return null;
        if (truck._farmhandId != farmHandId || truck._characterObject == null)
            truck.CreateCharacter(farmHandId);
        return truck._characterObject;
    }

    /// <summary>Lets the truck drive off, once the builders have got out.</summary>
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
        // A newcomer who is still on the way simply appears at home: the truck is needed for the next one. Pets join the farm only at the end of their way.
        running?.Stop();
        if (_isRunning)
        {
            _isRunning = false;
            Release();
            TellAtHome(_farmhandId, isSpawned: _protoHeroData is { IsPet: true });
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

    /// <summary>When the truck can't bring the newcomer, they are simply there, so that nobody waits in vain.</summary>
    private void AbortAndSpawn()
    {
        _isRunning = false;
        TellAtHome(_farmhandId, isSpawned: _source == HeroSource.FTUE);
        Truck.Play(GoesOut);
        WQEngineNotifications.RaiseTruckEvent(TRUCK_DESTROYED);
    }

    /// <summary>
    /// Tells of a newcomer's arrival. During a visit the player's own farm isn't there, and nothing counts, so this waits until the player is home.
    /// </summary>
    /// <param name="isSpawned">Whether the newcomer has yet to be put on the farm.</param>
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

    /// <summary>Raises an event of the truck, unless the player is too far away to hear it.</summary>
    private static void Tell(string truckEvent)
    {
        if (!OnTheFarm.IsFar && !WQGameManager.VisitMode)
            WQEngineNotifications.RaiseTruckEvent(truckEvent);
    }

    private static IEnumerator WaitForAnimation(Animation? player)
    {
        yield return null;
        while (player != null && player.IsPlaying())
            yield return null;
    }
}
