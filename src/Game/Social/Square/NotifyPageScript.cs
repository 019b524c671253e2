using Shopvane.Engine;

namespace Shopvane;

/// <summary>The inbox. What comes while it is open is read at once.</summary>
public sealed class NotifyPageScript : Component
{
    public Grid grid;
    public SceneObject lblEmpty;

    private static NotifyManager Inbox => NotifyManager.Instance;

    public override void OnEnable()
    {
        Inbox.addMsgCall += Refresh;
        Refresh();
    }

    public override void OnDisable() => Inbox.addMsgCall -= Refresh;

    /// <summary>It is answered.</summary>
    public void Remove(FmMessage message)
    {
        NotifyManager.Remove(message);
        Refresh();
    }

    /// <summary>The newest first. Prizes of contests lie at their lists.</summary>
    public void Refresh()
    {
        if (this == null)
            return;
        var messages = Inbox.GetAllMessages().Where(NotifyItemScript.CanShow).Reverse().ToList();
        lblEmpty.Active = messages.Count == 0;
        grid.Fill<NotifyItemScript, FmMessage>(messages, (row, message) => row.Setup(message, this));
    }

    private void Refresh(FmMessage news) => Refresh();
}
