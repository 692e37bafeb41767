/*
 * CheckAutotiling has an empty body, so calling it changes nothing.
 */
namespace Plinder;

public sealed partial class TileMap
{
    private void CheckAutotiling() { }
}
