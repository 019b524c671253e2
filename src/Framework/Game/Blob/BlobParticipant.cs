namespace Shopvane;

/// <summary>One component's part in the saved game. If the component fails, its last saved data is kept.</summary>
internal sealed class BlobParticipant(string key, Component component)
{
    private object? lastSection;
    private bool hasFailedToRestore;

    public string Key { get; } = key;

    public Component Component { get; } = component;

    /// <summary>The name of the runtime class, so a class that is renamed loses what it has saved.</summary>
    public static string KeyOf(Component component) =>
        component is IUserBlobCallbacksUniqueIdentifier unique ? $"{component.GetType().Name}_{unique.UniqueIdentifier}" : component.GetType().Name;

    /// <summary>The data to save; null when there is none.</summary>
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
