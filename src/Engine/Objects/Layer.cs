namespace Shopvane.Engine;

/// <summary>A named layer of objects; cameras and rays choose by layers. There are 64 at most.</summary>
public readonly record struct Layer
{
    private static readonly List<string> Names = ["Default"];

    private readonly byte index;

    public static readonly Layer Default = "Default";
    public static readonly Layer UI = "UI";

    private Layer(int index) => this.index = (byte)index;

    public string Name => Names[index];

    public ulong Mask => 1UL << index;

    public static implicit operator Layer(string name)
    {
        lock (Names)
        {
            var i = Names.IndexOf(name);
            if (i < 0)
            {
                if (Names.Count == 64)
                    throw new InvalidOperationException($"No room for the layer '{name}'");
                i = Names.Count;
                Names.Add(name);
            }
            return new Layer(i);
        }
    }

    /// <summary>The mask of several layers together.</summary>
    public static ulong MaskOf(params ReadOnlySpan<Layer> layers)
    {
        var mask = 0UL;
        foreach (var layer in layers)
            mask |= layer.Mask;
        return mask;
    }

    public override string ToString() => Name;
}
