namespace QX.Vdk;

/// <summary>The subject of a measurement. Our services know these names, so they must stay.</summary>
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
