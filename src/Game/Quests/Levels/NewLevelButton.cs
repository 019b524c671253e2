namespace Shopvane;

/// <summary>Shown under the player's level while there is a new one to celebrate. The player opens it at will, so it interrupts nothing.</summary>
public class NewLevelButton : Component
{
    public SceneObject button;
    public Label text;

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
        text.Text = VLoc.T2("Dialogs", "Hud_NewLevel", "level", level) ?? "";
    }
}
