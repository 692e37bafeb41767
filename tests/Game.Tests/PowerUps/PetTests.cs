/*
 * Runs the pets on a simulated stage and checks what they leave behind. Most tests build a stage
 * with With, put things on it by template name, step the time on and then compare fruit counts,
 * positions, lives or the sounds heard; two use an enemy's own room instead. Places and times are
 * fixed numbers, so how long a test runs before it asserts is part of what it checks.
 */
using static Plinder.Player;
using static Plinder.Tests.PowerUpStage;

namespace Plinder.Tests;

public class PetTests
{
    [Fact]
    public void Three_pets_at_once_double_none_that_he_has()
    {
        var stage = With(Power.pet_enemy);
        var heard = new List<Power>();
        // Subscribed only after With has given the first pet, so that gift is not in the list. Had
        // the set of three handed out pet_enemy again, it would show up here.
        onTriggerPowerUp += heard.Add;
        stage.Give(Power.multiple_pets);
        Assert.Equal([Power.multiple_pets, Power.pet_ice, Power.fruit_pet], heard);
        Assert.Single(stage.Scene.FindAll<PowerUpPet>());
    }

    [Fact]
    public void The_tongs_fetch_each_fruit_once()
    {
        var stage = With(Power.pet_enemy);
        stage.Put("fruit0", 60, 120);
        stage.Put("fruit1big", 120, 140);
        stage.Seconds(6);
        // The two fruits are worth six together, so fetching either of them twice would push both
        // counters above six.
        Assert.Equal((6, 6), (stage.Player.FruitCount, stage.Player.fruitsPickedUp));
    }

    [Fact]
    public void Once_he_has_won_neither_tongs_nor_a_pea_bring_him_more_fruit()
    {
        var stage = With(Power.pet_enemy);
        var near = stage.Put("fruit0", 60, 120);
        var beside = stage.Put("fruit0", 160, 100);
        // He must have won before any time passes, or the tongs could fetch a fruit first. The pea
        // then starts 30 to the left of the second fruit and moves right towards it, so each fruit
        // has something that would bring it in.
        stage.Player.startBeaming();
        BouncingShot.Template.Launch(beside.Position + new Vector2(-30, -8), new(100, 0));
        stage.Seconds(6);
        Assert.Equal((0, true, true), (stage.Player.FruitCount, near.Active, beside.Active));
        Assert.DoesNotContain("chomp", stage.Sounds);
    }

    [Theory]
    [InlineData("ghostL", false)]
    [InlineData("iceCharger", false)]
    [InlineData("walkerspike", false)]
    [InlineData("mushroomMan", true)]
    public void Tongs_and_cream_cloud_let_be_whom_they_cannot_hurt(string key, bool cloud)
    {
        var room = new EnemyRoom(key);
        var heard = new List<string>();
        SoundManager.instance.Asked += heard.Add;
        // The enemy gets a second to itself before the pet or the cloud arrives. The listener is
        // already on, but the sounds are judged only at the end.
        room.Run(1);
        if (cloud) StaticPetCloud.Template.Copy(null, room.Enemy.Position + new Vector2(0, 40));
        else room.Player.triggerPowerUp(Power.pet_enemy);
        room.Run(4);
        // The tongs are judged by their bites: two can be the fruits, a third would have to be
        // something else. The cloud is judged by its thunder, which must not be heard at all.
        if (cloud) Assert.DoesNotContain("thunder", heard);
        else Assert.InRange(heard.Count(sound => sound == "chomp"), 0, 2);      // it may fetch both fruits
    }

    [Fact]
    public void The_tongs_leave_a_bursting_mother_blob_to_her_young()
    {
        var room = new EnemyOnStage<MotherBlob>(MotherBlob.Template);
        room.HoldPlayerAt(new(30, 60));
        room.Player.triggerPowerUp(Power.pet_enemy);
        room.Stage.Steps(10);
        room.Stomp();
        // Taken right after the stomp. In the 80 steps that follow the mother may drift by less
        // than 4 in height, which fails if the tongs carry her off.
        float place = room.Enemy.Position.Y;
        room.HoldPlayerAt(new(30, 60));
        room.Stage.Steps(80);
        Assert.Equal(place, room.Enemy.Position.Y, 4f);
        Assert.All(room.Enemy.childs, child => Assert.True(child.Position.Y > 16));
    }

