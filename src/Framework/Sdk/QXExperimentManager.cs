namespace QX.Vdk;

/// <summary>Asks the experiment service which variants a player is in.</summary>
public static class QXExperimentManager
{
    /// <param name="answer">By experiment, a map with at least "variant"; null when the call failed.</param>
    public delegate void AnswerHandler(OrderedMap? answer, string? error);

    public delegate void ServiceCall(IReadOnlyCollection<string> experiments, string qid, AnswerHandler callback);

    /// <summary>The way to the service; none while playing offline.</summary>
    public static ServiceCall? Service { get; set; }

    public static void LogAndGetMultiWithVariantName(IReadOnlyCollection<string> experiments, string qid, AnswerHandler callback)
    {
        if (Service == null)
            callback(null, "OFFLINE");
        else
            Service(experiments, qid, callback);
    }
}
