namespace Shopvane;

public partial class AllianceManager
{
    /// <summary>Raised when the player has founded an alliance: whether everybody may join, from which level, and its language.</summary>
    public static event Action<bool, int, string>? AllianceCreate;

    /// <summary>Raised with the alliance's id.</summary>
    public static event Action<string>? AllianceQuit, AllianceAcceptMember, AllianceEjectMember, AlliancePromoteMember, AllianceRejectedJoin;

    /// <summary>Raised with the id of the player to whom this one wants to lend a knight.</summary>
    public static event Action<string>? AllianceLendHero;
    public static event Action? AllianceSendChat;

    /// <summary>Raised with the name of an alliance that the player looks for.</summary>
    public static event Action<string>? AllianceSearch;

    /// <summary>Raised when the player belongs to another alliance, or to none any more.</summary>
    public static event Action? CurrentAllianceChanged;

    /// <summary>
    /// Raised with the alliance's id when the player has just become a member, which others may like to hear. Unlike <see cref="AllianceJoin"/> it isn't
    /// raised at every start.
    /// </summary>
    public static event Action<string>? BecameMember;

    /// <summary>Raised when the player was the first to help somebody, with the id of that player.</summary>
    public static event Action<string>? KnightSent;

    /// <summary>Raised when other members have decided something about the player.</summary>
    public static event Action? RequestAccepted, RequestRejected, PromotedToLeader, DemotedToMember, KickedFromAlliance;

    public static void RaiseAllianceCreate(bool autoAccept, int maxLevel, string language) => AllianceCreate?.Invoke(autoAccept, maxLevel, language);

    public static void RaiseBecameMember(string allianceId) => BecameMember?.Invoke(allianceId);

    public static void RaiseAllianceQuit(string allianceId) => AllianceQuit?.Invoke(allianceId);

    public static void RaiseAllianceAcceptMember(string allianceId) => AllianceAcceptMember?.Invoke(allianceId);

    public static void RaiseAllianceEjectMember(string allianceId) => AllianceEjectMember?.Invoke(allianceId);

    public static void RaiseAlliancePromoteMember(string allianceId) => AlliancePromoteMember?.Invoke(allianceId);

    public static void RaiseAllianceRejectedJoin(string allianceId) => AllianceRejectedJoin?.Invoke(allianceId);

    public static void RaiseAllianceLendHero(string lendToPlayerId) => AllianceLendHero?.Invoke(lendToPlayerId);

    public static void RaiseAllianceSendChat() => AllianceSendChat?.Invoke();

    private static void RaiseAllianceSearch(string name) => AllianceSearch?.Invoke(name);
}
