namespace Shopvane;

/// <summary>F3 shows the frame rate, and the megabytes that the game uses, now and at most.</summary>
public sealed class DeveloperKeys : Component
{
    private const float BytesPerMegabyte = 1048576f;

    public WQMemoryUsageLabel? memory;
    public WQFrameRateLabel? frames;

    public override void Update()
    {
        if (memory == null || frames == null)
            return;
        if (Keys.WentDown(Key.F3))
        {
            memory.SetDrawLabel(!memory.DrawLabel);
            frames.Position = memory.Position + new Vector2(0f, 84f);
            frames.DrawFrameRate = memory.DrawLabel;
        }
        if (!memory.DrawLabel || Clock.Frame % 30 != 0)
            return;
        memory.mMemoryUsage = WQPlugin.GetMemoryResidentBytes() / BytesPerMegabyte;
        memory.mMaxMemoryUsage = MathF.Max(memory.mMaxMemoryUsage, memory.mMemoryUsage);
    }
}
