using System.Text;

namespace Shopvane.Engine;

/// <summary>Named values, kept in memory and written as a whole. A second file beside it holds them as they were at the last start.</summary>
internal sealed class SettingsFile(bool onlyForThisUser)
{
    private const string Backup = ".backup";
    private const double Soon = 1.0;

    private string? path;
    private bool isComplaining;
    private volatile bool isDirty;
    private double dueAt;
    private Task writing = Task.CompletedTask;

    public OrderedMap Values { get; private set; } = [];

    /// <summary>Reads a file. Without one, the values only live in memory.</summary>
    /// <exception cref="UnauthorizedAccessException">The file belongs to another user, for example because the game was once started as root.</exception>
    public void Open(string? file)
    {
        writing.Wait();
        path = file;
        (isDirty, dueAt) = (false, 0.0);
        Values = [];
        if (file is null)
            return;
        try
        {
            // If there is no file, nothing was ever set.
            if (AtomicFile.ReadText(file) is not { } text)
                return;
            if (Json.ReadMap(text) is { } values)
            {
                Values = values;
                // In the background, as the game can't begin before its settings are read.
                Background.Leave(writing = Task.Run(() => KeepCopy(file, file + Backup)));
                return;
            }
            Log.Warning($"{Path.GetFileName(file)} is damaged: the values of the last start hold again");
            KeepCopy(file, file + ".damaged");
            Values = Json.ReadFile(file + Backup);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The file isn't overwritten either: it may be readable again at the next start.
            path = null;
            // Nothing would be kept until the player knows that.
            if (e is UnauthorizedAccessException)
                throw;
            Log.Exception(e, Path.GetFileName(file));
        }
    }

    public void Set(string key, object value)
    {
        if (Values.TryGetValue(key, out var old) && Equals(old, value))
            return;
        Values[key] = value;
        Plan();
    }

    public void Delete(string key)
    {
        if (Values.Remove(key))
            Plan();
    }

    public void Write()
    {
        writing.Wait();
        if (Take() is { } text)
            Write(text);
    }

    /// <summary>Writes what has changed, soon after the change. In the background, so that a slow disk doesn't hold up frames.</summary>
    /// <param name="isWanted">Whether to write at once.</param>
    /// <returns>Whether it is being written now.</returns>
    public bool Step(bool isWanted)
    {
        if (!isDirty || !isWanted && Clock.RealTime < dueAt || !writing.IsCompleted)
            return false;
        // If writing fails, it is tried again then.
        dueAt = Clock.RealTime + Soon;
        if (Take() is { } text)
            Background.Leave(writing = Task.Run(() => Write(text)));
        return true;
    }

    private static void KeepCopy(string file, string copy)
    {
        try
        {
            AtomicFile.Copy(file, copy);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{Path.GetFileName(copy)} cannot be written: {e.Message}");
        }
    }

    private void Plan()
    {
        isDirty = true;
        if (dueAt <= Clock.RealTime)
            dueAt = Clock.RealTime + Soon;
    }

    /// <summary>The new content of the file; null when nothing has changed.</summary>
    private byte[]? Take()
    {
        if (!isDirty)
            return null;
        isDirty = false;
        return path is null ? null : Encoding.UTF8.GetBytes(Json.Write(Values));
    }

    private void Write(byte[] text)
    {
        try
        {
            AtomicFile.Write(path!, text, onlyForThisUser);
            isComplaining = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next write tries again. Only the first failure in a row is logged.
            isDirty = true;
            if (!isComplaining)
                Log.Exception(e, Path.GetFileName(path!));
            isComplaining = true;
        }
    }
}
