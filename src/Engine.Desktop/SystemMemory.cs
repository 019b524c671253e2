using System.Runtime.InteropServices;

namespace Shopvane.Engine.Desktop;

/// <summary>Memory outside of .NET, such as the graphics driver's.</summary>
internal static unsafe class SystemMemory
{
    /// <summary>Null where there is no such function.</summary>
    private static readonly delegate* unmanaged<nuint, int> Trim =
        NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "malloc_trim", out var trim)
            ? (delegate* unmanaged<nuint, int>)trim
            : null;

    /// <summary>The C library of Linux keeps much of what was freed until it is asked.</summary>
    public static void GiveBack()
    {
        if (Trim != null)
            Trim(0);
    }
}
