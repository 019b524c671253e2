namespace Shopvane;

/// <summary>Balance values that the game sets while playing, saved with the player.</summary>
public class TuningManager : Component, IUserBlobCallbacks2
{
    public List<TuningKeyValues> initialTuning = [];

    [Runtime]
    public Dictionary<string, float> playerStates = [];

    public delegate void TuningValueChangedHandler(string valueId, float newValue);

    public static event TuningValueChangedHandler? OnTuningValueChanged;

    public static TuningManager? Instance { get; private set; }

    public static ProtoTuning? GetProtoTuning(string protoId) => WQProtoDatabase.GetDataByTypeAndId<ProtoTuning>(protoId);

    /// <summary>The record's text as a number, or else the value of its expression.</summary>
    public static int GetDynamicTuningValue(string tuningValueID)
    {
        if (Instance == null || GetProtoTuning(tuningValueID) is not { } tuning)
            return 0;
        return tuning.stringValue != null ? tuning : EvaluateTuningValue(tuning.expressionValue);
    }

    public static int EvaluateTuningValue(ProtoExpression? expression) => expression.EvaluateOrDefault(0);

    public override void Attached()
    {
        if (GetType() == typeof(TuningManager))
            Instance = this;
    }

    public override void Awake()
    {
        foreach (var initial in initialTuning)
            playerStates[initial.key] = initial.value;
    }

    /// <summary>A value that the game has set; 0 for one that was never set.</summary>
    public float GetTuningValue(string valueId) => playerStates.GetValueOrDefault(valueId);

    public void SetTuningValue(string valueId, float newValue)
    {
        playerStates[valueId] = newValue;
        WQGameManager.RequestSaveUserBlob();
        OnTuningValueChanged?.Invoke(valueId, newValue);
    }

    public BlobSaveDictionary GetBlobDataToSave()
    {
        var states = new BlobSaveDictionary();
        foreach (var (id, value) in playerStates)
            states.Add(id, value);
        return new BlobSaveDictionary { { "playerStates", states } };
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (!membersAndValues.TryGetValue("playerStates", out var saved) || saved is not OrderedMap states)
            return;
        playerStates.Clear();
        foreach (var (id, value) in states)
            playerStates[id] = ExpressionValue.ToFloat(value);
    }
}
