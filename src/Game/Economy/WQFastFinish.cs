namespace Shopvane;

/// <summary>What it costs in gems to end a wait at once.</summary>
public static class WQFastFinish
{
    public static int GetFastFinishCost(long secondsRemaining)
    {
        var beyondLeast = secondsRemaining / 60f - Coefficient('C');
        return beyondLeast <= 0f ? 1 : Math.Max(1, (int)MathF.Round(Coefficient('B') + Coefficient('A') * MathF.Pow(beyondLeast, Coefficient('M'))));
    }

    private static float Coefficient(char name) => WQProtoDatabase.GetSetting("SpeedupCurveCoefficient" + name);
}
