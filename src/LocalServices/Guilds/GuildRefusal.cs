using QX.Vdk.GuildsModelV2;

namespace Shopvane.LocalServices;

/// <summary>Thrown when the guild service refuses a request.</summary>
internal sealed class GuildRefusal(ResultCode code) : Exception(code.ToString())
{
    public ResultCode Code => code;
}
