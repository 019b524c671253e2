namespace Shopvane;

/// <summary>A range of places in an event's ranking that win the same.</summary>
public sealed record PrizePlaces(ProtoQuestGroup Group, ProtoQuestReward Reward, int First, int Last)
{
    /// <summary>The name of these places, such as "Gold".</summary>
    public string Name => VLoc.T("Dialogs", Group.locKey ?? "") ?? "";
}
