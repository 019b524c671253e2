/*
 * Reads and changes what the guild service keeps about one player: guild, invitations, requests,
 * system bans and named values. The short Path names the player and puts the signed-in one in
 * place of a null id; the long Path adds an optional guild, the kind of value and optional keys.
 * Attributes, Currencies and Meta each give their own What to the long Path, and Currencies can
 * also post transactions. Every request ends in the shared Call, and nothing is remembered here
 * between calls.
 */
using QX.Vdk.GuildsModelV2;

namespace QX.Vdk;

public static partial class GuildsV2
{
    /// <summary>What the service knows about a player; without an id, about the one who is signed in.</summary>
    public static class Player
    {
        public static void Get(string? playerId, Callback<PlayerDataModel>? callback) => Call("get", Path(playerId), null, callback);

        public static void GetGuildId(string? playerId, Callback<GuildIdDataModel>? callback) => Call("get", $"{Path(playerId)}/guildid", null, callback);

        public static void GetInvites(string? playerId, Callback<GenericDataModel>? callback) => Call("get", $"{Path(playerId)}/invites", null, callback);

        public static void GetRequests(string? playerId, Callback<StringDataModel>? callback) => Call("get", $"{Path(playerId)}/requests", null, callback);

        /// <summary>The player's guild with everything that belongs to it.</summary>
        public static void Start(string? playerId, Callback<SessionStartDataModel>? callback) => Call("get", $"{Path(playerId)}/start", null, callback);

        /// <summary>
        /// Builds the address without Path, which would put the signed-in player in place of a null
        /// id. A ban must not fall back on that player.
        /// </summary>
        public static void SystemBan(string playerId, Callback<GenericDataModel>? callback) =>
            Call("put", $"player/{Segment(playerId)}/systemban", null, callback);

        public static void SystemUnban(string playerId, Callback<GenericDataModel>? callback) =>
            Call("delete", $"player/{Segment(playerId)}/systemban", null, callback);

        /// <summary>
        /// The fallback is looked up on each call, so a later sign-in as somebody else changes whom
        /// a null id means.
        /// </summary>
        private static string Path(string? playerId) => $"player/{Segment(playerId ?? PlayerId)}";

        /// <param name="guildId">Null for what the player has outside all guilds.</param>
        /// <param name="what">"attributes", "currencies" or "meta".</param>
        /// <param name="keys">The values that are wanted; null for all.</param>
        private static string Path(string? playerId, string? guildId, string what, string[]? keys = null) =>
            Path(playerId) + (guildId is null ? "/" : $"/guild/{Segment(guildId)}/") + what + (keys is null ? "" : "/" + EncodeCSV(keys));

        /// <summary>
        /// For player "p" the address is player/p/attributes if the guild's id is null, and
        /// player/p/guild/g/attributes for guild "g".
        /// </summary>
        public static class Attributes
        {
            private const string What = "attributes";

            public static void Get(string? playerId, string? guildId, Callback<GenericDataModel>? callback) =>
                Call("get", Path(playerId, guildId, What), null, callback);

            /// <summary>
            /// The names go into the address as one escaped segment: "a" and "b" give
            /// player/p/attributes/a%2Cb.
            /// </summary>
            public static void GetSubset(string? playerId, string? guildId, string[] attributes, Callback<GenericDataModel>? callback) =>
                Call("get", Path(playerId, guildId, What, attributes), null, callback);

            /// <summary>
            /// The values travel as the payload, so the address names no keys. The answer is the
            /// whole player model, even when a guild is given.
            /// </summary>
            public static void Put(string? playerId, string? guildId, OrderedMap? attributes, Callback<PlayerDataModel>? callback) =>
                Call("put", Path(playerId, guildId, What), attributes, callback);

            /// <summary>
            /// The array is required, because a null would drop the keys from the address and leave
            /// the one that stands for all attributes.
            /// </summary>
            public static void Delete(string? playerId, string? guildId, string[] attributes, Callback<GenericDataModel>? callback) =>
                Call("delete", Path(playerId, guildId, What, attributes), null, callback);
        }

        public static class Currencies
        {
            /// <summary>
            /// Part of the address, so it has to keep the spelling that the service expects.
            /// </summary>
            private const string What = "currencies";

            public static void Get(string? playerId, string? guildId, Callback<GenericDataModel>? callback) =>
                Call("get", Path(playerId, guildId, What), null, callback);

            public static void GetSubset(string? playerId, string? guildId, string[] currencies, Callback<GenericDataModel>? callback) =>
                Call("get", Path(playerId, guildId, What, currencies), null, callback);

            /// <summary>
            /// Answered with plain named values, while Put for attributes and meta is answered with
            /// the player model.
            /// </summary>
            public static void Put(string? playerId, string? guildId, OrderedMap? currencies, Callback<GenericDataModel>? callback) =>
                Call("put", Path(playerId, guildId, What), currencies, callback);

            public static void Delete(string? playerId, string? guildId, string[] currencies, Callback<GenericDataModel>? callback) =>
                Call("delete", Path(playerId, guildId, What, currencies), null, callback);

            /// <summary>
            /// The suffix is joined to What, so it comes after the guild:
            /// player/p/guild/g/currencies/transaction. Write turns the actions into a list before
            /// the request is made, so a lazy sequence is read right here.
            /// </summary>
            public static void PostTransaction(
                string? playerId, string? guildId, IEnumerable<CurrencyActionParameters> actions, Callback<GuildCurrencyTransactionDataModel>? callback) =>
                Call("post", Path(playerId, guildId, What + "/transaction"), Write(actions), callback);
        }

        public static class Meta
        {
            private const string What = "meta";

            public static void Get(string? playerId, string? guildId, Callback<GenericDataModel>? callback) =>
                Call("get", Path(playerId, guildId, What), null, callback);

            public static void GetSubset(string? playerId, string? guildId, string[] meta, Callback<GenericDataModel>? callback) =>
                Call("get", Path(playerId, guildId, What, meta), null, callback);

            public static void Put(string? playerId, string? guildId, OrderedMap? meta, Callback<PlayerDataModel>? callback) =>
                Call("put", Path(playerId, guildId, What), meta, callback);

            /// <summary>
            /// Answered with the player model, unlike the deletion of attributes or currencies, so
            /// the callback needs another type.
            /// </summary>
            public static void Delete(string? playerId, string? guildId, string[] meta, Callback<PlayerDataModel>? callback) =>
                Call("delete", Path(playerId, guildId, What, meta), null, callback);
        }
    }
}
