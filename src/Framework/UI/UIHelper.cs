using System.Text.RegularExpressions;

namespace Shopvane;

/// <summary>Helpers for nearly every dialog and cell. They ignore a missing object, picture, record or template.</summary>
public static partial class UIHelper
{
    public static SceneObject? GetChildByName(SceneObject parent, string name) => FirstChild(parent, child => child.Name == name);

    public static SceneObject? GetChildByEnding(SceneObject parent, string ending) =>
        FirstChild(parent, child => child.Name.EndsWith(ending, StringComparison.Ordinal));

    /// <summary>The first child whose name ends with the number. For 1 that may also be Item11.</summary>
    public static SceneObject? GetChildByNumber(SceneObject parent, int number) => GetChildByEnding(parent, $"{number}");

    public static SceneObject? GetChildByRegex(SceneObject parent, string pattern) =>
        FirstChild(parent, child => Regex.IsMatch(child.Name, pattern, RegexOptions.IgnoreCase));

    /// <summary>Finds an object anywhere below the parent, by its name. Direct children come first.</summary>
    public static SceneObject? FindInChildren(SceneObject? parent, string name)
    {
        if (parent == null)
            return null;
        var found = parent.Find(name);
        foreach (var child in parent.Children)
            if (found == null)
                found = FindInChildren(child, name);
        return found;
    }

    /// <summary>The names from the root down to the object, joined by dots.</summary>
    public static string FullyQualifiedName(SceneObject target) =>
        target.Parent == null ? target.Name : FullyQualifiedName(target.Parent) + "." + target.Name;

    /// <summary>Destroys the objects that a template only has to mark a place.</summary>
    public static void DestroyPlaceholders(SceneObject root)
    {
        foreach (var placeholder in Tree(root).Where(o => o.Name == "placeholder").ToList())
            EngineObject.Destroy(placeholder);
    }

    public static void RemoveAllChildren(SceneObject parent)
    {
        while (parent.Children.Count > 0)
        {
            var child = parent.Children[0];
            child.SetParent(null);
            EngineObject.Destroy(child);
        }
    }

    /// <summary>Shows one of the numbered children, such as Star1 … Star5, and hides the others.</summary>
    public static void SetWidgetsActive(SceneObject root, int childNum)
    {
        for (var i = 1; i <= root.Children.Count; i++)
        {
            var child = GetChildByNumber(root, i);
            child.Show(i == childNum);
        }
    }

    /// <summary>Includes inactive widgets, which must not stay invisible when they are activated.</summary>
    public static void SetWidgetsVisible(SceneObject root, bool visible)
    {
        foreach (var widget in root.GetAllInChildren<Widget>(includeInactive: true))
            widget.Alpha = visible ? 1f : 0f;
    }

    /// <summary>Adds a copy of a template, in the template's own position and size, on the parent's layer.</summary>
    public static SceneObject AddChild(SceneObject? parent, SceneObject template)
    {
        var copy = EngineObject.Instantiate(template, parent);
        if (parent != null)
            MoveToLayer(copy, parent.Layer);
        return copy;
    }

    public static void MoveToLayer(SceneObject target, Layer layer)
    {
        foreach (var part in Tree(target))
            part.Layer = layer;
    }

    /// <summary>Adds the look that a hero, an animal or a place has in dialogs. It is animated if it can be.</summary>
    public static SceneObject? AttachVisual(SceneObject? parent, string protoId, string? defaultAnim = null)
    {
        if (parent == null || WQProtoDatabase.GetDataByTypeAndId<IProtoVisual>(protoId)?.visualUI is not { Length: > 0 } path)
            return null;
        var template = WQAssetManager.Load<SceneObject>(path);
        if (template == null)
            return null;
        var visual = AddChild(parent, template);
        visual.LocalPosition = Vector3.Zero;
        if (visual.Get<Animation>() is var player && player == null)
            return visual;
        if (parent.Get<AnimationRandomizer>() is var idling && idling != null)
            idling.Setup(player);
        else if (visual.Get<IIdling>() is { } hero)
            hero.Setup(defaultAnim);
        return visual;
    }

    /// <summary>Adds the look of somebody who speaks or gives a quest.</summary>
    public static SceneObject? AttachSpeaker(SceneObject? parent, string hero)
    {
        if (parent != null
            && WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(hero)?.speaker is { Length: > 0 } path
            && WQAssetManager.Load<SceneObject>(path) is { } template)
            return AddChild(parent, template);
        return AttachVisual(parent, hero);
    }

    /// <summary>Passes the touches of an object on, such as those of a cell to the panel that scrolls it.</summary>
    public static EventForwarder ForwardEvents(SceneObject source, SceneObject target)
    {
        var forwarder = source.Add<EventForwarder>();
        forwarder.target = target;
        return forwarder;
    }

    /// <summary>Lays out a grid, even if it is hidden.</summary>
    public static void ForceRepositionGrid(SceneObject? parent, Grid? grid)
    {
        if (parent == null || grid == null)
            return;
        var wasActive = parent.Active;
        parent.Active = true;
        grid.Reposition();
        parent.Active = wasActive;
    }

    /// <summary>Where an element of the UI has to be to appear over a place in the world.</summary>
    public static Vector3 WorldToUIPoint(Vector3 point) => Between(Camera.Main, WQUIManager.Instance?.HudCamera, point);

    public static Vector3 UIToWorldPoint(Vector3 point) => Between(WQUIManager.Instance?.HudCamera, Camera.Main, point);

    private static Vector3 Between(Camera? from, Camera? to, Vector3 point) =>
        from == null || to == null ? point : to.ViewportToWorld(from.WorldToViewport(point));

    private static SceneObject? FirstChild(SceneObject parent, Func<SceneObject, bool> isWanted)
    {
        foreach (var child in parent.Children)
            if (isWanted(child))
                return child;
        return null;
    }

    private static IEnumerable<SceneObject> Tree(SceneObject root)
    {
        yield return root;
        foreach (var child in root.Children.ToList())
            foreach (var part in Tree(child))
                yield return part;
    }
}
