using Shopvane.Engine;
using Shopvane.Engine.Desktop;

namespace Shopvane.Desktop;

/// <summary>Makes photos of the player from picture files on the computer.</summary>
/// <param name="choose">Asks for a file.</param>
internal sealed class DesktopPhotos(Action<Action<string>> choose) : IPhotoSource
{
    private const int Side = 256, LargestSide = 640;

    public void Take(string file, Action<bool> done) => choose(chosen =>
    {
        var photo = Photos.MakeSquare(File.ReadAllBytes(chosen), Side);
        if (photo is not null)
            File.WriteAllBytes(file, photo);
        done(photo is not null);
    });

    public Texture? Read(byte[] photo) => Photos.ReadRounded(photo, Side);

    public Texture? ReadWhole(byte[] picture) => Photos.ReadWhole(picture, LargestSide);
}
