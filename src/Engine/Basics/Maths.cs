using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Everyday arithmetic for game code. Empty ranges and zero lengths do no harm.</summary>
public static class Maths
{
    public const float DegreesToRadians = MathF.PI / 180f;
    public const float RadiansToDegrees = 180f / MathF.PI;

    /// <summary>Unlike Math.Clamp, accepts min above max: the upper bound then wins.</summary>
    public static float Clamp(float value, float min, float max) => MathF.Min(MathF.Max(value, min), max);

    public static int Clamp(int value, int min, int max) => Math.Min(Math.Max(value, min), max);

    public static float Clamp01(float value) => value <= 0f ? 0f : value >= 1f ? 1f : value;

    public static float Lerp(float from, float to, float t) => from + (to - from) * Clamp01(t);

    public static Vector3 Lerp(Vector3 from, Vector3 to, float t) => Vector3.Lerp(from, to, Clamp01(t));

    /// <summary>
    /// The part of the remaining way that something makes in a frame if it gets slower towards its goal. Simply multiplying speed and
    /// time would make it faster when there are few frames a second.
    /// </summary>
    /// <param name="speed">How many times the remaining way it would make in a second if it didn't get slower.</param>
    public static float PartGone(float speed, float seconds) => 1f - MathF.Pow(1f - Clamp01(speed / 60f), seconds * 60f);

    /// <summary>Where value lies between from and to, as 0..1; 0 when both are the same.</summary>
    public static float InverseLerp(float from, float to, float value) =>
        from == to ? 0f : Clamp01((value - from) / (to - from));

    public static float MoveTowards(float current, float target, float step) =>
        MathF.Abs(target - current) <= step ? target : current + MathF.Sign(target - current) * step;

    public static Vector3 MoveTowards(Vector3 current, Vector3 target, float step)
    {
        var way = target - current;
        var distance = way.Length();
        return distance <= step || distance == 0f ? target : current + way / distance * step;
    }

    /// <summary>Eases towards a target like a damped spring that never overshoots.</summary>
    public static float SmoothDamp(float current, float target, ref float velocity, float smoothTime, float dt)
    {
        if (dt <= 0f)
            return current;
        smoothTime = MathF.Max(0.0001f, smoothTime);
        var omega = 2f / smoothTime;
        var x = omega * dt;
        var decay = 1f / (1f + x + 0.48f * x * x + 0.235f * x * x * x);
        var change = current - target;
        var push = (velocity + omega * change) * dt;
        velocity = (velocity - omega * push) * decay;
        var result = target + (change + push) * decay;
        if (target - current > 0f == result > target)
        {
            result = target;
            velocity = 0f;
        }
        return result;
    }

    public static Vector3 SmoothDamp(Vector3 current, Vector3 target, ref Vector3 velocity, float smoothTime, float dt) => new(
        SmoothDamp(current.X, target.X, ref velocity.X, smoothTime, dt),
        SmoothDamp(current.Y, target.Y, ref velocity.Y, smoothTime, dt),
        SmoothDamp(current.Z, target.Z, ref velocity.Z, smoothTime, dt));

    /// <summary>A point between b and c, on the smooth curve that runs through all four.</summary>
    public static Vector3 OnCurve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        0.5f * (2f * b + (c - a) * t + (2f * a - 5f * b + 4f * c - d) * t * t + (3f * b - a - 3f * c + d) * t * t * t);

    /// <summary>Wraps a value into the range from 0 to length, also a negative one.</summary>
    public static float Repeat(double value, float length) =>
        length <= 0f ? 0f : Clamp((float)(value - Math.Floor(value / length) * length), 0f, length);

    /// <summary>Turns about Z first, then X, then Y.</summary>
    public static Quaternion FromEuler(Vector3 degrees) => Quaternion.CreateFromYawPitchRoll(
        degrees.Y * DegreesToRadians, degrees.X * DegreesToRadians, degrees.Z * DegreesToRadians);

    /// <summary>The degrees of a rotation, each in [0, 360).</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var sinPitch = 2f * (q.W * q.X - q.Y * q.Z);
        float pitch, yaw, roll;
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            pitch = MathF.CopySign(MathF.PI / 2f, sinPitch);
            yaw = MathF.Atan2(-2f * (q.X * q.Z - q.W * q.Y), 1f - 2f * (q.Y * q.Y + q.Z * q.Z));
            roll = 0f;
        }
        else
        {
            pitch = MathF.Asin(sinPitch);
            yaw = MathF.Atan2(2f * (q.X * q.Z + q.W * q.Y), 1f - 2f * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2f * (q.X * q.Y + q.W * q.Z), 1f - 2f * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(Positive(pitch), Positive(yaw), Positive(roll));

        static float Positive(float radians)
        {
            var degrees = radians * RadiansToDegrees;
            if (degrees < 0f)
                degrees += 360f;
            return degrees >= 359.9999f ? 0f : degrees;
        }
    }
}
