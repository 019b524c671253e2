namespace Shopvane;

/// <summary>Who stands on which pedestal. When all are taken, somebody new sends one hero back and gets the last place.</summary>
public sealed class FarmSceneSlots(IReadOnlyList<SceneObject> pedestals)
{
    private readonly List<FarmSceneFarmHandModel> heroes = [];

    public event Action? Changed;

    public int Count => heroes.Count;

    /// <summary>The chosen heroes, in the order of their pedestals.</summary>
    public List<string> HeroIds => [.. heroes.Select(static hero => hero.HeroId)];

    /// <summary>Called for a tap: puts the hero on the next pedestal, or back into the list.</summary>
    public void Toggle(FarmSceneFarmHandModel hero)
    {
        if (heroes.Contains(hero))
            Return(hero);
        else
            Place(hero, pedestals.Count - 1);
    }

    /// <summary>Puts a dragged hero on the nearest pedestal, or back into the list when none is near.</summary>
    public void Drop(FarmSceneFarmHandModel hero)
    {
        if (Closest(hero) is >= 0 and var slot)
            Place(hero, slot);
        else
            Return(hero);
    }

    /// <summary>Empties all pedestals without raising <see cref="Changed"/>.</summary>
    /// <returns>The ids of the heroes who stood there.</returns>
    public List<string> TakeAll()
    {
        var all = HeroIds;
        heroes.Clear();
        return all;
    }

    public void Return(FarmSceneFarmHandModel hero)
    {
        if (heroes.Remove(hero))
            OnChanged();
        hero.ReturnToList();
    }

    /// <param name="slotToFree">Who leaves if all pedestals are taken. The new hero always gets the last one.</param>
    private void Place(FarmSceneFarmHandModel hero, int slotToFree)
    {
        if (!heroes.Contains(hero))
        {
            if (heroes.Count >= pedestals.Count)
                Return(heroes[slotToFree]);
            heroes.Add(hero);
        }
        OnChanged();
        WQEngineNotifications.RaiseSound("sndDropFarmHand");
    }

    /// <summary>The nearest pedestal; -1 if it is further away than the hero was dragged up or down.</summary>
    private int Closest(FarmSceneFarmHandModel hero)
    {
        var (place, home) = (hero.Place, hero.Owner.Position);
        var (distance, slot) = pedestals
            .Select((pedestal, i) => (Vector2.DistanceSquared(Flat(pedestal.Position), Flat(place)), i))
            .DefaultIfEmpty((float.MaxValue, -1))
            .Min();
        return distance <= (home.Y - place.Y) * (home.Y - place.Y) ? slot : -1;

        static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
    }

    private void OnChanged()
    {
        foreach (var (hero, pedestal) in heroes.Zip(pedestals))
            hero.Attach(pedestal);
        Changed?.Invoke();
    }
}
