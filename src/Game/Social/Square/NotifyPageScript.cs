using Shopvane.Engine;

namespace Shopvane;

/// <summary>The page with the inbox. Messages that come while it is open count as read.</summary>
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

    /// <summary>Removes a message that was answered.</summary>
    public void Remove(FmMessage message)
    {
        NotifyManager.Remove(message);
        Refresh();
    }

    /// <summary>Shows the messages, the newest first. Prizes of contests wait in the rankings instead.</summary>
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
