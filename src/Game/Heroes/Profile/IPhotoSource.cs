namespace Shopvane;

/// <summary>Where photos of the player come from: the computer's own pictures, or a camera.</summary>
public interface IPhotoSource
{
    /// <summary>Lets the player choose, and leaves a small square picture in a file.</summary>
    /// <param name="done">Hears between two frames whether there is one.</param>
    void Take(string file, Action<bool> done);

    /// <summary>A photo as a round portrait; null for what is no picture.</summary>
    Texture? Read(byte[] photo);

    /// <summary>Any other picture, as it is; null for what is none.</summary>
    Texture? ReadWhole(byte[] picture) => Read(picture);
}
