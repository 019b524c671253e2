using QX.Vdk;

namespace Shopvane;

/// <summary>A game has only one account at each network. A player who signs in with another one is told so before the two are connected.</summary>
public partial class SocialManager
{
    /// <summary>Called before an account comes to this player, with its number and the id under which it was played, if that was another one.</summary>
    public Action<long, string>? NoteGameOf { get; set; }

    /// <summary>Called when an account has signed in. If a game was noted for it, the player chooses which one goes on.</summary>
    public Action<QXUsersession>? OfferGameOf { get; set; }

    /// <summary>The names of the networks at which the two have different accounts. Accounts of computers don't count.</summary>
    public static IReadOnlyCollection<string> HasConflictingIdentities(IReadOnlyCollection<QidSnid> own, IReadOnlyCollection<QidSnid> other) =>
    [
        .. own
            .Where(one => one.SnId != VDKSNID.Anonymous && other.Any(their => their.SnId == one.SnId && their.Qid != one.Qid))
            .Select(static one => one.SnId)
            .Distinct()
            .Select(NameOf),
    ];

    private static string NameOf(VDKSNID snid) => snid == VDKSNID.QXXorb ? VLoc.T("Dialogs", "Account_Network") ?? "" : $"{snid}";

    private void ResolveIdentityConflicts(QXUsersession session, Action<bool> callback)
    {
        var (own, other) = (new WQIdentityTool(), new WQIdentityTool());
        var (left, isWhole) = (2, true);
        own.GetAssociations($"{DaduClientV2.Singleton.CurrentSessionObject?.Qid}", Take);
        other.GetAssociations($"{session.Qid}", Take);

        void Take(bool isFound)
        {
            isWhole &= isFound;
            if (--left > 0)
                return;
            if (!QXUsersessionManager.Holds(session))
            {
                callback(false);
                return;
            }
            if (!isWhole)
            {
                // A lost answer says nothing about the account, so it stays remembered for the next try.
                isUnanswered = true;
                callback(false);
                return;
            }
            var account = new QidSnid(session.Qid, session.SnId);
            // An account that already belongs to this game is fine, even if the game has got two of that network.
            var conflicts = own.Identities.Contains(account) ? [] : HasConflictingIdentities(own.Identities, [.. other.Identities, account]);
            if (conflicts.Count == 0)
            {
                if (session.PlayerId is { Length: > 0 } before && before != $"{WQGameManager.PlayerID}")
                    NoteGameOf?.Invoke(session.Qid, before);
                QXAuth.Connect(session.SnId, (accepted, _, _) =>
                {
                    if (accepted is not null && QXUsersessionManager.Holds(session))
                        OfferGameOf?.Invoke(session);
                    callback(accepted is not null);
                });
                return;
            }
            if (this != null && WQUIManager.Instance?.OpenCustomDialog<OopsLoginFailedDialog>() is { } dialog)
            {
                isExplained = true;
                dialog.Setup(NameOf(session.SnId), conflicts);
            }
            QXMiSocial.Logout(session.SnId, () => callback(false), force: true);
        }
    }
}
