namespace Shopvane;

/// <summary>Folders beside the saved game that belong to its player: conversations, with the red packets in them, and photos.</summary>
public static class PrivateFolders
{
    private static readonly string[] Names = ["chat", "Heads"];

    /// <summary>The account of the player to whom the folders belong; empty for somebody who has never signed in.</summary>
    public static string Owner
    {
        get => Prefs.GetString("SecondCopyOwner");
        set => Prefs.SetString("SecondCopyOwner", value);
    }

    public static void Delete() => ForEach(static folder =>
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    });

    /// <summary>Puts the folders aside before another player goes on with their own game, and brings back what that player has left here.</summary>
    public static void ChangeFor(string account)
    {
        var owner = Owner;
        if (owner == account)
            return;
        if (owner.Length == 0)
            Delete();
        ForEach(folder =>
        {
            Move(folder, $"{folder}-{owner}");
            Move($"{folder}-{account}", folder);
        });
    }

    private static void Move(string from, string to)
    {
        if (!Directory.Exists(from))
            return;
        if (Directory.Exists(to))
            Directory.Delete(to, recursive: true);
        Directory.Move(from, to);
    }

    /// <summary>Waits for the end of the frame, when conversations that have changed in it are still written.</summary>
    private static void ForEach(Action<string> change)
    {
        foreach (var folder in Names.Select(static name => Path.Combine(Paths.Data, name)))
            App.AtFrameEnd(() => DiskQueue.Add(() => change(folder)));
    }
}
