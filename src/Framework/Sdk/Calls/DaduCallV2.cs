namespace QX.Vdk;

/// <summary>One call to a service.</summary>
/// <param name="callback">Gets the answer, or what went wrong.</param>
public class DaduCallV2(string methodName, OrderedMap? arguments, DaduResponseCallback? callback = null)
{
    public string MethodName => methodName;

    public OrderedMap? Arguments => arguments;

    /// <summary>Whether a player who isn't signed in can make the call. It says nothing about the player.</summary>
    public bool IsPublic { get; init; }

    /// <summary>Whether the call can be sent yet. Until then it waits in its place.</summary>
    public virtual bool CanSendNow(DaduClientV2 client) => true;

    /// <summary>A mistake of one caller must not keep the others from their answers.</summary>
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
