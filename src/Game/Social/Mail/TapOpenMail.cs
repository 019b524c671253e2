namespace Shopvane;

/// <summary>The mailbox in front of the farmhouse.</summary>
public class TapOpenMail : WQTouchBehavior
{
    public override bool OnTap()
    {
        OpenDialog();
        return true;
    }

    public static void OpenDialog() => WQUIManager.Instance?.OpenCustomDialog<MailReceive>();
}
