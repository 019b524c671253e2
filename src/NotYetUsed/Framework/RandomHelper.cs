namespace QXComm.Utils;

/// <summary>Random values of all kinds. Using them doesn't change what <see cref="Rng"/> gives to the game.</summary>
public static class RandomHelper
{
    private static readonly PerRun<Random> globalRandomGenerator = new(CreateRandom);

    private static Random Source => globalRandomGenerator.Value;

    /// <summary>Creates a generator that differs each time, by the clock.</summary>
    public static Random CreateRandom()
    {
        var ticks = Clock.LocalNow.Ticks;
        return new Random((int)ticks | (int)(ticks >> 32));
    }

    public static void GenerateNewRandomGenerator() => globalRandomGenerator.Value = CreateRandom();

    public static bool GetRandomBoolean() => GetRandomInt(2) != 0;

    /// <summary>A number from 0 to below the limit. If the limit is negative, from above it to 0.</summary>
    public static int GetRandomInt(int max) => max == 0 ? 0 : Math.Sign(max) * (int)(Source.Next() % Math.Abs((long)max));

    /// <summary>A number from the lower limit to below the upper one. If nothing lies between them, the upper one.</summary>
    public static int GetRandomInt(int min, int max) => min < max ? Source.Next(min, max) : max;

    public static int GetRandomInt(bool positive) => positive || Source.Next() % 2 == 0 ? Source.Next() : -Source.Next();

    public static byte GetRandomByte() => (byte)Source.Next(256);

    public static void GetRandomBytes(byte[] bytes) => Source.NextBytes(bytes);

    /// <summary>A colour whose parts go from 0 to 255.</summary>
    public static Color GetRandomColor() => new(GetRandomByte(), GetRandomByte(), GetRandomByte(), GetRandomByte());

    public static Color GetRandomColor(int alpha) => new(GetRandomByte(), GetRandomByte(), GetRandomByte(), Math.Clamp(alpha, 0, 255));

    public static float GetRandomFloat() => (float)Source.NextDouble();

    public static float GetRandomFloat(float max) => GetRandomFloat() * max;

    public static float GetRandomFloat(float min, float max) => min < max ? (max - min) * GetRandomFloat() + min : max;

    /// <summary>A vector of length 1.</summary>
    public static Vector3 GetRandomNormalVector3()
    {
        var way = new Vector3(GetRandomInt(positive: false), GetRandomInt(positive: false), GetRandomInt(positive: false));
        return way == Vector3.Zero ? way : Vector3.Normalize(way);
    }

    public static Vector2 GetRandomVector2() => new(GetRandomInt(positive: false) * GetRandomFloat(), GetRandomInt(positive: false) * GetRandomFloat());

    public static Vector2 GetRandomVector2(float xMax, float yMax) => new(GetRandomFloat(xMax), GetRandomFloat(yMax));

    public static Vector2 GetRandomVector2(float xMin, float xMax, float yMin, float yMax) => new(GetRandomFloat(xMin, xMax), GetRandomFloat(yMin, yMax));

    public static Vector3 GetRandomVector3() => new(GetRandomVector2(), GetRandomInt(positive: false) * GetRandomFloat());

    public static Vector3 GetRandomVector3(float xMax, float yMax, float zMax) => new(GetRandomFloat(xMax), GetRandomFloat(yMax), GetRandomFloat(zMax));

    public static Vector3 GetRandomVector3(float xMin, float xMax, float yMin, float yMax, float zMin, float zMax) =>
        new(GetRandomFloat(xMin, xMax), GetRandomFloat(yMin, yMax), GetRandomFloat(zMin, zMax));

    /// <summary>A point on a level disc around the middle. Points near the middle are more likely.</summary>
    public static Vector3 GetRandomVector3InRangeCircle(float range, float y)
    {
        var radius = GetRandomFloat(0f, range);
        var (sin, cos) = Math.SinCos(GetRandomFloat(0f, 360f) * (Math.PI / 180.0));
        return new Vector3((float)(radius * sin), y, (float)(radius * cos));
    }
}
