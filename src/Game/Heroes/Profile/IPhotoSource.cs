namespace Shopvane;

/// <summary>Where photos of the player come from: the computer's own pictures, or a camera.</summary>
public interface IPhotoSource
{
    /// <summary>Lets the player choose a photo, and saves it as a small square picture.</summary>
    /// <param name="done">Called between two frames, with whether there is a photo.</param>
    void Take(string file, Action<bool> done);

    /// <summary>Reads a photo as a round portrait; null if it isn't a picture.</summary>
    Texture? Read(byte[] photo);

    /// <summary>Reads any other picture as it is; null if it isn't one.</summary>
    Texture? ReadWhole(byte[] picture) => Read(picture);
}
