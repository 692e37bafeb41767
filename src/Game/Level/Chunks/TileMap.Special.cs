namespace Plinder;

/// <summary>
/// What goes beyond the chunk's own file: a special chunk on top, a bonus room at its side, enemies come again.
/// </summary>
public sealed partial class TileMap
{
    private static readonly string[] REWARD_POWERUP_CHUNKS =
    [
        "Levels/SpecialChunks/reward_powerup", "Levels/SpecialChunks/reward_powerup_2", "Levels/SpecialChunks/reward_powerup_3",
        "Levels/SpecialChunks/reward_powerup_4", "Levels/SpecialChunks/reward_powerup_5", "Levels/SpecialChunks/reward_powerup_6",
        "Levels/SpecialChunks/reward_powerup_7",
    ];
    private static readonly string[] MISSING_KING_CHUNKS =
        ["Levels/SpecialChunks/missing_king_poster", "Levels/SpecialChunks/missing_king_poster2",
            "Levels/SpecialChunks/missing_king_poster3"];
    private static readonly string[] ENABLE_NOTIFICATIONS_CHUNKS = ["Levels/SpecialChunks/enable_notifications"];

    public Level.APPEND_CHUNK appendChunkType;
    public TileMap? appendedChunk;
    public Level.BONUS_ROOM bonusRoomType;
    public SceneObject? bonusRoomGO;

    public void CheckAppendedChunks()
    {
        var paths = appendChunkType switch
        {
            Level.APPEND_CHUNK.REWARD_POWERUP => REWARD_POWERUP_CHUNKS,
            Level.APPEND_CHUNK.MISSING_KING_POSTER => MISSING_KING_CHUNKS,
            Level.APPEND_CHUNK.ENABLE_NOTIFICATIONS => ENABLE_NOTIFICATIONS_CHUNKS,
            _ => null,
        };
        // A list of one is drawn from too: the rest of the day depends on it.
        if (paths != null) CreateAppendedChunk(paths[Globals.levelRNG.Range(0, paths.Length)]);
    }

    private void CreateAppendedChunk(string path)
    {
        appendedChunk = new TileMap { level = level, levelIndexNumber = levelIndexNumber };
        var item = new SceneObject(path).Add(appendedChunk);
        Object.Add(item);
        appendedChunk.LoadLevel(path, 0);
        item.LocalPosition = new Vector2(0, getHeight(true));
    }

    // ---- the room behind the left wall

    protected override void Started() => CheckCreateBonusRoom();

    public bool HaveBonusRoom() => bonusRoomGO != null;

    private void CheckCreateBonusRoom()
    {
        if (bonusRoomType == Level.BONUS_ROOM.NONE) return;
        if (level.bonusRoomAssets.GetBonusRoomPrefab(bonusRoomType) is not { } room)
        {
            Scene.Log.Line($"ERROR! BonusRoomData for type {bonusRoomType} in chunk {chunkName} not found!");
            return;
        }
        foreach (var entrance in Object.GetAll<BonusEntranceBase>()) entrance.OpenForDoor();
        bonusRoomGO = room.template.Copy(Object, room.initialPos);
        bonusRoomGO.Get<BonusRoomBase>()!.Init(this);
    }

    // ---- enemies after a death

    /// <summary>How far up and down an enemy looks for floors and ceilings when it starts.</summary>
    private const float enemySight = 500;

    /// <summary>Enemies made anew but still off. Each starts when all that it looks at is awake, as it was at first.</summary>
    private readonly List<SceneObject> waitingEnemies = [];

    /// <summary>All old enemies are gone; those at or above the player's height stand where they stood at first.</summary>
    public void resetEnemies()
    {
        enemiesInThisChunk.Clear();
        waitingEnemies.Clear();
        foreach (var place in originalPositions)
        {
            if (place.p.Y < level.player.Position.Y) continue;
            var enemy = SpawnEnemy(place.template, place.p, place.path);
            if (level.IsAwakeAround(place.p.Y, enemySight)) continue;
            enemy.Active = false;
            waitingEnemies.Add(enemy);
        }
    }

    internal void StartWaitingEnemies()
    {
        for (int i = 0; i < waitingEnemies.Count && Object.Active; i++)
        {
            var enemy = waitingEnemies[i];
            if (!level.IsAwakeAround(enemy.Position.Y, enemySight)) continue;
            enemy.Active = true;
            waitingEnemies.RemoveAt(i--);
        }
    }

    public void fixEnemyPositions(Vector2 offset)
    {
        for (int i = 0; i < originalPositions.Count; i++)
            originalPositions[i] = originalPositions[i] with { p = originalPositions[i].p + offset };
    }

    public int getNumberOfEnemies() => enemiesInThisChunk.Count;
    public List<int> getListOfIndexesEnemiesNotDead()
        => [.. Enumerable.Range(0, enemiesInThisChunk.Count).Where(isEnemyAtIndexAlive)];
    public bool isEnemyAtIndexAlive(int index)
        => index >= 0 && index < enemiesInThisChunk.Count && enemiesInThisChunk[index].Exists()
            && enemiesInThisChunk[index].Get<IChunkEnemy>() is { IsAlive: true };
}
