namespace QX.Vdk.VLocalization;

/// <summary>The units in which a duration is written, and its style.</summary>
[Flags]
public enum RelativeTime
{
    Blank = 0,
    Ago = 1,
    In = 2,
    Decimal = 4,
    Seconds = 8,
    Minutes = 16,
    Hours = 32,
    Days = 64,
    Weeks = 128,
    Months = 256,
    Years = 512,

    /// <summary>The two largest units, rounded.</summary>
    Default = 1024,
    Medium = 2048,
    Short = 4096,

    AllUnits = Seconds | Minutes | Hours | Days | Weeks | Months | Years,
}
