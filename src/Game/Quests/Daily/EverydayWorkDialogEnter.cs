namespace Shopvane;

/// <summary>The farm's button for the daily work.</summary>
public class EverydayWorkDialogEnter : Component
{
    [Callable]
    public static void OnEverydayWork() => EverydayWorkManager.ShowDialog();
}
