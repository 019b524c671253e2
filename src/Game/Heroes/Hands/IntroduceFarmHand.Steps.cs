/*
 * Plays the arrival as numbered steps: Perform gives the routine of a step, and StepAfter picks
 * the next by who is coming. Truck, figure and hero data are fields shared with the other half of
 * the class, which creates the figure before either task starts. A lesson can split the ride into
 * parts, with the figure's rotation carried over between them. Pets skip the truck and have a task
 * of their own.
 */
namespace Shopvane;

/// <summary>What the newcomer does on the way to the house, one step after the other.</summary>
public partial class IntroduceFarmHand
{
    private const float RunSeconds = 1.25f, LastStepsSeconds = 0.5f, PetWay = 450f, JumpHeight = 34f;

    /// <summary>Where the newcomer will stand: on the hay for a knight on loan, or else in the next free place at the house.</summary>
    private SceneObject? Place
    {
        get
        {
            // Null when there is no such bale, house or free place; RunTo then ends at once and
            // the later steps still follow.
            if (_source == HeroSource.SOCIAL)
                return HeroHouse.HayBales.ElementAtOrDefault(HeroHouse.GetHayBaleLocationIndex(-1))?.FarmHand_Position;
            if (HeroManager.Instance?.GetHouse(_protoHeroData?.heroHouse).Alive() is not { } house)
                return null;
            // The reserved position counts from 1, so 1 means index 0; zero or less means none is
            // reserved.
            var index = _protoHeroData!.reservedHeroHousePosition is > 0 and var own ? own - 1 : house.GetEmptyLocationIndex();
            return house.FarmHand_Positions.ElementAtOrDefault(index);
        }
    }

    private Animation? Player => _characterObject.Alive()?.Get<Animation>();

    /// <summary>Plays the steps from startitr to enditr. Their numbers are fixed, as lessons name them.</summary>
    private IEnumerator IntroduceFarmHandTask()
    {
        // A later part begins with the figure at the landing point, turned as the earlier part
        // left it.
        if (startitr != 0)
        {
            Act("idle_truck_ride_01", ClipWrap.Loop);
            (_characterObject!.Position, _characterObject.Rotation) = (_attachNextPoint.Position, saverotation);
        }
        for (var step = startitr; step >= 0; step = StepAfter(step))
        {
            // The figure can vanish between steps. The arrival is still told then, so that nobody
            // waits for it forever.
            if (_characterObject == null)
            {
                AbortAndSpawn();
                yield break;
            }
            yield return Perform(step);
            // Only after these steps can a part end; with any other enditr, such as -1, the steps
            // run through to the last.
            if (step == enditr && step is 0 or 1 or 1001 or 2 or 5)
            {
                saverotation = _characterObject.Alive()?.Rotation ?? saverotation;
                yield break;
            }
        }
    }

    /// <summary>The number of the next step; -1 after the last.</summary>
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
        _characterObject!.SetParent(_attachPoint, keepWorldPose: false);
        Act("idle_truck_ride_01", ClipWrap.Loop);
        trucktobo_da.Show(IsWithBuilders);
        trucktobo_er.Show(IsWithBuilders);
        // Ends early by the length of "stop_01", so that braking overlaps the end of the drive: a
        // 6 s drive with a 1 s stop waits 5 s. With builders, the whole drive is waited for.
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
        // The truck drives off while the newcomer runs. With builders it stays until TruckMoveOut.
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
        // Cleared before the arrival is told, as GetCharacterObjectForGame hands over no figure
        // while this is true.
        _isRunning = false;
        TellAtHome(_farmhandId);
        if (_source == HeroSource.SOCIAL)
            Release();
        // The truck may still be driving out, and TruckIsGone deactivates its object.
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
        // With no free place the index is negative, and the pet runs to the first position.
        var target = house.FarmHand_Positions[Math.Max(0, house.GetEmptyLocationIndex())];
        var way = Vector3.Normalize(house.Owner.Position - target.Position);
        // The pet starts 450 from the house, on the side where its place is. With the house at 0
        // and the place at 50, it runs from 450 to 50.
        _characterObject!.Position = house.Owner.Position - way * PetWay;
        yield return RunTo(target, RunSeconds);
        _isRunning = false;
        TellAtHome(_farmhandId, isSpawned: true);
        Release();
    }

    private void Act(string clip, ClipWrap wrap)
    {
        // Animals only have clips for walking and standing.
        if (Player is not { } player || (player[clip] ?? player[clip == "run_01" ? "walk" : "stand"]) is not { } state)
            return;
        state.Wrap = wrap;
        player.CrossFade(state.Name);
    }

    private IEnumerator JumpOff(SceneObject character)
    {
        // Detached from the seat where it is, so that the truck no longer carries it along.
        character.SetParent(Owner, keepWorldPose: true);
        Act("jump_out_truck_01", ClipWrap.Once);
        // A figure without the jump clip gets 0 seconds, skips the loop and lands at once.
        var (start, end, seconds) = (character.Position, _attachNextPoint.Position, Player?["jump_out_truck_01"]?.Length ?? 0f);
        character.Face(end);
        for (var elapsed = 0f; elapsed < seconds && character != null; elapsed += Clock.Delta)
        {
            var part = elapsed / seconds;
            // The added height is a parabola: 0 at both ends, 25.5 at a quarter of the time and
            // the full 34 at half.
            character.Position = Vector3.Lerp(start, end, part) + new Vector3(0f, JumpHeight * 4f * part * (1f - part), 0f);
            yield return null;
        }
        // The loop stops before part reaches 1, so the landing point is set exactly.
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
        // Checked every frame, as the figure can be destroyed while the routine waits.
        for (var elapsed = 0f; elapsed < seconds && character != null; elapsed += Clock.Delta)
        {
            character.Position = Vector3.Lerp(start, end, elapsed / seconds);
            yield return null;
        }
        Act("idle_01", ClipWrap.Loop);
    }
}