    [Fact]
    public void The_net_lays_one_row_at_a_checkpoint_from_left_to_right()
    {
        var stage = With(Power.fruit_pet);
        for (int step = 0; step < 400; step++)
        {
            // Both checkpoints are reported in each of the 400 steps, as a caller would that asks
            // all the time. Only the one at height 100 may get fruits, and only once, or the count
            // below would exceed six.
            stage.Player.CheckFruitPet(new Vector2(112, 100), chunkNr: 3);
            stage.Player.CheckFruitPet(new Vector2(112, 900), chunkNr: 4);
            stage.Steps(1);
        }
        var row = stage.Scene.FindAll<Fruit>().Select(fruit => fruit.Position).ToArray();
        Assert.Equal(6, row.Length);
        // Ties the order in the scene to the place: fruit 0 belongs at x 64, fruit 5 at 64 + 80 =
        // 144, all at height 86, which is 14 below the checkpoint. Up to 4 of distance is allowed.
        for (int i = 0; i < row.Length; i++) Assert.InRange(Vector2.Distance(row[i], new(64 + 16 * i, 86)), 0, 4);
    }

    [Theory]
    [InlineData(Power.pet_ice)]
    [InlineData(Power.pet_ice_dd)]
    public void The_ice_cube_packs_thorns_in_snow_until_he_dies(Power kind)
    {
        var stage = With(kind);
        var thorns = stage.Put("generic", 100, 90);
        stage.StepsUntil(() => !thorns.Active, 200);
        // The thorns are switched off, not destroyed, and the snow stands exactly where they were.
        // That is why they can come back after the death below.
        Assert.Equal(thorns.Position, stage.Scene.Find<SnowTile>()!.Position);
        stage.Player.StartDeath(true);
        stage.Steps(20);
        Assert.True(thorns.Active && stage.Scene.Find<SnowTile>() == null);
    }

    [Fact]
    public void The_ice_cube_does_not_crush_whom_it_finds_in_the_thorns()
    {
        // Being invincible keeps the thorns from killing him, and standing still keeps him among
        // them. A death sound would then point to the snow that is packed round him.
        var stage = With(Power.invincible, Power.pet_ice);
        stage.Player.StopMovement();
        stage.Put("generic", stage.Player.Position.X - 8, 32);
        stage.Seconds(3);
        Assert.DoesNotContain("player_died", stage.Sounds);
    }

    [Fact]
    public void The_cloud_that_is_sent_to_a_place_leaves_one_cloud_there()
    {
        var stage = With();
        stage.Put("PetCloud", 50, 50).Get<PetCloud>()!.AddNewTargetPosition(new(150, 100));
        stage.Seconds(3);
        // Single throws when there is no cloud or more than one, so this checks the number as well
        // as the place.
        Assert.InRange(Vector2.Distance(stage.Scene.FindAll<StaticPetCloud>().Single().Position, new(150, 100)), 0, 4);
    }

    [Theory]
    [InlineData(Power.pet_enemy_dd)]
    [InlineData(Power.fruit_pet_dd)]
    [InlineData(Power.cloud_pet_dd)]
    public void The_badge_shows_the_life_that_a_death_has_cost_until_it_is_taken(Power kind)
    {
        var stage = With(kind);
        var badge = stage.Scene.Find<PowerUpHeartsController>()!.badge;
        stage.Seconds(1);
        // The frame is one less than the lives: 2 stands for three lives, 1 for two.
        Assert.Equal((true, 2), (badge.Visible, badge.Frame));
        stage.Player.StartDeath(true);
        stage.StepsUntil(stage.Player.IsAlive);
        stage.Seconds(1);
        Assert.Equal((true, 2), (badge.Visible, badge.Frame));
        // The life is paid about three seconds after he is back, so at 1 second the badge still
        // shows the old number and at 3.1 seconds the new one.
        stage.Seconds(2.1f);
        Assert.Equal((true, 1), (badge.Visible, badge.Frame));
    }

    [Fact]
    public void After_a_death_the_last_heart_bursts_before_the_life_is_taken()
    {
        var stage = With(Power.pet_enemy_dd);
        stage.Listen();
        var pet = stage.Scene.Find<PowerUpPet>()!;
        // Hearts without a sprite name are in the scene but show nothing, so they are left out of
        // the count.
        int Shown() => stage.Scene.FindAll<PowerUpHeart>().Count(heart => heart.Get<SpriteRenderer>()!.Name != null);
        stage.Seconds(4.1f);
        Assert.DoesNotContain("bubble_pop", stage.Sounds);
        stage.Player.StartDeath(true);
        stage.StepsUntil(stage.Player.IsAlive);

        // Times count from his return. At 1.35 seconds two hearts show; at 2.9 all three do and
        // the pop has been heard, though the pet still has three lives; at 3.45 hearts and lives
        // are both down to two.
        stage.Seconds(1.35f);
        Assert.Equal(2, Shown());
        stage.Seconds(1.55f);
        Assert.Equal((3, 3, true), (Shown(), pet.deathDefyingPetLives, stage.Sounds.Contains("bubble_pop")));
        stage.Seconds(0.55f);
        Assert.Equal((2, 2), (Shown(), pet.deathDefyingPetLives));
    }
}
