using System.Text;

namespace QX.Vdk;

/// <summary>Writes the JSON of a whole game in small steps, so that no frame is late.</summary>
public static class JsonCoroutine
{
    /// <summary>Writes a tree as text. The tree must not change meanwhile.</summary>
    public sealed class Serializer(object? obj, StringBuilder? builder = null)
    {
        /// <summary>Seconds of a frame that the writing may take.</summary>
        private const double Budget = 0.005;

        public StringBuilder Builder { get; } = builder ?? new StringBuilder();

        /// <summary>
        /// Take one step each frame; the text is complete when the steps end. If a step yields an
        /// exception, it is the last one: the tree was changed, and the text is useless.
        /// </summary>
        public IEnumerator Serialize()
        {
            var writer = new JsonWriter(obj, Builder);
            while (true)
            {
                var (isComplete, error) = Write(writer);
                if (isComplete)
                    yield break;
                yield return error;
                if (error is not null)
                    yield break;
            }
        }

        private static (bool IsComplete, Exception? Error) Write(JsonWriter writer)
        {
            var end = Clock.RealTime + Budget;
            try
            {
                do
                {
                    if (!writer.Step())
                        return (true, null);
                }
                while (Clock.RealTime < end);
                return (false, null);
            }
            catch (InvalidOperationException e)
            {
                return (false, e);
            }
        }
    }
}
