using System.Text;

namespace QX.Vdk;

/// <summary>JSON of whole games, written a little in each frame so that none is late.</summary>
public static class JsonCoroutine
{
    /// <summary>Writes a tree, which must not change meanwhile, into a text.</summary>
    public sealed class Serializer(object? obj, StringBuilder? builder = null)
    {
        /// <summary>The part of a frame that the writing may take.</summary>
        private const double Budget = 0.005;

        public StringBuilder Builder { get; } = builder ?? new StringBuilder();

        /// <summary>
        /// To be stepped once a frame; the text is complete when the steps end. A step whose value is an exception is the last: the
        /// tree was changed, and the text is useless.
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
