namespace Shopvane;

/// <summary>Places of an event's list that win the same.</summary>
public sealed record PrizePlaces(ProtoQuestGroup Group, ProtoQuestReward Reward, int First, int Last)
{
    /// <summary>Its name, as in "Gold".</summary>
    public string Name => VLoc.T("Dialogs", Group.locKey ?? "") ?? "";
}
