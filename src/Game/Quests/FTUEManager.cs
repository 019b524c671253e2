namespace Shopvane;

/// <summary>The first-time tutorial. Its forced flow is not written yet, so it is never on rails and counts as done.</summary>
public class FTUEManager : Component
{
    public static bool IsOnRails() => false;

    public static void SetOnRails(bool onRails) => Log.Info($"The tutorial asked for rails: {onRails}");

    public static bool IsFTUEActive() => false;

    public static bool IsFTUEComplete() => true;

    public override void Update() => HUD.Instance.Alive()?.CheckTinyButton();
}
