using Silk.NET.OpenGL;

namespace Shopvane.Engine.Desktop;

/// <summary>Takes a picture of what has been drawn so far, and blurs it by making it small and larger again. That needs no shader and costs little.</summary>
internal sealed class BlurredScreen(GL gl)
{
    private const int Halvings = 3;

    private readonly (uint Buffer, uint Texture)[] sizes = new (uint, uint)[Halvings];
    private int width, height;

    /// <summary>Returns the texture with the blurred picture.</summary>
    public uint Take(int screenWidth, int screenHeight)
    {
        if ((width, height) != (screenWidth, screenHeight))
            Resize(screenWidth, screenHeight);
        Copy(0, sizes[0].Buffer, 0, 1);
        for (var i = 1; i < Halvings; i++)
            Copy(sizes[i - 1].Buffer, sizes[i].Buffer, i, i + 1);
        for (var i = Halvings - 1; i > 0; i--)
            Copy(sizes[i].Buffer, sizes[i - 1].Buffer, i + 1, i);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        return sizes[0].Texture;
    }

    private void Copy(uint from, uint to, int fromHalvings, int toHalvings)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        gl.BlitFramebuffer(
            0, 0, width >> fromHalvings, height >> fromHalvings, 0, 0, width >> toHalvings, height >> toHalvings,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
    }

    private unsafe void Resize(int newWidth, int newHeight)
    {
        (width, height) = (newWidth, newHeight);
        for (var i = 0; i < Halvings; i++)
        {
            if (sizes[i].Buffer == 0)
                sizes[i] = (gl.GenFramebuffer(), gl.GenTexture());
            gl.BindTexture(TextureTarget.Texture2D, sizes[i].Texture);
            gl.TexImage2D(
                TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Math.Max(1, width >> i + 1), (uint)Math.Max(1, height >> i + 1), 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, 0);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, sizes[i].Buffer);
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, sizes[i].Texture, 0);
        }
    }
}
