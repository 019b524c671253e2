namespace Shopvane;

/// <summary>A small window that tells how it went: the coin is planted, the raid went well, or it didn't. It closes by itself.</summary>
public class MoneyTreeTips : Component
{
    /// <summary>Shown for a planted coin, and for coins that were won.</summary>
    public SceneObject? Group1, Group2;

    public Label? Message1, Message2, Message3;

    /// <summary>Seconds until the window closes.</summary>
    public float CloseTime = 3f;

    public override void Start() => Invoke(nameof(Close), CloseTime);

    public void Setup(int group, string message)
    {
        Group1.Show(group == 1);
        Group2.Show(group == 2);
        Message1.Write(message);
        Message2.Write(message);
    }

    /// <summary>Shows the message for a player who was caught.</summary>
    public void Setup2(string message) => Message3.Write(message);

    [Callable]
    public void Close() => WQUIManager.CloseDialog(Owner);
}
