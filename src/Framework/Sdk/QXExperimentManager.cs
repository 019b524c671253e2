namespace QX.Vdk;

/// <summary>Asks the experiment service for a player's variants, and reports results to it.</summary>
public static class QXExperimentManager
{
    /// <param name="answer">A map for each experiment, with at least "variant"; null when the call failed.</param>
    public delegate void AnswerHandler(OrderedMap? answer, string? error);

    /// <param name="data">The answer as text; null when the call failed.</param>
    public delegate void QXExperimentManagerCallback(string? data, string? errorMessage);

    public static void ExperimentExists(
        string experimentName, int clientId, string overrideAppId, string overrideSnid, string overrideLookupAppId, QXExperimentManagerCallback? callback) =>
        Ask("experiment.exists", immediately: true, callback, ("experimentName", experimentName), ("clientId", clientId),
            ("overrideAppId", overrideAppId), ("overrideSnid", overrideSnid), ("overrideLookupAppId", overrideLookupAppId));

    /// <param name="type">Which of the experiment's dates is wanted.</param>
    public static void ExperimentGetDate(
        string experimentName, string type, int clientId, string overrideAppId, string overrideSnid, string overrideLookupAppId,
        QXExperimentManagerCallback? callback) =>
        Ask("experiment.getDate", immediately: true, callback, ("experimentName", experimentName), ("type", type), ("clientId", clientId),
            ("overrideAppId", overrideAppId), ("overrideSnid", overrideSnid), ("overrideLookupAppId", overrideLookupAppId));

    public static void ExperimentGetMetaData(
        string experimentName, int clientId, string overrideAppId, string overrideSnid, string overrideLookupAppId, QXExperimentManagerCallback? callback) =>
        Ask("experiment.getMetaData", immediately: true, callback, ("experimentName", experimentName), ("clientId", clientId),
            ("overrideAppId", overrideAppId), ("overrideSnid", overrideSnid), ("overrideLookupAppId", overrideLookupAppId));

    /// <summary>The variant that an account is in. Asking alone doesn't make the account take part.</summary>
    public static void GetExperimentStatus(
        string experimentName, int clientId, string qid, bool sendImmediately, string experimentVersion,
        string overrideAppId, string overrideSnid, string overrideLookupAppId, int partitionId, QXExperimentManagerCallback? callback) =>
        Ask("experiment.get", sendImmediately, callback, ("experimentName", experimentName), ("clientId", clientId), ("qid", qid),
            ("experimentVer", experimentVersion), ("overrideAppId", overrideAppId), ("overrideSnid", overrideSnid),
            ("overrideLookupAppId", overrideLookupAppId), ("partitionId", partitionId));

    /// <summary>The variant that an account is in. From now on the account takes part.</summary>
    public static void LogAndGet(
        string experimentName, int clientId, string qid, bool sendImmediately, string experimentVersion,
        string overrideAppId, string overrideSnid, string overrideLookupAppId, int partitionId, QXExperimentManagerCallback? callback) =>
        Ask("experiment.logAndGet", sendImmediately, callback, ("experimentName", experimentName), ("clientId", clientId), ("qid", qid),
            ("experimentVer", experimentVersion), ("overrideAppId", overrideAppId), ("overrideSnid", overrideSnid),
            ("overrideLookupAppId", overrideLookupAppId), ("partitionId", partitionId));

    public static void LogAndGetMultiWithVariantName(IReadOnlyCollection<string> experiments, string qid, AnswerHandler callback) =>
        DaduClientV2.Singleton.CallImmediate(
            "experiment.logAndGetMultiWithVariantName",
            new OrderedMap { ["experiments"] = experiments.ToList(), ["clientId"] = QXConstants.ClientId, ["qid"] = qid },
            answer => callback(answer.Map, answer.ErrorMessage));

    /// <summary>Reports that the player did what an experiment is about.</summary>
    public static void LogGoal(
        string experimentName, string goal, int clientId, string qid, string valueOfTheGoal, string overrideAppId, string overrideSnid,
        QXExperimentManagerCallback? callback) =>
        Ask("experiment.logGoal", immediately: true, callback, ("experimentName", experimentName), ("goal", goal), ("clientId", clientId), ("qid", qid),
            ("The", valueOfTheGoal), ("overrideAppId", overrideAppId), ("overrideSnid", overrideSnid));

    /// <summary>Makes a call. Arguments that are empty or 0 aren't sent.</summary>
    private static void Ask(string method, bool immediately, QXExperimentManagerCallback? callback, params ReadOnlySpan<(string Name, object Value)> arguments)
    {
        var sent = new OrderedMap();
        foreach (var (name, value) in arguments)
            if (value is not ("" or 0))
                sent[name] = value;
        DaduClientV2.Singleton.Call(new DaduCallV2(method, sent, answer => callback?.Invoke(answer.Text, answer.ErrorMessage)), immediately);
    }
}
