namespace Shopvane;

/// <summary>Who the player is where the publisher's games abroad are played.</summary>
public sealed record PlayGameUserInfo(string displayName, string playerId, string name)
{
    /// <summary>Null for what tells of nobody.</summary>
    public static PlayGameUserInfo? Parse(string? data) => Json.ReadMap(data) is not { } answer ? null : new PlayGameUserInfo(
        SavedValue.Read(answer, "displayName", ""), SavedValue.Read(answer, "playerId", ""), SavedValue.Read(answer, "name", ""));
}
