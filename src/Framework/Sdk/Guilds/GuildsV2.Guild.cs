using QX.Vdk.GuildsModelV2;

namespace QX.Vdk;

public static partial class GuildsV2
{
    /// <summary>Operations on a guild as a whole.</summary>
    public static class Guild
    {
        /// <param name="createParameters">If it names no founder, the player becomes the founder.</param>
        public static void Create(GuildCreateParameters createParameters, Callback<CreatedObject<FullGuildDataModel>>? callback)
        {
            createParameters.CreatorPlayerId ??= PlayerId;
            Call("post", "guild", createParameters.ToJson(), callback);
        }

        public static void Delete(string guildId, Callback<GenericDataModel>? callback) => Call("delete", $"guild/{Segment(guildId)}", null, callback);

        public static void Get(string guildId, Callback<GuildDataModel>? callback) => Call("get", $"guild/{Segment(guildId)}", null, callback);

        public static void GetWithFullInformation(string guildId, Callback<FullGuildDataModel>? callback) =>
            Call("get", $"guild/{Segment(guildId)}/full", null, callback);

        public static class Attributes
        {
            public static void Get(string guildId, Callback<GenericDataModel>? callback) => Call("get", $"guild/{Segment(guildId)}/attributes", null, callback);

            public static void GetSubset(string guildId, string[] attributeKeysToGet, Callback<GenericDataModel>? callback) =>
                Call("get", $"guild/{Segment(guildId)}/attributes/{EncodeCSV(attributeKeysToGet)}", null, callback);

            public static void Put(string guildId, OrderedMap? attributes, Callback<GuildDataModel>? callback) =>
                Call("put", $"guild/{Segment(guildId)}/attributes", attributes, callback);
        }

        /// <summary>Data that the game keeps with a guild.</summary>
        public static class Meta
        {
            public static void Get(string guildId, Callback<GenericDataModel>? callback) => Call("get", $"guild/{Segment(guildId)}/meta", null, callback);

            public static void GetSubset(string guildId, string metaKey, Callback<GenericDataModel>? callback) => GetSubset(guildId, [metaKey], callback);

            public static void GetSubset(string guildId, string[] metaKeys, Callback<GenericDataModel>? callback) =>
                Call("get", $"guild/{Segment(guildId)}/meta/{EncodeCSV(metaKeys)}", null, callback);

            public static void Put(string guildId, OrderedMap? meta, Callback<GuildDataModel>? callback) =>
                Call("put", $"guild/{Segment(guildId)}/meta", meta, callback);

            public static void Delete(string guildId, string metaKey, Callback<GuildDataModel>? callback) => Delete(guildId, [metaKey], callback);

            public static void Delete(string guildId, string[] metaKeys, Callback<GuildDataModel>? callback) =>
                Call("delete", $"guild/{Segment(guildId)}/meta/{EncodeCSV(metaKeys)}", null, callback);
        }

        /// <summary>Values that share one name in the meta data.</summary>
        public static class MetaGroup
        {
            public static void Get(string guildId, string metaGroup, string[] metaKeys, Callback<GenericDataModel>? callback) =>
                Call("get", $"guild/{Segment(guildId)}/meta/{Segment(metaGroup)}/{EncodeCSV(metaKeys)}", null, callback);

            public static void Put(string guildId, string metaGroup, OrderedMap? meta, Callback<GuildDataModel>? callback) =>
                Call("put", $"guild/{Segment(guildId)}/meta/{Segment(metaGroup)}", meta, callback);

            public static void Delete(string guildId, string metaGroup, string metaKey, Callback<GuildDataModel>? callback) =>
                Delete(guildId, metaGroup, [metaKey], callback);

            public static void Delete(string guildId, string metaGroup, string[] metaKeys, Callback<GuildDataModel>? callback) =>
                Call("delete", $"guild/{Segment(guildId)}/meta/{Segment(metaGroup)}/{EncodeCSV(metaKeys)}", null, callback);
        }

        public static class Currencies
        {
            public static void GetAmount(string guildId, string currencyName, Callback<GenericDataModel>? callback) =>
                GetAmounts(guildId, [currencyName], callback);

            public static void GetAmounts(string guildId, string[] currencyNames, Callback<GenericDataModel>? callback) =>
                Call("get", $"guild/{Segment(guildId)}/currencies/{EncodeCSV(currencyNames)}", null, callback);

            public static void PutValues(string guildId, OrderedDictionary<string, long>? currencyValues, Callback<GenericDataModel>? callback) =>
                Call("put", $"guild/{Segment(guildId)}/currencies", currencyValues, callback);

            public static void PostTransaction(string guildId, CurrencyActionParameters action, Callback<GuildCurrencyTransactionDataModel>? callback) =>
                PostTransactions(guildId, [action], callback);

            public static void PostTransactions(
                string guildId, IEnumerable<CurrencyActionParameters> actions, Callback<GuildCurrencyTransactionDataModel>? callback) =>
                Call("post", $"guild/{Segment(guildId)}/currencies/transaction", Write(actions), callback);
        }
    }

    /// <summary>The rules for all guilds of this game.</summary>
    public static class Config
    {
        public static void Get(Callback<GuildApplicationConfigDataModel>? callback) => Call("get", "config", null, callback);

        public static void Post(GuildApplicationConfigDataModel config, Callback<GuildApplicationConfigDataModel>? callback) =>
            Call("post", "config", config.ToJson(), callback);
    }
}
