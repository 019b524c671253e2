/*
 * Names three horizontal alignments for text; `Left`, being zero, is the default value.
 */
namespace Shopvane.Engine;

public enum TextAlign
{
    Left,
    Center,
    Right,
}
