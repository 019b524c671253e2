using System.Globalization;

namespace Shopvane;

public partial class HUD
{
    public Label? NameLabel;
    public Sprite? IconSprite;

    public Sprite? sprite_vip;
    public SceneObject? vipPanel;
    public SceneObject? normalPanel;

    /// <summary>Whether the server says that today's gift hasn't been taken.</summary>
    public bool IsGiftWaiting { get; private set; }

    /// <summary>Whether today's gift has been taken. The way to it then rests until tomorrow.</summary>
    public bool IsGiftTaken { get; private set; }

    [Callable]
    public static void OnChangeInfo() => WQUIManager.Instance?.OpenCustomDialog<RoleInfoEditor>();

    [Callable]
    public static void signIn()
    {
        WQUIManager.Instance?.OpenCustomDialog<SignInEveryDay>();
        ForcedQuestFlowState.ActionSatisfied();
    }

    private void UpdateIcon()
    {
        NameLabel.Write(GameRegister.getPlayerName());
        IconManager.ShowOwnHead(IconSprite);
        var vip = IAPManager_New.CurVipLevel;
        sprite_vip.SetSprite("vip-" + vip, keepOldScale: true);
        Show(vipPanel, vip > 0);
        Show(normalPanel, vip < 1);
    }

    private void AskForGift()
    {
        IsGiftTaken = false;
        SocialNet.send(signInData, "logic=Sign");
    }

    /// <summary>Compares the server's day with that of the last sign-in.</summary>
    private void signInData(HTTP.Request? request)
    {
        if (this == null || SocialNet.checkRequestForErrors(request, isTip: false))
            return;
        if (Json.ReadMap(request!.response!.Text) is not { } answer || answer.ContainsKey("error"))
            return;
        SignInEveryDay.LearnGifts(answer);
        var now = SavedValue.Read(answer, "time", "");
        if (DateTime.TryParse(now, CultureInfo.InvariantCulture, out var today) && SignInRecord.DaysSince(today) == 0)
            SignSuccess(true);
        else
            IsGiftWaiting = true;
    }

    /// <summary>A calendar that was open over midnight takes the gift of the day before. Today's then still waits.</summary>
    private void SignSuccess(bool success)
    {
        if (!success)
            return;
        IsGiftTaken = SignInRecord.DaysSince(WQTime.getServerTime()) == 0;
        IsGiftWaiting = !IsGiftTaken;
    }
}
