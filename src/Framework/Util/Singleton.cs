namespace QXComm;

/// <summary>A plain object of which there is only one. It is made on first use, and kept as long as the player goes on with the same game.</summary>
public abstract class Singleton<T> where T : class, new()
{
    private static readonly PerGame<T> _instance = new(static () => new T());

    public static T Instance => _instance.Value;
}
