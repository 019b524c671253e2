using QX.Vdk.GuildsModelV2;

namespace Shopvane;

/// <summary>An alliance as the guild service tells of it.</summary>
public sealed partial class AllianceInfo : IEquatable<AllianceInfo>
{
    private const double SecondsBetweenFetches = 5.0;
    private const int MostRequesters = 30;

    private double nextAllowedFullFetch, nextAllowedRequestersFetch;

    public AllianceInfo(GuildDataModel? guild) => LoadGuild(guild);

    public AllianceInfo(FullGuildDataModel full)
    {
        LoadGuild(full.Guild);
        LoadMembers(full.Members, null);
    }

    /// <summary>An alliance that is only known from an invitation.</summary>
    public AllianceInfo(OrderedMap invitation)
    {
        LocalPlayerIsLeader = SavedValue.Read(invitation, "senderIsLeader", false);
        Id = SavedValue.Read(invitation, "guildId", "");
        Name = SavedValue.Read(invitation, "allianceName", "");
        BannerIcon = SavedValue.Read(invitation, "allianceBanner", "");
    }

    public string Id { get; private set; } = "";

    public string Name { get; private set; } = "";

    /// <summary>The motto.</summary>
    public string Description { get; private set; } = "";

    public string BannerIcon { get; private set; } = "";

    public long LevelRequirement { get; private set; }

    /// <summary>A locale such as "en_US".</summary>
    public string Language { get; private set; } = "en_US";

    public long MemberCount { get; private set; }

    public long Stars { get; private set; }

    public long KnightsDonated { get; private set; }

    public GuildInviteStatus InviteStatus { get; private set; }

    public List<AllianceMemberInfo> Members { get; } = [];

    /// <summary>Players who have asked to join and wait for an answer.</summary>
    public List<AllianceMemberInfo> Requesters { get; } = [];

    public bool LocalPlayerIsLeader { get; set; }

    public string ChatConversationId => FormatChatConversationId(Id);

    public AllianceMemberInfo? LocalPlayer => Members.Find(static member => member.IsMe);

    /// <summary>The alliance's medal: 3 for gold, 2 for silver, 1 for bronze, 0 for none.</summary>
    public int Tier => Stars >= AllianceManager.AllianceTier1Threshold ? 3
        : Stars >= AllianceManager.AllianceTier2Threshold ? 2
        : Stars >= AllianceManager.AllianceTier3Threshold ? 1
        : 0;

    public bool IsFull => MemberCount >= AllianceManager.MaximumMembersPerAlliance;

    public static string FormatChatConversationId(string guildId) => $"guild_{guildId}_chat";

    /// <param name="callback">Gets the answer, and the alliance, which is null if there is none to be had.</param>
    public static void GetInfoFromServer(string guildId, Action<GuildsV2.CallbackArgs, AllianceInfo?> callback) =>
        GuildsV2.Guild.GetWithFullInformation(guildId, args =>
            callback(args, args is { Result: GuildsV2.Result.Success, ResponseContainer.SingleItem: { } full } ? new AllianceInfo(full) : null));

    public bool Equals(AllianceInfo? other) => Id == other?.Id;

    public override bool Equals(object? obj) => Equals(obj as AllianceInfo);

    public override int GetHashCode() => Id.GetHashCode(StringComparison.Ordinal);

    /// <summary>Fetches the alliance again, unless that was just done.</summary>
    public void Refresh(Action<GuildsV2.CallbackArgs>? callback)
    {
        if (!IsDue(ref nextAllowedFullFetch, callback))
            return;
        GuildsV2.Guild.GetWithFullInformation(Id, args =>
        {
            if (args is { Result: GuildsV2.Result.Success, ResponseContainer.SingleItem: { } full })
            {
                LoadGuild(full.Guild);
                LoadMembers(full.Members, () => callback?.Invoke(args));
                return;
            }
            callback?.Invoke(args);
        });
    }

    /// <summary>Lets the next <see cref="Refresh"/> fetch the alliance even if that was just done.</summary>
    public void MembersChanged() => nextAllowedFullFetch = 0.0;

    /// <param name="force">Whether to fetch them even if that was just done.</param>
    public void RefreshRequesters(Action<GuildsV2.CallbackArgs>? callback, bool force)
    {
        if (!LocalPlayerIsLeader)
        {
            callback?.Invoke(new AllianceProgrammaticResultArgs(GuildsV2.Result.MethodFail, ResultCode.PERMISSION_DENIED));
            return;
        }
        if (force)
            nextAllowedRequestersFetch = 0.0;
        if (!IsDue(ref nextAllowedRequestersFetch, callback))
            return;
        GuildsV2.Pending.Get(Id, 0, MostRequesters, false, args =>
        {
            if (args is { Result: GuildsV2.Result.Success, ResponseContainer.SingleItem.Users: { } users })
            {
                Requesters.Clear();
                Requesters.AddRange(users.Select(user => new AllianceMemberInfo(Id, user)).Where(static one => one.IsRequestingMembership));
            }
            callback?.Invoke(args);
        });
    }

    private static bool IsDue(ref double next, Action<GuildsV2.CallbackArgs>? callback)
    {
        if (Clock.RealTime < next)
        {
            callback?.Invoke(AllianceProgrammaticResultArgs.Done);
            return false;
        }
        next = Clock.RealTime + SecondsBetweenFetches;
        return true;
    }

    private void LoadGuild(GuildDataModel? guild)
    {
        if (guild is null)
            return;
        Id = guild.GuildId ?? Id;
        Name = guild.Name ?? Name;
        Description = guild.Description ?? "";
        MemberCount = guild.MemberCount ?? 0;
        InviteStatus = guild.InviteStatus ?? GuildInviteStatus.OPEN;
        var meta = guild.Meta ?? [];
        BannerIcon = SavedValue.Read(meta, "banner", BannerIcon);
        LevelRequirement = SavedValue.Read(meta, "levelRequirement", LevelRequirement);
        Language = SavedValue.Read(meta, "language", "en_US");
        Stars = guild.Currencies?.GetValueOrDefault("stars", Stars) ?? Stars;
        KnightsDonated = guild.Currencies?.GetValueOrDefault("knightsDonated", KnightsDonated) ?? KnightsDonated;
    }

    private void LoadMembers(GuildMembersDataModel? members, Action? done)
    {
        Members.Clear();
        Members.AddRange((members?.Members ?? []).Select(member => new AllianceMemberInfo(Id, member)));
        GuildsV2.Guild.Meta.GetSubset(Id, AllianceManager.kMetaGroupMembersData, args =>
        {
            if (args.ResponseContainer?.SingleItem?.Data?.GetValueOrDefault(AllianceManager.kMetaGroupMembersData) is OrderedMap summaries)
                foreach (var member in Members)
                    if (summaries.GetValueOrDefault(member.Id) is OrderedMap summary)
                        member.Read(summary);
            done?.Invoke();
        });
    }
}
