namespace QX.Vdk;

/// <summary>Asks the experiment service which variants a player is in, and tells it what came of them.</summary>
public static class QXExperimentManager
{
    /// <param name="answer">By experiment, a map with at least "variant"; null when the call failed.</param>
    public delegate void AnswerHandler(OrderedMap? answer, string? error);

    public static void LogAndGetMultiWithVariantName(IReadOnlyCollection<string> experiments, string qid, AnswerHandler callback) =>
        DaduClientV2.Singleton.CallImmediate(
            "experiment.logAndGetMultiWithVariantName",
            new OrderedMap { ["experiments"] = experiments.ToList(), ["clientId"] = QXConstants.ClientId, ["qid"] = qid },
            answer => callback(answer.Map, answer.ErrorMessage));

    /// <summary>The player did what an experiment is about.</summary>
    public static void LogGoal(string experiment, string goal, string qid) => DaduClientV2.Singleton.CallImmediate(
        "experiment.logGoal", new OrderedMap { ["experimentName"] = experiment, ["goal"] = goal, ["clientId"] = QXConstants.ClientId, ["qid"] = qid });
}
