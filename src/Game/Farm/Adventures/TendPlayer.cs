namespace Shopvane;

/// <summary>Keeps a figure busy: it does one of several things to the end, and then chooses again.</summary>
public sealed class TendPlayer
{
    private readonly FigureAct act = new();
    private IReadOnlyList<FarmSceneTend> choice = [];
    private FarmSceneTend? _tend;
    private int _animIndex;

    /// <summary>What the figure holds when it has nothing to do.</summary>
    private string? ownItem;

    /// <summary>Chooses one of the valid activities by their weights.</summary>
    internal static FarmSceneTend? Choose(IReadOnlyList<FarmSceneTend> tends, float chance)
    {
        var left = tends.Where(static tend => tend.IsValid).Sum(static tend => tend.Probability) * chance;
        foreach (var tend in tends)
            if (tend.IsValid && (left -= tend.Probability) < 0f)
                return tend;
        return tends is [{ IsValid: true } first, ..] ? first : null;
    }

    /// <summary>Starts with any of the clips, so that several figures don't move in step.</summary>
    /// <returns>False when there is nothing to do.</returns>
    public bool Begin(SceneObject figure, IReadOnlyList<FarmSceneTend> tends)
    {
        Stop(figure);
        choice = tends;
        return Select(figure) && Play(figure, Rng.Range(0, _tend!.TendAnims.Length));
    }

    public void Stop(SceneObject figure)
    {
        if (_tend != null)
            Hold(figure, ownItem);
        _tend = null;
    }

    /// <summary>Must be called every frame.</summary>
    public void Update(SceneObject figure)
    {
        if (_tend == null || !act.IsOver)
            return;
        if (_animIndex + 1 < _tend.TendAnims.Length)
            Play(figure, _animIndex + 1);
        else if (Select(figure))
            Play(figure, 0);
    }

    private bool Select(SceneObject figure)
    {
        Stop(figure);
        _tend = Choose(choice, Rng.Value);
        if (_tend == null)
            return false;
        ownItem = figure.Get<Figure>()?.Look["near-item"];
        Hold(figure, _tend.Prop1.Length > 0 ? _tend.Prop1 : null);
        return true;
    }

    private bool Play(SceneObject figure, int index)
    {
        _animIndex = index;
        if (_tend!.SoundNames.ElementAtOrDefault(index) is { Length: > 0 } sound)
            WQEngineNotifications.RaiseSound(sound);
        return act.Play(figure, _tend.TendAnims[index], 4f);
    }

    private static void Hold(SceneObject figure, string? item)
    {
        if (figure.Get<Figure>() is { } body)
            body.Look["near-item"] = item;
    }
}
