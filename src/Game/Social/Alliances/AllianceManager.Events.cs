namespace Shopvane;

public partial class AllianceManager
{
    /// <summary>The player has founded one: whether everybody may join, from which level, and its language.</summary>
    public static event Action<bool, int, string>? AllianceCreate;

    /// <summary>Each with the alliance's id.</summary>
    public static event Action<string>? AllianceQuit, AllianceAcceptMember, AllianceEjectMember, AlliancePromoteMember, AllianceRejectedJoin;

    /// <summary>The player has helped somebody, or said something.</summary>
    public static event Action<string>? AllianceLendHero;
    public static event Action? AllianceSendChat;

    /// <summary>The player looks for an alliance of this name.</summary>
    public static event Action<string>? AllianceSearch;

    /// <summary>The player belongs to another one now, or to none.</summary>
    public static event Action? CurrentAllianceChanged;

    /// <summary>
    /// The player has just become a member, and others may like to hear of it. Unlike <see cref="AllianceJoin"/> it doesn't come with
    /// every start.
    /// </summary>
    public static event Action<string>? BecameMember;

    /// <summary>The player's helper was the first to come; with whom he helps.</summary>
    public static event Action<string>? KnightSent;

    /// <summary>What others have decided.</summary>
    public static event Action? RequestAccepted, RequestRejected, PromotedToLeader, DemotedToMember, KickedFromAlliance;

    public static void RaiseAllianceCreate(bool autoAccept, int maxLevel, string language) => AllianceCreate?.Invoke(autoAccept, maxLevel, language);

    public static void RaiseBecameMember(string allianceId) => BecameMember?.Invoke(allianceId);

    public static void RaiseAllianceQuit(string allianceId) => AllianceQuit?.Invoke(allianceId);

    public static void RaiseAllianceAcceptMember(string allianceId) => AllianceAcceptMember?.Invoke(allianceId);

    public static void RaiseAllianceEjectMember(string allianceId) => AllianceEjectMember?.Invoke(allianceId);

    public static void RaiseAlliancePromoteMember(string allianceId) => AlliancePromoteMember?.Invoke(allianceId);

    public static void RaiseAllianceRejectedJoin(string allianceId) => AllianceRejectedJoin?.Invoke(allianceId);

    public static void RaiseAllianceLendHero(string lendToPlayerId) => AllianceLendHero?.Invoke(lendToPlayerId);

    public static void RaiseAllianceSearch(string name) => AllianceSearch?.Invoke(name);

    public static void RaiseAllianceSendChat() => AllianceSendChat?.Invoke();
}
