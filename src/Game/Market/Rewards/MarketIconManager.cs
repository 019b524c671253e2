namespace Shopvane;

/// <summary>News about the faces that can be won in the market.</summary>
public static class MarketIconManager
{
    /// <summary>A face was won.</summary>
    public static event Action<UserIcon>? UnlockIcon;

    /// <summary>A face was chosen.</summary>
    public static event Action<UserIcon>? IconSigned;

    /// <summary>The player has looked at the new faces.</summary>
    public static event Action? IconUsed;

    /// <summary>How many faces the player has won and not looked at yet.</summary>
    public static int GetIconRedPointTipNums() => MarketConfManager.instance?.userIcons.Count(static face => face.redPointTip) ?? 0;

    public static void RaiseUnlockIcon(UserIcon userIcon) => UnlockIcon?.Invoke(userIcon);

    public static void RaiseIconSigned(UserIcon userIcon) => IconSigned?.Invoke(userIcon);

    /// <summary>Marks all faces as seen.</summary>
    public static void RaiseIconUsed()
    {
        foreach (var face in MarketConfManager.instance?.userIcons ?? [])
            if (face.redPointTip)
                face.redPointTip = false;
        IconUsed?.Invoke();
    }
}
