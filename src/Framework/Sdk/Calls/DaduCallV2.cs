namespace QX.Vdk;

/// <summary>One call of a service.</summary>
/// <param name="callback">Gets the answer, or what went wrong.</param>
public class DaduCallV2(string methodName, OrderedMap? arguments, DaduResponseCallback? callback = null)
{
    public string MethodName => methodName;

    public OrderedMap? Arguments => arguments;

    /// <summary>For who is not signed in yet: it says nothing about the player.</summary>
    public bool IsPublic { get; init; }

    /// <summary>One caller's fault must not cost the others their answers.</summary>
    internal void Answer(DaduResponse response)
    {
        try
        {
            callback?.Invoke(response);
        }
        catch (Exception e)
        {
            Log.Exception(e, methodName);
        }
    }
}
