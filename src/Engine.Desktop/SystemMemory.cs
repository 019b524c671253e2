using System.Runtime.InteropServices;

namespace Shopvane.Engine.Desktop;

/// <summary>Memory outside of .NET, such as the graphics driver's. Linux' C library keeps what was freed, unless it is told.</summary>
internal static unsafe class SystemMemory
{
    /// <summary>Its names for two settings.</summary>
    private const int TrimThreshold = -1, MapThreshold = -3;

    /// <summary>What is as large as a picture goes back to the system at once.</summary>
    public static void KeepLittle()
    {
        var set = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (set == null)
            return;
        set(MapThreshold, 8 << 20);
        set(TrimThreshold, 16 << 20);
    }

    /// <summary>Gives back the small pieces too. That takes a moment.</summary>
    public static void Free()
    {
        var trim = (delegate* unmanaged<nint, int>)Find("malloc_trim");
        if (trim != null)
            trim(0);
    }

    private static nint Find(string function) =>
        NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, function, out var address) ? address : 0;
}
