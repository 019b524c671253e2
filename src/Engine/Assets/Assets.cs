using System.Runtime.CompilerServices;
using System.Text;

namespace Shopvane.Engine;

/// <summary>
/// Loads content by its path, in upper or lower case. A template is a <see cref="SceneObject"/> that is
/// not live: <c>Instantiate(Assets.Load&lt;SceneObject&gt;("ui/parts/window"))</c>.
/// </summary>
public static class Assets
{
    private static readonly Dictionary<Type, AssetKind> Kinds = [];
    private static readonly StrongBox<FolderSource> Packed = new();
    private static readonly PerRun<List<AssetBundle>> LoadedBundles = new(() => []);
    private static readonly PerRun<Dictionary<(AssetSource, Type, string), EngineObject?>> Loaded = new(() => []);

    private static List<ContentError>? collected;

    static Assets()
    {
        Register("", static (_, stream) => new TextAsset(ReadAll(stream)));
        Register("clips", ReadClip);
        Register("sounds", static (_, stream) => SoundClip.Read(stream));
        Register("art", Atlas.Read);
        Register("art/characters", static (_, stream) => FigureRig.Parse(Encoding.UTF8.GetString(ReadAll(stream))));
        Register("fonts", static (_, stream) => Font.Read(stream));
    }

    /// <summary>Where the packed content lies.</summary>
    public static string Folder => Packed.Value?.Folder ?? "";

    /// <summary>The loaded bundles, searched in this order before the packed content.</summary>
    public static List<AssetBundle> Bundles => LoadedBundles.Value;

    /// <summary>Sets the folder of the packed content.</summary>
    public static void Open(string folder)
    {
        Packed.Value = new FolderSource(folder);
        Loaded.Value = [];
    }

    /// <summary>Finds the packed content: where SHOPVANE_CONTENT says, beside the program, or in the checkout that it was built from.</summary>
    public static string FindFolder()
    {
        if (Environment.GetEnvironmentVariable("SHOPVANE_CONTENT") is { Length: > 0 } named)
            return named;
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            foreach (var place in (ReadOnlySpan<string>)["content", "artifacts/content"])
                if (File.Exists(Path.Combine(folder.FullName, place, "content.stamp")))
                    return Path.Combine(folder.FullName, place);
        return Path.Combine(AppContext.BaseDirectory, "content");
    }

    /// <summary>Registers the reader that turns the files of one content folder into assets of a class.</summary>
    public static void Register<T>(string folder, Func<string, Stream, T?> read) where T : Asset =>
        Kinds[typeof(T)] = new AssetKind(folder, read);

    /// <summary>Loads an asset, the root of a template, or a component on that root. Null, with one line in the log, when there is none.</summary>
    public static T? Load<T>(string path) where T : EngineObject => Load(typeof(T), path) as T;

    public static bool Exists<T>(string path) where T : EngineObject => Find(FolderOf(typeof(T)), path) != null;

    /// <summary>Reads every template, scene and clip and returns all their mistakes, each with its file and line.</summary>
    internal static List<ContentError> CheckAll()
    {
        var errors = collected = [];
        foreach (var file in Bundles.SelectMany(static bundle => bundle.Under("templates")).Concat(Packed.Value!.Under("templates")))
            Load(typeof(SceneObject), file["templates/".Length..^".xml".Length]);
        foreach (var file in Packed.Value.Under("scenes"))
            BuildScene(file["scenes/".Length..^".xml".Length]);
        foreach (var file in Packed.Value.Under("clips"))
            Load(typeof(Clip), file["clips/".Length..^".xml".Length]);
        collected = null;
        return errors;
    }

    /// <summary>The templates of a folder, in the order of their names.</summary>
    internal static IEnumerable<TemplateFile> ParseAll(string folder) =>
        Packed.Value!.Under("templates/" + folder)
            .Order(StringComparer.Ordinal)
            .Select(static file => Parse("templates", file["templates/".Length..^".xml".Length]))
            .OfType<TemplateFile>();

    /// <summary>Opens a content file for a reader that parses it itself.</summary>
    internal static Stream? OpenFile(string folder, string path) => Find(folder, path) is var (source, file) ? source.Open(file) : null;

    internal static EngineObject? Load(Type type, string path)
    {
        if (type.IsSubclassOf(typeof(Component)))
            return (Load(typeof(SceneObject), path) as SceneObject)?.Get(type);
        if (Find(FolderOf(type), path) is not ({ } source, { } file))
        {
            Log.Warning($"There is no {type.Name} '{path}'");
            return null;
        }
        // A file that could not be read stays missing; an asset that was destroyed is loaded again.
        var key = (source, type, file);
        if (Loaded.Value.TryGetValue(key, out var known) && known is null or { Gone: false })
            return known;
        EngineObject? made = type == typeof(SceneObject) ? LoadTemplate(key) : LoadAsset(key, path);
        Loaded.Value[key] = made;
        return made;
    }

