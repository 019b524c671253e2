namespace QX.Vdk;

/// <summary>A network where the player can publish what happened in the game.</summary>
public interface IStoryChannel : IConnectChannel
{
    /// <summary>Asks the player once whether the game may publish stories.</summary>
    void EnsurePost(Action<bool> answer);

    void PostStory(string actionPath, string objectType, string objectPath, IReadOnlyDictionary<string, string>? optionalArgs, Action<bool> answer);
}
