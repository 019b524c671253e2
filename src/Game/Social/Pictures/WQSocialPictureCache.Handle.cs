namespace Shopvane;

public static partial class WQSocialPictureCache
{
    /// <summary>One picture. Get its handle, load it, wait for the callback, and count it in <see cref="TextureRefCount"/> while it is on screen.</summary>
    public sealed class Handle
    {
        private const int StandardImagesInMemory = 75;
        private const string Small = "type=square&width=64&height=64";

        /// <summary>All handles. The one that was wanted last is at the end.</summary>
        private static readonly PerRun<List<Handle>> handles = new(static () => []);

        private bool loadStarted, loadComplete;
        private Action? pendingCallbacks;

        private Handle(string url) => Url = url;

        /// <summary>How many pictures are on screen now.</summary>
        public static int TextureRefCount { get; set; }

        public string Url { get; }

        /// <summary>Null until the picture is here, and when it can't be had.</summary>
        public Texture? Texture { get; private set; }

        private static int ImagesToKeepInMemory => SavedValue.Read(WQVRuntime.Values, "SocialCacheImagesToKeepInMemory", StandardImagesInMemory);

        private string Filename => UrlToFullPath("profile/" + Url);

        /// <summary>The handle of a picture. Null when there are too many already: the caller then shows no picture.</summary>
        public static Handle? GetHandle(string? url)
        {
            if (string.IsNullOrEmpty(url))
                return null;
            if (url.Contains("?type", StringComparison.Ordinal))
                url = url[..(url.LastIndexOf('?') + 1)] + Small;
            var all = handles.Value;
            var known = all.Find(handle => handle.Url == url);
            if (known is not null)
                all.Remove(known);
            else if (all.Count >= ImagesToKeepInMemory)
                return null;
            all.Add(known ??= new Handle(url));
            return known;
        }

        /// <summary>Forgets all pictures once there are many and none is on screen. They can be read from the folder again.</summary>
        public static void ResetCacheIfNeeded()
        {
            if (TextureRefCount == 0 && handles.Value.Count > ImagesToKeepInMemory / 2)
                handles.Value.Clear();
        }

        /// <param name="callback">Called once when the picture is here, or can't be had.</param>
        public void LoadTexture(Action? callback)
        {
            pendingCallbacks += callback;
            if (loadComplete)
                Finish(isHere: true);
            if (loadStarted)
                return;
            loadStarted = true;
            if (ReadKept() is { } kept)
            {
                Texture = kept;
                Finish(isHere: true);
            }
            else if (Url.StartsWith('/') || !Uri.IsWellFormedUriString(Url, UriKind.Absolute))
                Finish(isHere: false);
            else
                new HTTP.Request("get", Url) { lowPriority = true }.Send(Keep);
        }

        private Texture? ReadKept()
        {
            try
            {
                return File.Exists(Filename) ? HeadPhotos.Source?.Read(File.ReadAllBytes(Filename)) : null;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Info($"A kept picture can't be read: {e.Message}");
                return null;
            }
        }

        private void Keep(HTTP.Request request)
        {
            if (request.response is not { status: < 400 } response || HeadPhotos.Source?.Read(response.Bytes) is not { } picture)
            {
                Finish(isHere: false);
                return;
            }
            Texture = picture;
            try
            {
                Directory.CreateDirectory(FolderPath);
                File.WriteAllBytes(Filename, response.Bytes);
                PurgeUnwantedFiles();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Info($"A picture is not kept: {e.Message}");
            }
            Finish(isHere: true);
        }

        /// <summary>Ends loading, and calls back everybody who waits. After a failure the picture can be asked for again.</summary>
        private void Finish(bool isHere)
        {
            loadStarted = loadComplete = isHere;
            var waiting = pendingCallbacks;
            pendingCallbacks = null;
            waiting?.Invoke();
        }
    }
}