    /// <summary>Closes all bundles at the end of a run. Otherwise their files could not be replaced or deleted on Windows.</summary>
    internal static void Close()
    {
        foreach (var bundle in Bundles.ToArray())
            bundle.Unload();
    }

    /// <summary>Destroys everything that was made from a bundle's files.</summary>
    internal static void Forget(AssetSource source)
    {
        foreach (var (key, made) in Loaded.Value.Where(l => l.Key.Item1 == source).ToList())
        {
            Loaded.Value.Remove(key);
            EngineObject.DestroyNow(made);
        }
    }

    /// <summary>Makes the root objects of a scene, new ones for each call.</summary>
    internal static List<SceneObject>? BuildScene(string path)
    {
        var roots = new List<SceneObject>();
        if (BuildSceneSteps(path, roots) is not { } steps)
            return null;
        while (steps.MoveNext()) { }
        return roots;
    }

    /// <summary>Makes the root objects of a scene in small steps; each step yields the share that is done.</summary>
    internal static IEnumerator<float>? BuildSceneSteps(string path, List<SceneObject> roots)
    {
        return Parse("scenes", path) is { } file ? Steps(file) : null;

        IEnumerator<float> Steps(TemplateFile scene)
        {
            var reader = new TemplateReader();
            foreach (var done in reader.BuildScene(scene, roots))
                yield return done;
            End(reader);
        }
    }

    /// <summary>The parsed file of a template or scene.</summary>
    internal static TemplateFile? Parse(string folder, string path) =>
        Find(folder, path) is ({ } source, { } file) ? Parse(source, file) : null;

    private static SceneObject? LoadTemplate((AssetSource Source, Type, string File) key)
    {
        if (Parse(key.Source, key.File) is not { } file)
            return null;
        var reader = new TemplateReader();
        var root = reader.Build(file);
        // Two templates may name each other: the second then finds this one here.
        Loaded.Value[key] = root;
        reader.Fill();
        End(reader);
        return root;
    }

    private static void End(TemplateReader reader)
    {
        if (collected != null)
            reader.Check();
        Complain(reader.Errors);
    }

    private static Asset? LoadAsset((AssetSource Source, Type Type, string File) key, string path)
    {
        try
        {
            using var stream = key.Source.Open(key.File);
            if (Kinds[key.Type].Read(path, stream) is not { } asset)
                return null;
            asset.AssetPath = path;
            return asset;
        }
        catch (Exception e)
        {
            // Each kind of asset has its own reader, and these throw all sorts of exceptions for a damaged file.
            Log.Exception(e, $"{key.Type.Name} '{path}'");
            return null;
        }
    }

    private static Clip? ReadClip(string path, Stream stream)
    {
        var name = "clips/" + path + ".xml";
        var errors = new List<ContentError>();
        var file = TemplateFile.Parse(name, stream, errors);
        var reader = new ClipReader(name);
        var clip = file is null ? null : reader.Read(Path.GetFileNameWithoutExtension(path), file.Root);
        errors.AddRange(reader.Errors);
        Complain(errors);
        return clip;
    }

    private static TemplateFile? Parse(AssetSource source, string file)
    {
        if (source.Parsed.TryGetValue(file, out var known))
            return known;
        var errors = new List<ContentError>();
        using (var stream = source.Open(file))
            known = TemplateFile.Parse(file, stream, errors);
        Complain(errors);
        source.Parsed[file] = known;
        return known;
    }

    private static string? FolderOf(Type type) =>
        type == typeof(SceneObject) || type.IsSubclassOf(typeof(Component)) ? "templates" : Kinds.GetValueOrDefault(type)?.Folder;

    private static (AssetSource Source, string File)? Find(string? folder, string path)
    {
        if (folder is null)
            return null;
        foreach (var bundle in Bundles)
            if (bundle.IsForScenes == (folder == "scenes") && bundle.Find(folder, path) is { } inBundle)
                return (bundle, inBundle);
        return Packed.Value?.Find(folder, path) is { } file ? (Packed.Value, file) : null;
    }

    private static void Complain(List<ContentError> errors)
    {
        collected?.AddRange(errors);
        foreach (var error in errors)
            Log.Error(error.ToString());
    }

    private static byte[] ReadAll(Stream stream)
    {
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    private sealed record AssetKind(string Folder, Func<string, Stream, Asset?> Read);
}
