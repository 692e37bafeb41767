namespace Plinder;

/// <summary>A character's name under his portrait, the same in every window.</summary>
public static class NamePlate
{
    public static Label Make(int order) => new("", Face.Title, Ink.Red, order);

    public static void ShowName(this Label plate, CharacterManager.CharacterPack pack)
    {
        plate.Text = pack.characterName;
        plate.Ink = pack.isGetAppCharacter ? Ink.White : Ink.Red;
    }
}
