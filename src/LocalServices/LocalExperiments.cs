using QX.Vdk;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Answers for the experiment service: the variants of a file that a designer edits. How it answers can be changed, so that the
/// game can be tried with a slow or failing service.
/// </summary>
public sealed class LocalExperiments
{
    /// <summary>Seconds until each answer; below 0 none ever comes.</summary>
    public float Delay { get; set; }

    public bool Fails { get; set; }

    /// <summary>By the experiment's name. What is missing is not running.</summary>
    public OrderedMap Variants { get; set; } = Read(Path.Combine(Assets.Folder, "config", "experiments.json"));

    public void Ask(IReadOnlyCollection<string> experiments, string qid, QXExperimentManager.AnswerHandler callback) => LateAnswer.Give(Delay, () =>
    {
        if (Fails)
        {
            callback(null, "The experiment service is down");
            return;
        }
        var answer = new OrderedMap();
        foreach (var name in experiments)
            if (Variants.TryGetValue(name, out var variant))
                answer[name] = new OrderedMap { ["variant"] = variant };
        callback(answer, null);
    });

    private static OrderedMap Read(string file) => File.Exists(file) ? Json.ReadMap(File.ReadAllText(file)) ?? [] : [];
}
