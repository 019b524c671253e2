namespace Shopvane;

/// <summary>Red packets. None flies by yet.</summary>
public class BezierHongBao : Component
{
    public static BezierHongBao? Instance => null;

    public void OpenHongBaoDialog() { }
}
