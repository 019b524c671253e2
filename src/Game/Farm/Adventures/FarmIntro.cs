namespace Shopvane;

/// <summary>The window that presents a place to explore that has come with new land.</summary>
public class FarmIntro : Component
{
    private const float Near = 680f;

    private static readonly Vector3 belowMiddle = new(0f, 0f, -40f);

    public CloseUp closeUp;
    public Label NameLabel, DescriptionLabel;

    private RuinBehavior ruin;

    /// <summary>The window manager in whose queue a presentation waits.</summary>
    private static WQUIManager? queue;

    /// <summary>Presents the place as soon as no other window is open. Of several new places only one is presented; the others have bubbles.</summary>
    public static void Present(RuinBehavior place)
    {
        if (Lessons.IsFTUEActive() || WQUIManager.Instance is not { } windows || windows == queue)
            return;
        queue = windows;
        windows.OpenCustomDialogInQueue<FarmIntro>(dialog =>
        {
            queue = null;
            dialog.Get<FarmIntro>()!.Setup(place);
        });
    }

    [Callable]
    public void OnGo()
    {
        WQUIManager.CloseDialog(Owner);
        (ruin.Alive()?.FastFinish).Alive()?.ShowSetupDialog();
    }

    private void Setup(RuinBehavior place)
    {
        ruin = place;
        NameLabel.Text = place.ProtoData?.GetItemTitle() ?? "";
        DescriptionLabel.Text = place.ProtoData?.GetItemDescription() ?? "";
        closeUp.LookAt(place.Owner.Position + belowMiddle, Near);
        GameSounds.PlayStinger("sndPOIstart");
    }
}
