namespace Shopvane.Engine;

internal enum RoutinePhase
{
    Main,
    Net,
    EndOfFrame,
}
