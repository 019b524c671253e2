namespace Shopvane;

public sealed partial class EngagementTracker
{
    /// <summary>
    /// The average of what happens in a day. The further back a day lies, the less it counts: one hundredth after two weeks. But that only goes for those who
    /// play every day. Time away hardly lowers it: for somebody who comes every third day, it rises to ten times what ever happened in a day.
    /// </summary>
    /// <param name="strictlyIncrementing">Whether this counts what happens. Otherwise it follows a level that is set.</param>
    public sealed class ExponentialPeriodicAverage(bool strictlyIncrementing)
    {
        private const double DropOffDays = 14, AccumulationWeight = 1 / DropOffDays;

        private static readonly double Weight = 1 - Math.Pow(0.01, 1 / DropOffDays);

        private double previousAverage, accumulation;

        // When the next day begins, in ticks of the local time; 0 before the first day.
        private long nextRollover;

        /// <summary>The average with an estimate for today, which takes the day so far as a part of a whole one.</summary>
        public double CurrentAverage
        {
            get
            {
                Increment(0f);
                var passed = 1 - (nextRollover - Clock.LocalNow.Ticks) / (double)TimeSpan.TicksPerDay;
                // A day that has just begun says nothing yet.
                if (strictlyIncrementing && passed <= 0.01)
                    return previousAverage;
                var today = strictlyIncrementing ? accumulation / Math.Min(passed, 1) : accumulation;
                return (1 - AccumulationWeight) * previousAverage + AccumulationWeight * today;
            }
        }

        public void Increment(float sample)
        {
            accumulation = IsNewDay() ? sample : accumulation + sample;
            if (sample > 0f)
                WQGameManager.RequestSaveUserBlob();
        }

        public void Set(float sample)
        {
            if (!IsNewDay() && accumulation == sample)
                return;
            accumulation = sample;
            WQGameManager.RequestSaveUserBlob();
        }

        internal void Exchange(SavedFields? fields)
        {
            if (fields is null)
                return;
            previousAverage = fields.Value("avg", previousAverage);
            accumulation = fields.Value("acc", accumulation);
            nextRollover = fields.Value("nr", nextRollover);
        }

        /// <summary>Adds a day that is over to the average. The next one begins now, not at midnight.</summary>
        private bool IsNewDay()
        {
            var now = Clock.LocalNow.Ticks;
            // If the clock was set back, the next day would be too far away.
            nextRollover = Math.Min(nextRollover, now + TimeSpan.TicksPerDay);
            if (now < nextRollover)
                return false;
            var days = nextRollover == 0 ? 1 : (now - nextRollover) / (double)TimeSpan.TicksPerDay + 1;
            previousAverage = Weight * accumulation + (1 - Math.Pow(Weight, days)) * previousAverage;
            nextRollover = now + TimeSpan.TicksPerDay;
            WQGameManager.RequestSaveUserBlob();
            return true;
        }
    }
}
