namespace Shopvane;

public class SystemMessageCell : Component
{
    private MailData mailData;

    public Label lblMsgTime, lblMsgDesc, lblAwardNum;

    public void SetUp(MailData data)
    {
        mailData = data;
        lblMsgTime.Text = data.time;
        lblMsgDesc.Text = data.msg;
        lblAwardNum.Text = LocaleFormatter.formatNumber(data.count);
    }

    /// <summary>The coins leap out here, though the letter is gone by then.</summary>
    [Callable]
    public void OnEarn() => MarketRewardsManager.ShowRewards("coin", MailSystemServerManager.Instance!.MailOne(mailData), lblAwardNum.Owner);
}
