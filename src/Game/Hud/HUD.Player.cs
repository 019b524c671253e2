using System.Globalization;

namespace Shopvane;

public partial class HUD
{
    public Label? NameLabel;
    public Sprite? IconSprite;

    public Sprite? sprite_vip;
    public SceneObject? vipPanel;
    public SceneObject? normalPanel;

    /// <summary>The server says that today's gift has not been taken.</summary>
    public bool IsGiftWaiting { get; private set; }

    /// <summary>Today's gift has been taken, and the way to it rests until tomorrow.</summary>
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

    /// <summary>The server's day against that of the last sign-in.</summary>
    private void signInData(HTTP.Request? request)
    {
        if (this == null || SocialNet.checkRequestForErrors(request, false))
            return;
        if (Json.ReadMap(request!.response!.Text) is not { } answer || answer.ContainsKey("error"))
            return;
        SignInEveryDay.LearnGifts(answer);
        var now = SavedValue.Read(answer, "time", "");
        if (DateTime.TryParse(now, CultureInfo.InvariantCulture, out var today) && SignInRecord.LastTime is { } last && (today - last).Days == 0)
            SignSuccess(true);
        else
            IsGiftWaiting = true;
    }

    private void SignSuccess(bool success)
    {
        if (success)
            (IsGiftWaiting, IsGiftTaken) = (false, true);
    }
}
