namespace Shopvane.Engine;

internal enum RoutinePhase
{
    Main,
    Fixed,
    Net,
    EndOfFrame,
}
