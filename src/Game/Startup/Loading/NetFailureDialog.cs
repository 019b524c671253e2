namespace Shopvane;

/// <summary>Says that the start got no answer from a server. Its button tries again.</summary>
public sealed class NetFailureDialog : Component
{
    public Action? OnOK { get; set; }

    [Callable]
    public void OnConfirm()
    {
        OnOK?.Invoke();
        DestroyNow(Owner);
    }

    [Callable]
    public static void OnSetNet() => GameCenter.ShowWifiSettingPage();
}
