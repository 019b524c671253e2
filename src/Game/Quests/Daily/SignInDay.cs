using System.Numerics;

namespace Shopvane;

/// <summary>One of the seven days in the sign-in calendar.</summary>
public class SignInDay : Component
{
    public SceneObject selected;

    /// <summary>Shown once the day's gift was taken.</summary>
    public SceneObject got;

    public Sprite icon, plate;
    public Label amount;

    /// <summary>The picture that hides what the day brings; empty shows the gift itself.</summary>
    public string surprise = "";

    [Callable]
    public void OnClick() => GetInParents<SignInEveryDay>()?.OnDay(this);

    public void Show(string item, int count, bool isTaken, bool isToday)
    {
        got.Active = isTaken;
        plate.SetSprite(isTaken ? "button-green" : isToday ? "button-orange" : "button-blue", keepOldScale: true);
        icon.SetSprite(surprise.Length > 0 ? surprise : Currency.IconOf(item), keepOldScale: true);
        amount.Text = surprise.Length > 0 ? GameText.Of("sign_surprise") : "×" + LocaleFormatter.formatNumber(count);
    }

    /// <summary>The tick comes down like a stamp.</summary>
    public void Stamp()
    {
        var size = got.LocalScale;
        got.Active = true;
        got.LocalScale = size * 1.6f;
        Tween.Scale(got, size, 0.2f).With(Ease.InQuad).InRealTime();
        WQEngineNotifications.RaiseSound("sndWorldExpand");
    }
}
