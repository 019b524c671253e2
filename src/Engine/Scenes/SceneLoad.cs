namespace Shopvane.Engine;

/// <summary>A scene that is being loaded. A routine can yield it to go on once everything in it is awake.</summary>
public sealed class SceneLoad : Wait
{
    internal SceneLoad(string name) => Name = name;

    public string Name { get; }

    /// <summary>From 0 to 0.9 while its objects are made, 1 at the end.</summary>
    public float Progress { get; internal set; }

    public bool IsDone { get; internal set; }

    protected internal override bool IsOver(Routine routine) => IsDone;
}
