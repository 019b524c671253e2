using QX.Vdk;

namespace Shopvane;

/// <summary>One game has one account at each network. Whoever signs in with another is told so before anything is tied together.</summary>
public partial class SocialManager
{
    /// <summary>The networks where the two have different accounts, by name. Accounts of computers don't count.</summary>
    public static IReadOnlyCollection<string> HasConflictingIdentities(IReadOnlyCollection<QidSnid> own, IReadOnlyCollection<QidSnid> other) =>
    [
        .. own
            .Where(one => one.SnId != VDKSNID.Anonymous && other.Any(their => their.SnId == one.SnId && their.Qid != one.Qid))
            .Select(static one => one.SnId)
            .Distinct()
            .Select(NameOf),
    ];

    private static string NameOf(VDKSNID snid) => snid == VDKSNID.QXXorb ? VLoc.T("Dialogs", "Account_Network") ?? "" : $"{snid}";

    /// <summary>Whoever has played with the account under another number chooses which game goes on.</summary>
    public Action<string>? OfferGameOf { get; set; }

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
            var account = new QidSnid(session.Qid, session.SnId);
            // What belongs to the game already needs no second look, even where it once got two accounts.
            var conflicts = own.Identities.Contains(account) ? [] : HasConflictingIdentities(own.Identities, [.. other.Identities, account]);
            if (isWhole && conflicts.Count == 0)
            {
                QXAuth.Connect(session.SnId, (accepted, before, _) =>
                {
                    if (accepted is not null && before is { Length: > 0 } && before != $"{WQGameManager.PlayerID}")
                        OfferGameOf?.Invoke(before);
                    callback(accepted is not null);
                });
                return;
            }
            isUnanswered = !isWhole;
            if (isWhole && this != null && WQUIManager.Instance?.OpenCustomDialog<OopsLoginFailedDialog>() is { } dialog)
            {
                isExplained = true;
                dialog.Setup(NameOf(session.SnId), conflicts);
            }
            QXMiSocial.Logout(session.SnId, () => callback(false), force: true);
        }
    }
}
