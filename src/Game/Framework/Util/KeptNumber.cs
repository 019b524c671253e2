using System.Globalization;

namespace Shopvane;

/// <summary>A number that the preferences keep as text. It is looked up there until it is known; 0 stands for none.</summary>
internal sealed class KeptNumber<T>(string key) where T : struct, INumber<T>
{
    private T known;

    public T Value
    {
        get
        {
            if (T.IsZero(known) && T.TryParse(Prefs.GetString(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var kept))
                known = kept;
            return known;
        }
        set
        {
            if (value == Value)
                return;
            known = value;
            Prefs.SetString(key, value.ToString(null, CultureInfo.InvariantCulture));
            Prefs.Save();
        }
    }

    public void Forget()
    {
        known = T.Zero;
        Prefs.DeleteKey(key);
    }
}
