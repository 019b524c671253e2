using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Answers for the experiment service: the variants of a file that a designer edits.</summary>
public sealed class LocalExperiments
{
    /// <summary>By the experiment's name. What is missing is not running.</summary>
    public OrderedMap Variants { get; set; } = Read(Path.Combine(Assets.Folder, "config", "experiments.json"));

    public void AddTo(LocalServiceCalls calls)
    {
        calls.AddPublic("experiment.logAndGetMultiWithVariantName", arguments =>
        {
            var answer = new OrderedMap();
            foreach (var name in (arguments.GetValueOrDefault("experiments") as List<object?> ?? []).OfType<string>())
                if (Variants.TryGetValue(name, out var variant))
                    answer[name] = new OrderedMap { ["variant"] = variant };
            return answer;
        });
        calls.AddPublic("experiment.logGoal", static _ => true);
    }

    private static OrderedMap Read(string file) => File.Exists(file) ? Json.ReadMap(File.ReadAllText(file)) ?? [] : [];
}
