namespace Shopvane;

/// <summary>The player's name and id at the publisher's service for games abroad.</summary>
public sealed record PlayGameUserInfo(string displayName, string playerId, string name)
{
    /// <summary>Null if the answer can't be read.</summary>
    public static PlayGameUserInfo? Parse(string? data) => Json.ReadMap(data) is not { } answer ? null : new PlayGameUserInfo(
        SavedValue.Read(answer, "displayName", ""), SavedValue.Read(answer, "playerId", ""), SavedValue.Read(answer, "name", ""));
}
