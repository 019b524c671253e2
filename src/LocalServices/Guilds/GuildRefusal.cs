using QX.Vdk.GuildsModelV2;

namespace Shopvane.LocalServices;

/// <summary>The guild service says no.</summary>
internal sealed class GuildRefusal(ResultCode code) : Exception(code.ToString())
{
    public ResultCode Code => code;
}
