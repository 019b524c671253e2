namespace Shopvane;

/// <summary>The one connection to the game logic server. It is not built yet, so nobody is logged in.</summary>
public class SocketManager : Component
{
    public static SocketManager? Instance => null;
}
