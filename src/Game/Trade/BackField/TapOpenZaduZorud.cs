namespace Shopvane;

/// <summary>The truck to the back field: parked while it can be loaded or unloaded, and behind the hill as long as the parcels are on their way.</summary>
public class TapOpenZaduZorud : WQTouchBehavior
{
    private enum DriveState
    {
        Away,
        Arrived,
        DriveIn,
        DriveOut,
    }

    private const string In = "back_forty_truck_01_in", Out = "back_forty_truck_01_out", ReadyIcon = "parcel-medium", WaitIcon = "23f0", LetterIcon = "1f48c";
    private const float BubbleHeight = 12f;

    public SceneObject packages;
    public Animation truckChassis;

    private DriveState driveState;
    private WQGuitarPick? pick;
    private string shown = "";

    public override void Start() => ZaduZorudManager.Changed += Follow;

    public override void OnDestroy() => ZaduZorudManager.Changed -= Follow;

    public override bool OnTap()
    {
        if (WQGameManager.VisitMode)
            return false;
        ZaduZorudManager.Instance?.ShowDialog();
        return true;
    }

    /// <summary>Starts the next drive, one after another. Changes during a drive are seen to at its end.</summary>
    private void Follow()
    {
        if (WQGameManager.VisitMode || ZaduZorudManager.Instance?.State is not { } state)
            return;
        ShowPick(state);
        switch (driveState)
        {
            case DriveState.Arrived when state.packagesWaiting:
                packages.Active = true;
                Drive(Out, "start_01", DriveState.DriveOut, DriveState.Away);
                break;
            // Parcels have come back while the truck was parked, so it goes and fetches them.
            case DriveState.Arrived when state.incoming.Count > 0 && !packages.Active:
                Drive(Out, "start_01", DriveState.DriveOut, DriveState.Away);
                break;
            case DriveState.Arrived:
                packages.Active = state.incoming.Count > 0;
                break;
            case DriveState.Away when !state.packagesWaiting:
                packages.Active = state.incoming.Count > 0;
                Drive(In, "drive_01", DriveState.DriveIn, DriveState.Arrived);
                break;
        }
    }

    /// <summary>The routine belongs to the game, so that the drive goes on while the player is away on a visit.</summary>
    private void Drive(string clip, string wheels, DriveState during, DriveState after)
    {
        var way = Get<Animation>()!;
        driveState = during;
        truckChassis.CrossFade(wheels);
        way.Play(clip);
        Routines.Run(WQGameManager.Instance!.Owner, Arrive());

        IEnumerator Arrive()
        {
            yield return Wait.Seconds(way[clip]!.Length);
            if (this == null)
                yield break;
            driveState = after;
            truckChassis.CrossFade("stop_01");
            Follow();
        }
    }

    private void ShowPick(ZaduZorudState state)
    {
        var wanted = state.incoming.Count > 0 ? ReadyIcon
            : ZaduZorudManager.IsIntroDue ? LetterIcon
            : WQTime.SecondsUntil(state.nextSendTime) > 0f ? WaitIcon : "";
        if (wanted == shown && (wanted.Length == 0 || pick != null))
            return;
        shown = wanted;
        if (pick != null)
            pick.Remove();
        pick = wanted switch
        {
            ReadyIcon or LetterIcon => WQGuitarPickManager.Instance?.SpawnPick(Owner, BubbleHeight, wanted),
            WaitIcon => WQGuitarPickManager.Instance?.SpawnPick(
                SavedValue.Read(WQVRuntime.Current, "ZaduZorudCooldown", 14400), state.nextSendTime,
                Owner, BubbleHeight, WaitIcon, isConstruction: false, null),
            _ => null,
        };
        if (pick != null)
            pick.ClickHandler += static () => ZaduZorudManager.Instance?.ShowDialog();
    }
}
