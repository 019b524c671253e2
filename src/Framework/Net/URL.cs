using System.Text;

namespace HTTP;

public static class URL
{
    private const string safeChars = "-_.~abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    /// <summary>For values in addresses. Letters beyond Latin are written as "%4E2D": that is the form our servers read.</summary>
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
