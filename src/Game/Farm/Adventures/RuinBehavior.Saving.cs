namespace Shopvane;

public partial class RuinBehavior
{
    public BlobSaveDictionary GetBlobDataToSave() => SavedFields.Write(Exchange);

    /// <summary>Heroes have been restored before this. Those who still count as being here, although nothing goes on, are sent home.</summary>
    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (WQGameManager.VisitMode)
            return;
        Exchange(new SavedFields(membersAndValues));
        if (IsExploring && SecondsRemainingForExploration > 0)
            Remind();
        else if (!IsExploring && HeroManager.Instance is { } heroes && heroes.GetHeroesAtLocation(RecordId) is { Count: > 0 } lost)
            heroes.SendHeroesToFarmHouse(lost);
    }

    private void Exchange(SavedFields fields)
    {
        masteryLevel = fields.Value("mlevel", masteryLevel);
        MasteryPoints = fields.Value("mpoints", MasteryPoints);
        _state = fields.Value("state", (int)_state) == (int)State.Exploring ? State.Exploring : State.Idle;
        if (IsExploring)
            _explorationCompletionTimestamp = fields.WaitEnd("endTime", _explorationCompletionTimestamp, ProtoData?.timeRequiredForCompletionSeconds ?? 0);
    }
}
