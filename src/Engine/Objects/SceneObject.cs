namespace Shopvane.Engine;

/// <summary>A named thing in the scene: its place, its children and its components.</summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly List<SceneObject> children = [];
    private readonly List<Component> components = [];
    private string name;
    private bool active = true;

    internal bool IsLive;

    /// <summary>Its place among the live objects of the same name.</summary>
    internal int NameOrder;

    internal bool IsDoomed;

    /// <summary>Makes a live object in the running scene.</summary>
    public SceneObject(string name, SceneObject? parent = null) : this(name, parent, parent == null || parent.IsLive) { }

    private SceneObject(string name, SceneObject? parent, bool isLive)
    {
        this.name = name;
        if (parent != null)
        {
            Layer = parent.Layer;
            Place(parent);
        }
        if (isLive)
            World.Enter(this);
    }

    public string Name
    {
        get => name;
        set
        {
            if (name == value)
                return;
            if (IsLive)
                World.Names.Remove(this);
            name = value;
            if (IsLive)
                World.Names.Add(this);
        }
    }

    public string Tag { get; set; } = "";

    public Layer Layer { get; set; }

    /// <summary>Scene loads and the game's reload leave hidden objects alone.</summary>
    public bool Hidden { get; set; }

    /// <summary>Root objects with this mark stay when another scene replaces theirs.</summary>
    public bool KeepAcrossLoads { get; set; }

    public SceneObject? Parent { get; private set; }

    public SceneObject Root => Parent == null ? this : Parent.Root;

    /// <summary>"/Root/Child", for logs and lookups.</summary>
    public string Path => Parent is null ? "/" + name : Parent.Path + "/" + name;

    /// <summary>The object's own switch, whatever its parents do. An object that starts inactive awakes when it is first switched on.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value)
                return;
            active = value;
            if (IsLive)
                World.ActiveChanged(this);
        }
    }

    /// <summary>Active with all its parents, in a running scene.</summary>
    public bool ActiveInHierarchy { get; internal set; }

    /// <summary>The components in their order, without those that are being destroyed.</summary>
    public IEnumerable<Component> Components => components.Where(c => !c.IsDoomed);

    /// <summary>All components, including those that are being destroyed.</summary>
    internal List<Component> AllComponents => components;

    internal List<SceneObject> AllChildren => children;

    /// <summary>The children in their order, without those that are being destroyed.</summary>
    public ChildList Children => new(this);

    /// <summary>The place among the siblings.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var list = Siblings;
            list.Remove(this);
            list.Insert(Maths.Clamp(value, 0, list.Count), this);
        }
    }

    private List<SceneObject> Siblings => Parent is { } parent ? parent.children : World.Roots;

    /// <summary>Makes an object that stands outside of every scene: the root of a template, or a part of one.</summary>
    public static SceneObject CreateDetached(string name, SceneObject? parent = null) => new(name, parent, isLive: false);

    /// <summary>Moves the object with its tree under another one, or to the top of the scene.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPose = true)
    {
        if (ReferenceEquals(parent, Parent))
            return;
        if (parent?.IsPartOf(this) == true)
            throw new InvalidOperationException($"{Path} cannot stand under itself");
        var (position, rotation, scale) = keepWorldPose ? (Position, Rotation, WorldScale) : default;
        if (Parent is { } old)
            old.children.Remove(this);
        else if (IsLive)
            World.Roots.Remove(this);
        Parent = null;
        if (parent is not null)
            Place(parent);
        else if (IsLive)
            World.Roots.Add(this);
        if (keepWorldPose)
        {
            Position = position;
            Rotation = rotation;
            WorldScale = scale;
        }
        var shouldLive = parent?.IsLive ?? true;
        if (shouldLive && !IsLive)
            World.Enter(this);
        else if (IsLive)
            World.ActiveChanged(this);
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) =>
        Add((Component)(Activator.CreateInstance(type) ?? throw new ArgumentException($"{type} cannot be made")));

    public override string ToString() => Path;

    internal Component Add(Component component)
    {
        component.Owner = this;
        component.Kind = ComponentType.Of(component.GetType());
        components.Add(component);
        if (IsLive)
            World.Enter(component);
        return component;
    }

    internal void Detach()
    {
        if (Parent is { } parent)
            parent.children.Remove(this);
        else
            World.Roots.Remove(this);
        Parent = null;
    }

    private void Place(SceneObject parent)
    {
        Parent = parent;
        parent.children.Add(this);
    }
}
