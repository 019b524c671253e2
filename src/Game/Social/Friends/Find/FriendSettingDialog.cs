namespace Shopvane;

/// <summary>The dialog for finding friends. All its pages ask the server through it, one request at a time.</summary>
public class FriendSettingDialog : Component
{
    private const float Patience = 6f;

    /// <summary>In the order of <see cref="FriendTabName"/>.</summary>
    public Checkbox[] tabs = [];

    public SceneObject[] pages = [];
    public SceneObject spinnerSun;

    private int request;

    public static FriendSettingDialog? Instance { get; private set; }

    /// <summary>Whether an answer is on its way. The player can't change the page until it has come.</summary>
    public bool isFresh { get; private set; }

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        for (var i = 0; i < tabs.Length; i++)
            tabs[i].OnChanged = pages[i].Show;
        // Codes and shaking are only offered where the player can share something.
        if (GameCenter.Instance is not { isShowWXShare: true })
            for (var tab = FriendTabName.QrCodeTab; tab <= FriendTabName.ShakeTab; tab++)
                tabs[(int)tab].Owner.Active = false;
    }

    public void SetDefaultTab(FriendTabName tab) => tabs[Enum.IsDefined(tab) ? (int)tab : 0].IsOn = true;

    /// <summary>Begins to wait for an answer. Call the returned function when it has come: false means that it is too late.</summary>
    /// <returns>Null while another answer is awaited.</returns>
    public Func<bool>? Begin()
    {
        if (isFresh)
            return null;
        Wait(true);
        var turn = ++request;
        StartRoutine(GiveUp(turn));
        return () =>
        {
            if (this == null || turn != request || !isFresh)
                return false;
            Wait(false);
            return true;
        };
    }

    /// <summary>Sends a form. The player is told what goes wrong, and an answer that comes too late is ignored.</summary>
    public void Ask<T>(Func<string, T?> read, Action<T> done, string form, params object[] args) where T : class
    {
        if (Begin() is not { } isAwaited)
            return;
        SocialNet.Ask(this, read, answer =>
        {
            if (isAwaited())
                done(answer);
        }, problem =>
        {
            if (isAwaited())
                Haoyou.Tell(problem);
        }, form, args);
    }

    private IEnumerator GiveUp(int turn)
    {
        yield return Engine.Wait.RealSeconds(Patience);
        if (turn != request || !isFresh)
            yield break;
        Wait(false);
        Haoyou.Tell(GameText.Of("net_timeout"));
    }

    private void Wait(bool isWaiting)
    {
        isFresh = spinnerSun.Active = isWaiting;
        foreach (var tab in tabs)
            tab.Enabled = !isWaiting;
    }
}
