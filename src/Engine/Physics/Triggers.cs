namespace Shopvane.Engine;

/// <summary>Tells components what begins or ceases to touch their object, once in each fixed step.</summary>
internal static class Triggers
{
    public static void Step() => World.List(World.OnTrigger).Run(Look);

    private static void Look(Component c)
    {
        var touched = c.Touched ??= [];
        for (var i = touched.Count - 1; i >= 0; i--)
        {
            var known = touched[i];
            if (Touch(c.Owner, known))
                continue;
            touched.RemoveAt(i);
            if (known != null)
                c.OnTriggerExit(known);
        }
        // A component that is told may switch colliders on and off.
        for (var i = 0; i < Collider.All.Count; i++)
        {
            var other = Collider.All[i];
            if (touched.Contains(other) || !Touch(c.Owner, other))
                continue;
            touched.Add(other);
            c.OnTriggerEnter(other);
        }
    }

    private static bool Touch(SceneObject owner, Collider other)
    {
        if (other == null || other.Owner == owner || !other.IsActiveAndEnabled)
            return false;
        foreach (var component in owner.AllComponents)
            if (component is Collider { IsActiveAndEnabled: true } own && (own.isTrigger || other.isTrigger) && own.WorldBounds.Touches(other.WorldBounds))
                return true;
        return false;
    }
}
