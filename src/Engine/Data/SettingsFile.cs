using System.Text;

namespace Shopvane.Engine;

/// <summary>Values by name, kept in memory and written whole. As they were at the last start they stand in a second file beside it.</summary>
internal sealed class SettingsFile(bool onlyForThisUser)
{
    private const string Backup = ".backup";

    private string? path;
    private bool isComplaining;

    public OrderedMap Values { get; private set; } = [];

    public bool IsDirty { get; private set; }

    /// <summary>Reads a file; without one everything is forgotten at the end.</summary>
    public void Open(string? file)
    {
        path = file;
        IsDirty = false;
        Values = [];
        if (file is null || !File.Exists(file))
            return;
        try
        {
            if (Json.ReadMap(File.ReadAllText(file)) is { } values)
            {
                Values = values;
                KeepCopy(file, file + Backup);
                return;
            }
            Log.Warning($"{Path.GetFileName(file)} is damaged: the values of the last start hold again");
            KeepCopy(file, file + ".damaged");
            Values = File.Exists(file + Backup) ? Json.ReadMap(File.ReadAllText(file + Backup)) ?? [] : [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // It is not written over either: what it holds may be there again at the next start.
            path = null;
            Log.Exception(e, Path.GetFileName(file));
        }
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

    public void Set(string key, object value)
    {
        if (Values.TryGetValue(key, out var old) && Equals(old, value))
            return;
        Values[key] = value;
        IsDirty = true;
    }

    public void Delete(string key) => IsDirty |= Values.Remove(key);

    public void Write()
    {
        if (!IsDirty)
            return;
        IsDirty = false;
        if (path is null)
            return;
        try
        {
            AtomicFile.Write(path, Encoding.UTF8.GetBytes(Json.Write(Values)), onlyForThisUser);
            isComplaining = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next write tries again; a full disk is told once.
            IsDirty = true;
            if (!isComplaining)
                Log.Exception(e, Path.GetFileName(path));
            isComplaining = true;
        }
    }
}
