namespace Shopvane;

/// <summary>An inner list, for templates that need a list of lists.</summary>
[Authored]
public sealed class ListWrapper
{
    public List<EngineObject>? list;

    public ListWrapper() { }

    public ListWrapper(List<EngineObject> list) => this.list = list;
}
