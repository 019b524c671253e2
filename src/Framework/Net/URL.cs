using System.Text;

namespace HTTP;

public static class URL
{
    private const string safeChars = "-_.~abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    /// <summary>Encodes a value for an address. Characters beyond Latin are written as "%4E2D", the form that our servers read.</summary>
    public static string Encode(string value)
    {
        var encoded = new StringBuilder(value.Length);
        foreach (var letter in value)
            if (safeChars.Contains(letter))
                encoded.Append(letter);
            else
                encoded.Append('%').Append(((int)letter).ToString("X2", System.Globalization.CultureInfo.InvariantCulture));
        return encoded.ToString();
    }
}
