namespace Shopvane;

/// <summary>All is done: a tap takes the scaffold away.</summary>
public class TapConstructionStage : ConstructionStage
{
    public string completedPickIconName = "tick";

    private WQGuitarPick? _guitarPick;

    public override string saveName => "tap";

    /// <summary>Whether its bubble calls for the player.</summary>
    protected virtual bool IsWaiting => IsActive && Unlocked;

    public override void OnDestroy() => RemoveBubble();

    public override void Update()
    {
        if (!IsWaiting)
            RemoveBubble();
        else if (_guitarPick == null)
            _guitarPick = SpawnBubble(completedPickIconName);
    }

    public override void OnInteract()
    {
        if (!IsActive)
            return;
        RemoveBubble();
        CompleteStage();
    }

    protected override void OnActivated()
    {
    }

    private void RemoveBubble()
    {
        if (_guitarPick != null)
            _guitarPick.Remove();
    }
}
