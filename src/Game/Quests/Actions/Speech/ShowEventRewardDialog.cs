namespace Shopvane;

/// <summary>Leads to the reward of a timed event that is over.</summary>
public class ShowEventRewardDialog(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => WQEventManager.Instance?.OfferReward(Data.param1 ?? "");
}
