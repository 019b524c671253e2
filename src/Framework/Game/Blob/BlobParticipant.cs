namespace Shopvane;

/// <summary>One component's part in the save. When the component fails, what was saved last stays.</summary>
internal sealed class BlobParticipant(string key, Component component)
{
    private object? lastSection;
    private bool hasFailedToRestore;

    public string Key { get; } = key;

    public Component Component { get; } = component;

    /// <summary>The runtime class, so that a renamed class would lose what it saved.</summary>
    public static string KeyOf(Component component) =>
        component is IUserBlobCallbacksUniqueIdentifier unique ? $"{component.GetType().Name}_{unique.UniqueIdentifier}" : component.GetType().Name;

    /// <summary>Null when there is nothing to save.</summary>
    public object? Save()
    {
        if (Component == null || Component is not IUserBlobCallbacks2 callbacks)
            return null;
        if (hasFailedToRestore)
            return lastSection;
        try
        {
            return lastSection = callbacks.GetBlobDataToSave() is { Count: > 0 } section ? section : null;
        }
        catch (Exception e)
        {
            Log.Exception(e, $"Saving {Key} of {Component.Owner}");
            return lastSection;
        }
    }

    public void Restore(object? section)
    {
        if (Component == null || Component is not IUserBlobCallbacks2 callbacks)
            return;
        lastSection = section;
        try
        {
            callbacks.RestoreFromBlobData(section as OrderedMap ?? []);
        }
        catch (Exception e)
        {
            hasFailedToRestore = true;
            Log.Exception(e, $"Restoring {Key} of {Component.Owner}");
        }
    }
}
