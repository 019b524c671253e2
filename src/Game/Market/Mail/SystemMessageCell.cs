using System.Globalization;

namespace Shopvane;

public class SystemMessageCell : Component
{
    private MailData mailData;

    public Label lblMsgTime, lblMsgDesc, lblAwardNum;

    public void SetUp(MailData data)
    {
        mailData = data;
        lblMsgTime.Text = DateTime.TryParse(data.time, CultureInfo.InvariantCulture, out var time)
            ? $"{LocaleFormatter.formatDate(time)}, {LocaleFormatter.formatTime(time, hasSeconds: false)}"
            : "";
        lblMsgDesc.Text = data.msg;
        lblAwardNum.Text = LocaleFormatter.formatNumber(data.count);
    }

    /// <summary>Collects the coins. They fly up from here, though the letter is gone by then.</summary>
    [Callable]
    public void OnEarn() => MarketRewardsManager.ShowRewards("coin", MailSystemServerManager.Instance!.MailOne(mailData), lblAwardNum.Owner);
}
