using System.Globalization;

namespace Shopvane;

/// <summary>A number that the preferences store as text. It is read from there as long as it is 0, which stands for none.</summary>
internal sealed class KeptNumber<T>(string key) where T : struct, INumber<T>
{
    private readonly PerRun<T> known = new(static () => T.Zero);

    public T Value
    {
        get
        {
            if (T.IsZero(known.Value) && T.TryParse(Prefs.GetString(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var kept))
                known.Value = kept;
            return known.Value;
        }
        set
        {
            if (value == Value)
                return;
            known.Value = value;
            Prefs.SetString(key, value.ToString(null, CultureInfo.InvariantCulture));
            Prefs.Save();
        }
    }

    public void Forget()
    {
        known.Value = T.Zero;
        Prefs.DeleteKey(key);
    }
}
