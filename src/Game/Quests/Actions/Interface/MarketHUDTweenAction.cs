namespace Shopvane;

/// <summary>The market's buttons come back ("True") or slide away ("False").</summary>
public class MarketHUDTweenAction(WQProtoAction data) : InstantAction(data)
{
    private readonly bool isShown = bool.Parse(data.param1 ?? "");

    protected override void Perform() => GameProtoActions.ToggleHUD(isShown, null);
}
