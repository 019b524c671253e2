using QX.Vdk.GuildsModelV2;

namespace Shopvane;

/// <summary>An answer that the game gives by itself, without asking the guild service.</summary>
public sealed class AllianceProgrammaticResultArgs : GuildsV2.CallbackArgs
{
    public AllianceProgrammaticResultArgs(GuildsV2.Result result, ResultCode code) : base(null) => (Result, ResponseCodeAsEnum) = (result, code);

    public static AllianceProgrammaticResultArgs Offline => new(GuildsV2.Result.NetworkFail, ResultCode.OFFLINE);

    public static AllianceProgrammaticResultArgs Done => new(GuildsV2.Result.Success, ResultCode.SUCCESS);
}
