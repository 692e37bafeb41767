namespace Plinder;

public sealed partial class LoadAndStoreRemoteTexture : Component
{
    public static LoadAndStoreRemoteTexture? instance;

    public void LoadTexture() { }
}
