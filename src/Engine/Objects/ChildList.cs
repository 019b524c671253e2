namespace Shopvane.Engine;

/// <summary>An object's children without those that are being destroyed. A loop over them allocates nothing and tolerates changes.</summary>
public readonly struct ChildList(SceneObject parent)
{
    public int Count
    {
        get
        {
            var count = 0;
            foreach (var child in parent.AllChildren)
                if (!child.IsDoomed)
                    count++;
            return count;
        }
    }

    public SceneObject this[int index]
    {
        get
        {
            foreach (var child in parent.AllChildren)
                if (!child.IsDoomed && index-- == 0)
                    return child;
            throw new ArgumentOutOfRangeException(nameof(index));
        }
    }

    public Enumerator GetEnumerator() => new(parent.AllChildren);

    /// <summary>A separate list, for loops that add, move or remove children.</summary>
    public List<SceneObject> ToList() => parent.AllChildren.FindAll(c => !c.IsDoomed);

    public struct Enumerator(List<SceneObject> list)
    {
        private int next;

        public SceneObject Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (next < list.Count)
            {
                Current = list[next++];
                if (!Current.IsDoomed)
                    return true;
            }
            return false;
        }
    }
}
