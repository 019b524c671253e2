using Shopvane.Engine;
using Shopvane.Engine.Desktop;

namespace Shopvane.Desktop;

/// <summary>Photos of the player are chosen among the computer's own pictures.</summary>
internal sealed class DesktopPhotos : IPhotoSource
{
    private const int Side = 256;

    public void Take(string file, Action<bool> done) => FileChooser.Open(chosen =>
    {
        var photo = Photos.MakeSquare(File.ReadAllBytes(chosen), Side);
        if (photo is not null)
            File.WriteAllBytes(file, photo);
        done(photo is not null);
    });

    public Texture? Read(byte[] photo) => Photos.ReadRound(photo, Side);
}
