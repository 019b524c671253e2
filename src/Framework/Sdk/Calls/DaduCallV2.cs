namespace QX.Vdk;

/// <summary>One call of a service.</summary>
/// <param name="callback">Gets the answer, or what went wrong.</param>
public class DaduCallV2(string methodName, OrderedMap? arguments, DaduResponseCallback? callback = null)
{
    public string MethodName => methodName;

    public OrderedMap? Arguments => arguments;

    /// <summary>For who is not signed in yet: it says nothing about the player.</summary>
    public bool IsPublic { get; init; }

    /// <summary>Until then it waits in its place.</summary>
    public virtual bool CanSendNow(DaduClientV2 client) => true;

    /// <summary>One caller's fault must not cost the others their answers.</summary>
    internal virtual void Answer(DaduResponse response)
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
