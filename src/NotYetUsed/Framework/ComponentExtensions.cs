namespace Shopvane;

public static class ComponentExtensions
{
    /// <summary>Starts a routine and measures how long its steps take.</summary>
    public static CoroutineWrapper StartDezirCoroutine(this Component owner, IEnumerator steps) => CoroutineWrapper.Start(owner, steps);
}
