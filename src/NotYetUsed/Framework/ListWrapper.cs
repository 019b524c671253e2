namespace Shopvane;

/// <summary>One of the lists where a template needs a list of lists.</summary>
[Authored]
public sealed class ListWrapper
{
    public List<EngineObject>? list;

    public ListWrapper() { }

    public ListWrapper(List<EngineObject> list) => this.list = list;
}
