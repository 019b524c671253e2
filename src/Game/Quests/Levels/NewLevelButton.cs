namespace Shopvane;

/// <summary>Shown under the player's level while there is a new one to celebrate. The player opens it at will, so it interrupts nothing.</summary>
public class NewLevelButton : Component
{
    public SceneObject button;
    public Label text;

    /// <summary>The first new level. The player doesn't know the button yet, so an arrow points at it.</summary>
    private const int First = 2;

    private int shown;

    [Callable]
    public static void OnClick() => PlayerManager.Celebrate();

    public override void Update()
    {
        var level = PlayerManager.ToCelebrate > 0 ? WQLevelManager.CurLevel : 0;
        if (level == shown)
            return;
        shown = level;
        button.Active = level > 0;
        if (level == First)
            BouncyArrow.AttachArrow(button, ArrowDirection.Up, 0f, 0f);
        else
            BouncyArrow.DetachArrow(button);
        text.Text = VLoc.T2("Dialogs", "Hud_NewLevel", "level", level) ?? "";
    }
}
