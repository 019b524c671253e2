namespace QX.Vdk;

/// <summary>What a measurement is about. Our services know them by these names.</summary>
public enum QXTrackPerfMetric
{
    QXTrackPerfMetricAPI,
    QXTrackPerfMetricFPS,
    QXTrackPerfMetricBandwidth,
    QXTrackPerfMetricMemUsage,
    QXTrackPerfMetricTransition,
    QXTrackPerfMetricRequest,
    QXTrackPerfMetricLoad,
    QXTrackPerfMetricError,
    QXTrackPerfMetricTiming,
}
