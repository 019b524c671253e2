namespace Shopvane;

/// <summary>The window of the market's letters, with coins in each.</summary>
public class SystemMessage : Component
{
    /// <summary>Holds the letters; its first child is their template.</summary>
    public Grid Grid;

    public SceneObject btnAll, emptyTip;

    private static MailSystemServerManager Mails => MailSystemServerManager.Instance!;

    public override void OnEnable()
    {
        MailSystemServerManager.MailsChanged += CreateMails;
        CreateMails();
    }

    public override void OnDisable() => MailSystemServerManager.MailsChanged -= CreateMails;

    [Callable]
    public void OnAllEarn() => MarketRewardsManager.ShowRewards("coin", Mails.MailAll(), btnAll);

    private void CreateMails()
    {
        btnAll.Active = Mails.lstMailDatas.Count > 0;
        emptyTip.Active = !btnAll.Active;
        Grid.Fill<SystemMessageCell, MailData>(Mails.lstMailDatas, static (row, mail) => row.SetUp(mail));
    }
}
