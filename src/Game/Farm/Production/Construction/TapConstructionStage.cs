namespace Shopvane;

/// <summary>All is done: a tap takes the scaffold away.</summary>
public class TapConstructionStage : ConstructionStage
{
    public string completedPickIconName = "tick";

    private WQGuitarPick? _guitarPick;

    public override string saveName => "tap";

    public override void OnDestroy() => RemoveBubble();

    public override void OnInteract()
    {
        if (!IsActive)
            return;
        RemoveBubble();
        CompleteStage();
    }

    protected override void OnActivated() => _guitarPick = SpawnBubble(completedPickIconName);

    private void RemoveBubble()
    {
        if (_guitarPick != null)
            _guitarPick.Remove();
    }
}
