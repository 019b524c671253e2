using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Stands in for the experiment service. A designer edits the file with the variants.</summary>
public sealed class LocalExperiments
{
    /// <summary>The variants by the experiment's name. An experiment that is missing isn't running.</summary>
    public OrderedMap Variants { get; set; } = Json.ReadFile(Path.Combine(Assets.Folder, "config", "experiments.json"));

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
}
