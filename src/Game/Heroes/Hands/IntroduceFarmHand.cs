namespace Shopvane;

/// <summary>
/// How somebody new comes to the farm: a truck drives up, the farm hand jumps off and runs to the house. Pets come running by themselves.
/// Whoever waits for the end hears it by <see cref="PlayAnimationAction"/>.
/// </summary>
public class IntroduceFarmHand : Component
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

    private const float RunSeconds = 1.25f, LastStepsSeconds = 0.5f, PetWay = 450f, JumpHeight = 34f;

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
            PlayAnimationAction.RaiseAnimationCompleteEvent(_farmhandId);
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
        if (_source == HeroSource.FTUE)
            HeroManager.Instance?.SpawnAndIntroduceLocalHero(_farmhandId);
        PlayAnimationAction.RaiseAnimationCompleteEvent(_farmhandId);
        Truck.Play(GoesOut);
        WQEngineNotifications.RaiseTruckEvent(TRUCK_DESTROYED);
    }

    /// <summary>The steps have fixed numbers: lessons name them.</summary>
    private IEnumerator IntroduceFarmHandTask()
    {
        if (startitr != 0)
        {
            Act("idle_truck_ride_01", ClipWrap.Loop);
            (_characterObject!.Position, _characterObject.Rotation) = (_attachNextPoint.Position, saverotation);
        }
        for (var step = startitr; step >= 0; step = StepAfter(step))
        {
            if (_characterObject == null)
            {
                AbortAndSpawn();
                yield break;
            }
            yield return Perform(step);
            if (step == enditr && step is 0 or 1 or 1001 or 2 or 5)
            {
                saverotation = _characterObject.Alive()?.Rotation ?? saverotation;
                yield break;
            }
        }
    }

    /// <summary>-1 after the last.</summary>
    private int StepAfter(int step) => step switch
    {
        0 => 1,
        1 or 1001 => 2,
        2 => IsWithBuilders ? 3001 : 3,
        3001 => 3,
        3 => 5,
        5 => _source == HeroSource.SOCIAL ? 8 : 10,
        8 => 10,
        _ => -1,
    };

    private IEnumerator? Perform(int step) => step switch
    {
        0 => DriveIn(),
        1 => Brake(),
        1001 => MoveFlap("open_01"),
        2 => JumpOff(_characterObject!),
        3001 => MoveFlap("close_01"),
        3 => RunToHouse(),
        5 => RunTo(Place, LastStepsSeconds),
        8 => HopOntoHay(),
        10 => Settle(),
        _ => null,
    };

    private IEnumerator DriveIn()
    {
        _isRunning = true;
        Truck.Play(ComesIn);
        _truckChassis.Play("drive_01");
        Tell(TRUCK_IDLE);
        _characterObject!.SetParent(_attachPoint, false);
        Act("idle_truck_ride_01", ClipWrap.Loop);
        trucktobo_da.Show(IsWithBuilders);
        trucktobo_er.Show(IsWithBuilders);
        yield return Wait.Seconds(Truck[ComesIn]!.Length - (IsWithBuilders ? 0f : _truckChassis["stop_01"]!.Length));
    }

    private IEnumerator Brake()
    {
        _truckChassis.Play("stop_01");
        Tell(TRUCK_STOP);
        return WaitForAnimation(Truck);
    }

    private IEnumerator MoveFlap(string clip)
    {
        _truckChassis.Play(clip);
        return WaitForAnimation(_truckChassis);
    }

    private IEnumerator RunToHouse()
    {
        if (!IsWithBuilders)
            Leave();
        return RunTo(GameActionUtils.FindObjectByName("FarmHouse_RunToPoint"), RunSeconds);
    }

    private IEnumerator HopOntoHay()
    {
        Act("haybale_hop_up_01", ClipWrap.Once);
        return WaitForAnimation(Player);
    }

    private IEnumerator Settle()
    {
        _isRunning = false;
        PlayAnimationAction.RaiseAnimationCompleteEvent(_farmhandId);
        if (_source == HeroSource.SOCIAL)
            Release();
        yield return WaitForAnimation(Truck);
        if (!IsWithBuilders)
            TruckIsGone();
    }

    private IEnumerator IntroduceFarmPetTask()
    {
        _isRunning = true;
        if (HeroManager.Instance is not { } heroes || heroes.GetHouse(_protoHeroData!.heroHouse).Alive() is not { FarmHand_Positions.Length: > 0 } house)
        {
            AbortAndSpawn();
            yield break;
        }
        house.ReserveLastSpotForHero(_farmhandId);
        heroes.UpdateHeroLocations();
        var target = house.FarmHand_Positions[Math.Max(0, house.GetEmptyLocationIndex())];
        var way = Vector3.Normalize(house.Owner.Position - target.Position);
        _characterObject!.Position = house.Owner.Position - way * PetWay;
        yield return RunTo(target, RunSeconds);
        _isRunning = false;
        heroes.SpawnAndIntroduceLocalHero(_farmhandId);
        PlayAnimationAction.RaiseAnimationCompleteEvent(_farmhandId);
        Release();
    }

    /// <summary>The hay for a knight, else the next free place at the house.</summary>
    private SceneObject? Place => _source == HeroSource.SOCIAL
        ? HeroHouse.HayBales.ElementAtOrDefault(HeroHouse.GetHayBaleLocationIndex(-1))?.FarmHand_Position
        : HeroManager.Instance?.GetHouse(_protoHeroData?.heroHouse).Alive() is { } house
            ? house.FarmHand_Positions.ElementAtOrDefault(_protoHeroData!.reservedHeroHousePosition is > 0 and var own ? own - 1 : house.GetEmptyLocationIndex()) : null;

    private Animation? Player => _characterObject.Alive()?.Get<Animation>();

    private void Act(string clip, ClipWrap wrap)
    {
        // Animals only walk and stand.
        if (Player is not { } player || (player[clip] ?? player[clip == "run_01" ? "walk" : "stand"]) is not { } state)
            return;
        state.Wrap = wrap;
        player.CrossFade(state.Name);
    }

    private IEnumerator JumpOff(SceneObject character)
    {
        character.SetParent(Owner, true);
        Act("jump_out_truck_01", ClipWrap.Once);
        var (start, end, seconds) = (character.Position, _attachNextPoint.Position, Player?["jump_out_truck_01"]?.Length ?? 0f);
        character.Face(end);
        for (var elapsed = 0f; elapsed < seconds && character != null; elapsed += Clock.Delta)
        {
            var part = elapsed / seconds;
            character.Position = Vector3.Lerp(start, end, part) + new Vector3(0f, JumpHeight * 4f * part * (1f - part), 0f);
            yield return null;
        }
        if (character != null)
            character.Position = end;
    }

    private IEnumerator RunTo(SceneObject? place, float seconds)
    {
        if (place == null || _characterObject.Alive() is not { } character)
            yield break;
        Act("run_01", ClipWrap.Loop);
        character.Face(place.Position);
        var (start, end) = (character.Position, place.Position);
        for (var elapsed = 0f; elapsed < seconds && character != null; elapsed += Clock.Delta)
        {
            character.Position = Vector3.Lerp(start, end, elapsed / seconds);
            yield return null;
        }
        Act("idle_01", ClipWrap.Loop);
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
