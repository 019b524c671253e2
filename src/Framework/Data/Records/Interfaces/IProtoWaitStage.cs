namespace Shopvane;

public interface IProtoWaitStage : IProtoObjectStage
{
    /// <summary>Seconds that the stage takes.</summary>
    int waitTime { get; set; }
}
