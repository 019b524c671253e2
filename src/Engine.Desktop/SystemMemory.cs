using System.Runtime.InteropServices;

namespace Shopvane.Engine.Desktop;

/// <summary>Controls memory outside of .NET, such as the graphics driver's. On Linux, the C library keeps what was freed, unless told otherwise.</summary>
internal static unsafe class SystemMemory
{
    /// <summary>The numbers of two settings in the C library.</summary>
    private const int TrimThreshold = -1, MapThreshold = -3;

    /// <summary>Has the system get back large pieces, such as pictures, as soon as they are freed.</summary>
    public static void KeepLittle()
    {
        var set = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (set == null)
            return;
        set(MapThreshold, 8 << 20);
        set(TrimThreshold, 16 << 20);
    }

    /// <summary>Gives small freed pieces back to the system as well. That takes a moment.</summary>
    public static void Free()
    {
        var trim = (delegate* unmanaged<nint, int>)Find("malloc_trim");
        if (trim != null)
            trim(0);
    }

    private static nint Find(string function) =>
        NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, function, out var address) ? address : 0;
}
