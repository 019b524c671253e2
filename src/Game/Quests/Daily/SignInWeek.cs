namespace Shopvane;

/// <summary>The calendar of daily gifts in one line, on the page of what is to do today.</summary>
public class SignInWeek : Component
{
    private const float Seconds = 0.5f;

    public SignInDay[] days = [];
    public Button collect;
    public Label collectWords;

    public override void OnEnable() => StartRoutine(Watch());

    [Callable]
    public void OnCollect() => SignInEveryDay.SignAtOnce(collect.Owner);

    private IEnumerator Watch()
    {
        while (true)
        {
            var (taken, today) = SignInRecord.Week(WQTime.getServerTime(), days.Length);
            for (var i = 0; i < days.Length; i++)
            {
                var (_, item, count) = SignInEveryDay.GiftsOf(i).FirstOrDefault();
                days[i].Show(item ?? "", count, i < taken, i == today);
                days[i].selected.Active = i == today;
            }
            collect.IsUsable = HUD.Instance is { IsGiftWaiting: true };
            collectWords.Text = GameText.Of(collect.IsUsable ? "sign_go" : "sign_done");
            yield return Wait.RealSeconds(Seconds);
        }
    }
}
