/*
 * Turns the XML of a clip into a Clip and collects what is wrong with it in Errors. Read walks the
 * root's elements: ReadTrack resolves a track's component and field and has its keys parsed by
 * ReadCurves or ReadStep, while events go straight into the clip. The length is settled after the
 * loop because it defaults to the end of the tracks. A faulty track is left out and a faulty
 * number falls back to its default, so the caller gets a clip either way and must look at Errors
 * to learn whether it is complete.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Shopvane.Engine;

/// <summary>
/// Reads clip files: <c>&lt;Track on="Sign/Arrow" field="at.y" keys="0 0 | 0.5 10 | 1 0"/&gt;</c>, a component's field as
/// <c>on="Face:Sprite"</c>, and <c>&lt;Event at="0.4" call="OnHit" argument="3"/&gt;</c>.
/// </summary>
internal sealed class ClipReader(string file)
{
    public List<ContentError> Errors { get; } = [];

    public Clip Read(string name, XElement root)
    {
        var clip = new Clip { Name = name };
        foreach (var element in root.Elements())
            switch (element.Name.LocalName)
            {
                // ReadTrack runs as part of the match. When it yields null it has already reported
                // the reason, and the last case excludes Track so that the element isn't reported
                // a second time as unknown.
                case "Track" when ReadTrack(element) is { } track:
                    clip.Tracks.Add(track);
                    break;
                case "Event":
                    clip.AddEvent(new ClipEvent(Number(element, "at", 0f), (string?)element.Attribute("call") ?? "", (string?)element.Attribute("argument")));
                    break;
                case not "Track":
                    Report(element, "CB006", $"a clip holds <Track> and <Event>, not <{element.Name}>");
                    break;
            }
        // Max would throw without tracks. Events don't count: tracks that end at 0.5 and 1 give 1,
        // even with an event at 2.
        var end = clip.Tracks.Count == 0 ? 0f : clip.Tracks.Max(t => t.End);
        clip.Length = Number(root, "length", end);
        if ((string?)root.Attribute("wrap") is { } wrap)
            if (Enum.TryParse(wrap, ignoreCase: true, out ClipWrap parsed))
                clip.Wrap = parsed;
            else
                Report(root, "CB003", $"'{wrap}' is no way to end a clip");
        return clip;
    }

    private ClipTrack? ReadTrack(XElement element)
    {
        var path = (string?)element.Attribute("on") ?? "";
        var field = (string?)element.Attribute("field") ?? "";
        var keys = ((string?)element.Attribute("keys") ?? "").Split('|', StringSplitOptions.TrimEntries);
        Type? component = null;
        // "Face:Sprite" gives the component Sprite and the path Face; ":Sprite" leaves an empty
        // path, which means the animated object itself.
        if (path.LastIndexOf(':') is >= 0 and var colon)
        {
            component = TypeRegistry.Component(path[(colon + 1)..]);
            if (component is null)
                return Fail(element, "CB001", $"there is no component {path[(colon + 1)..]}");
            path = path[..colon];
        }
        // A single angle turns about Z.
        var (member, axis) = (field, field == "turn" && keys[0].Split(' ').Length == 2 ? 2 : 0);
        // "at.y" gives the member "at" and axis 1; a final g has index 5 and so becomes axis 1
        // too. An unknown letter gives -1, which stays -1 after % 4 and is rejected below.
        if (field.LastIndexOf('.') is > 0 and var dot)
            (member, axis) = (field[..dot], "xyzwrgba".IndexOf(field[^1]) % 4);
        if (axis < 0 || TypeOf(component, member) is not { } type)
            return Fail(element, "CB002", $"{component?.Name ?? "an object"} has no {field}");
        if (!Enum.TryParse((string?)element.Attribute("shape") ?? "smooth", ignoreCase: true, out CurveShape shape))
            return Fail(element, "CB003", "there is no such shape");
        // Bad numbers, uneven keys and falling curve times all arrive here as FormatException and
        // cost only this track.
        try
        {
            // A value has at most four parts, so a track that starts at y (axis 1) may hold three
            // curves at most.
            return ClipTarget.CanBlend(type)
                ? new ClipTrack { Path = path, Component = component, Member = member, FirstAxis = axis, Curves = ReadCurves(keys, shape, 4 - axis) }
                : new ClipTrack { Path = path, Component = component, Member = member, Steps = Array.ConvertAll(keys, key => ReadStep(key, type)) };
        }
        catch (FormatException e)
        {
            return Fail(element, "CB003", e.Message);
        }
    }

    /// <summary>The type of a component's field, or of a value of the object itself; null when there is none of this name.</summary>
    private static Type? TypeOf(Type? component, string member) => component is not null
        ? AuthoredMember.Find(component, member)?.Type
        : member switch
        {
            "at" or "scale" or "turn" => typeof(Vector3),
            "active" => typeof(bool),
            _ => null,
        };

    private static Curve[] ReadCurves(string[] keys, CurveShape shape, int most)
    {
        var rows = Array.ConvertAll(keys, key =>
            Array.ConvertAll(key.Split(' ', StringSplitOptions.RemoveEmptyEntries), part => float.Parse(part, CultureInfo.InvariantCulture)));
        // The first key sets the number of curves. A key with only a time gives 0 and an empty one
        // -1, so both fail the check.
        var count = rows[0].Length - 1;
        if (count < 1 || count > most || rows.Any(row => row.Length != count + 1))
            throw new FormatException("each key needs its time and equally many values, one for each part that moves");
        // Turns rows into columns: "0 10 20 | 1 30 40" becomes one curve through 10 and 30 and
        // another through 20 and 40.
        var curves = new Curve[count];
        for (var i = 0; i < count; i++)
            curves[i] = new Curve(shape, Array.ConvertAll(rows, row => (row[0], row[i + 1])));
        return curves;
    }

    private static (float, object?) ReadStep(string key, Type type)
    {
        // Only the first space separates, so that "0.5 Hello world" keeps the text "Hello world".
        // Without a space the whole key is the time and the value is an empty text.
        var gap = key.IndexOf(' ');
        var text = gap < 0 ? "" : key[(gap + 1)..];
        if (!ValueText.TryParse(type, text, out var value))
            throw new FormatException($"'{text}' is no {type.Name}");
        return (float.Parse(gap < 0 ? key : key[..gap], CultureInfo.InvariantCulture), value);
    }

    private float Number(XElement element, string attribute, float standard)
    {
        if ((string?)element.Attribute(attribute) is not { } text)
            return standard;
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value))
            return value;
        Report(element, "CB003", $"'{text}' is no number");
        return standard;
    }

    private ClipTrack? Fail(XObject where, string code, string text)
    {
        Report(where, code, text);
        return null;
    }

    /// <summary>
    /// The line number is 0 unless the XML was loaded with line information.
    /// </summary>
    private void Report(XObject where, string code, string text) =>
        Errors.Add(new ContentError(file, ((IXmlLineInfo)where).LineNumber, code, text));
}
