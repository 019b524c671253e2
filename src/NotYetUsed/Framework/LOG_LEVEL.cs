/*
 * Ranks log messages from INFO, which is 0, to ERROR, which is 2.
 */
namespace crack.log;

public enum LOG_LEVEL
{
    INFO,
    WARNING,
    ERROR,
}
