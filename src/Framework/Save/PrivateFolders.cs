using QX.Vdk;

namespace Shopvane;

/// <summary>
/// Folders beside the saved game that belong to its player. When somebody else goes on with their own game here, they get others. Folders are never moved for
/// that: a power failure, or a program that uses a file in them, could leave them with the wrong player.
/// </summary>
public static class PrivateFolders
{
    private const string OwnerKey = "SecondCopyOwner", EndingKey = "SecondCopyFolders", LeftBy = "SecondCopyFoldersOf";
    private const int EndingLetters = 8;

    /// <summary>How the names of the folders end. Until the next game has begun, the last one still writes to its own.</summary>
    private static readonly PerGame<string> ending = new(static () => Prefs.GetString(EndingKey));

    /// <summary>Holds what was said, with the red packets that came with it.</summary>
    public static string Conversations => Find("chat");

    public static string Photos => Find("Heads");

    /// <summary>The account of the player to whom the folders belong; empty for somebody who has never signed in.</summary>
    public static string Owner
    {
        get => Prefs.GetString(OwnerKey);
        set => Prefs.SetString(OwnerKey, value);
    }

    /// <summary>Gives folders from a version that noted no owner to the player who is signed in. Call this before anybody else can sign in.</summary>
    public static void NoteFirstOwner()
    {
        if (!Prefs.HasKey(OwnerKey))
            Owner = QXMiSocialXorb.RememberedNumber;
    }

    public static void Delete()
    {
        foreach (var folder in new[] { Conversations, Photos })
            // Conversations that have changed in this frame are still written at its end.
            App.AtFrameEnd(() => DiskQueue.Add(() =>
            {
                if (Directory.Exists(folder))
                    Directory.Delete(folder, recursive: true);
            }));
    }

    /// <summary>Finds the folders that a player has left here, or new ones, for the game that begins next.</summary>
    public static void ChangeFor(string account)
    {
        if (Owner == account)
            return;
        Prefs.SetString(LeftBy + Owner, Prefs.GetString(EndingKey));
        Prefs.SetString(EndingKey, Prefs.GetString(LeftBy + account, $"-{Rng.StrongId()[..EndingLetters]}"));
        Prefs.DeleteKey(LeftBy + account);
        Owner = account;
        Prefs.Save();
    }

    private static string Find(string name) => Path.Combine(Paths.Data, name + ending.Value);
}
