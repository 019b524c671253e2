using System.Globalization;

namespace Shopvane;

/// <summary>A player's place in a leaderboard. A place or score that is missing is -1.</summary>
public sealed record CommonRankItem(string uid, string nickname, int rankNum, float score, float scoreExt)
{
    /// <summary>Reads a row of the publisher's answer. A text that isn't a number counts as 0.</summary>
    public static CommonRankItem Parse(OrderedMap row)
    {
        return new CommonRankItem(Text("uid"), Text("nickname"), (int)Number("rank"), Number("score"), Number("score_ext"));

        string Text(string key) => Convert.ToString(row.GetValueOrDefault(key), CultureInfo.InvariantCulture) ?? "";

        float Number(string key)
        {
            if (!row.ContainsKey(key))
                return -1f;
            var isNumber = float.TryParse(Text(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var number);
            return isNumber && float.IsFinite(number) ? number : 0f;
        }
    }
}
