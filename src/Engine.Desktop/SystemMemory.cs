using System.Runtime.InteropServices;

namespace Shopvane.Engine.Desktop;

/// <summary>Memory outside of .NET, such as the graphics driver's.</summary>
internal static unsafe class SystemMemory
{
    /// <summary>Linux' names for the settings of its C library.</summary>
    private const int TrimThreshold = -1, MapThreshold = -3;

    /// <summary>
    /// The C library of Linux keeps what was freed, in the belief that as much is needed again soon. What is as large as a
    /// picture goes back to the system at once.
    /// </summary>
    public static void KeepLittle()
    {
        if (!NativeLibrary.TryLoad("libc.so.6", out var library) || !NativeLibrary.TryGetExport(library, "mallopt", out var address))
            return;
        var set = (delegate* unmanaged<int, int, int>)address;
        set(MapThreshold, 8 << 20);
        set(TrimThreshold, 16 << 20);
    }
}
