using static Plinder.Languages;

namespace Plinder;

/// <summary>The commands that are one word.</summary>
public sealed partial class KeyboardPopup
{
    private static void ClearTestFlags()
    {
        Globals.testAllElements = Globals.testAllEnemies = Globals.test3Bday = Globals.testAllABBots = false;
        Globals.testNewEnemiesEasy = Globals.testNewEnemiesHard = false;
        Globals.testNewEnemies1 = Globals.testNewEnemies2 = Globals.testNewEnemies3 = false;
        Globals.testAllCasino1 = Globals.testAllCasino2 = Globals.testAllCasino3 = Globals.testAllCasinoFix = false;
        Globals.testAllUpdate16 = Globals.testAllUpdate17 = false;
        Array.Clear(Globals.testAds);
    }

    /// <summary>False for a word that is none of them.</summary>
    private static bool RunWord(string word)
    {
        switch (word)
        {
            case "testalltraps": Only(ref Globals.testAllElements, "test all elements"); break;
            case "testallenemies": Only(ref Globals.testAllEnemies, "test all enemies"); break;
            case "testallenemies2": Only(ref Globals.testAllEnemies2, "test all enemies"); break;
            case "testnewenemieseasy": Only(ref Globals.testNewEnemiesEasy); break;
            case "testnewenemies1": Only(ref Globals.testNewEnemies1); break;
            case "testnewenemies2": Only(ref Globals.testNewEnemies2); break;
            case "testnewenemies3": Only(ref Globals.testNewEnemies3); break;
            case "testnewenemieshard": Only(ref Globals.testNewEnemiesHard); break;
            case "testallcasino1": Only(ref Globals.testAllCasino1); break;
            case "testallcasino2": Only(ref Globals.testAllCasino2); break;
            case "testallcasino3": Only(ref Globals.testAllCasino3); break;
            case "1": Only(ref Globals.testAllABBots); break;
            case "test3bday":
                Outside.Log.Line("test 3bday enemies");
                Globals.test3Bday = true;
                break;
            case "testallcasinofix": Globals.testAllCasinoFix = true; break;
            case "testallupdate16": Globals.testAllUpdate16 = true; break;
            case "testallupdate17": Globals.testAllUpdate17 = true; break;

            case "kwelt":
                Globals.invincible = !Globals.invincible;
                Player.instance?.invulnerable = Globals.invincible;
                break;
            case "testflyby": Globals.debugFlyUp = true; break;

            case "idclearsavedata":
                Outside.Log.Line("clearing save data");
                Outside.Prefs.DeleteAll();
                Outside.Prefs.Save();
                break;
            case "testremovenewchars":
                Outside.Log.Line("Removing New Characters...");
                CharacterManager.Get().RemoveNewCharactersAndSelfies();
                break;
            case "resettutorials": TutorialSystem.ResetAllTutorialFlags(); break;
            case "resetfirstchecktuto": TutorialSystem.DeleteFirstCheckpointCompleted(); break;
            case "resetcupbartuto": TutorialSystem.DeleteCupBarShown(); break;
            case "resetfirstadtuto": TutorialSystem.DeleteFirstAdShown(); break;

            case "testenglish": ChangeLanguage(Language.ENGLISH); break;
            case "testspanish": ChangeLanguage(Language.SPANISH); break;
            case "testchinese": ChangeLanguage(Language.CHINESE); break;
            case "testrussian": ChangeLanguage(Language.RUSSIAN); break;
            case "testgerman": ChangeLanguage(Language.GERMAN); break;
            case "testfrench": ChangeLanguage(Language.FRENCH); break;
            case "testportuguese": ChangeLanguage(Language.PORTUGUESE); break;

            case "defaultadids": GameServices.ChangeAdIDMode(GameServices.AdIDMode.DEFAULT); break;
            case "testadids": GameServices.ChangeAdIDMode(GameServices.AdIDMode.TEST); break;
            case "remoteadids": GameServices.ChangeAdIDMode(GameServices.AdIDMode.REMOTE); break;
            case "enableadslog": GameServices.ADS_DEBUG_ENABLE = true; break;
            case "removeadtesting": Globals.testAllEnemies2 = false; break;
            default:
                int network = Array.FindIndex(TestingAdsText.Networks, name => word == "test" + name);
                if (network < 0) return false;
                Only(ref Globals.testAds[network]);
                break;
        }
        return true;
    }

    /// <summary>Sets one flag, and clears the one that other commands leave standing.</summary>
    private static void Only(ref bool flag, string? line = null)
    {
        if (line != null) Outside.Log.Line(line);
        Globals.testAllEnemies2 = false;
        flag = true;
    }

    private static void CheckTestPowerUp(string word)
    {
        var power = word switch
        {
            "testinvincible" => Player.Power.invincible,
            "testmagnet" => Player.Power.magnet,
            "testshield" => Player.Power.shield,
            "testironsuit" => Player.Power.ironsuit,
            "testpetenemy" => Player.Power.pet_enemy,
            "testpetice" => Player.Power.pet_ice,
            _ => Player.Power.none,
        };
        if (power != Player.Power.none) ActivatePowerUp(power);
    }

    /// <summary>He gets it after each start, for good, until the calendar is opened again.</summary>
    private static void ActivatePowerUp(Player.Power power)
    {
        Globals.testPowerUp = power;
        Flash();
    }
}
