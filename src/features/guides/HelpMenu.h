#pragma once

#include <cstdint>
#include <string_view>

namespace gh {

// The menus of the help book that screens open. Each is called like its key in the table "Texts/help_str".
enum class HelpMenu : int32_t {
    None = -9999,
    All = -1,  // The list of categories.
    BattleRule_AttackGauge = 0,
    BattleRule_Target = 1,
    BattleRule_Status = 2,
    Hero_PowerUp = 3,
    Hero_Evolve = 4,
    Hero_Trance = 5,
    Hero_Master = 6,
    Hero_Seal = 7,
    Skill_Info = 8,
    Skill_Trait = 9,
    Skill_Awaken = 10,
    Skill_enhancement = 11,
    Jewel_Info = 12,
    Jewel_PowerUp = 13,
    Jewel_Option = 14,
    Equip_Info = 15,
    Equip_PowerUp = 16,
    Equip_Socket = 17,
    Equip_SocketInfo = 18,
    Dungeon_Info = 19,
    TreasureTower_Info = 21,
    AcientDungeon_Info = 22,
    AcientDungeon_MasterOfTower = 23,
    JewelDungeon_Info = 24,
    Arena_Info = 25,
    Arena_DefHistory = 26,
    Arena_DefSetting = 27,
    BossRaid_Info = 28,
    BossRaid_Reward = 29,
    SkillEffect_ContinuousDmg = 30,
    SkillEffect_Inability = 31,
    Guild_Info = 32,
    SpecialHero_Transcend = 33,
    SpecialHero_Awaken = 34,
    SpecialHero_Evolution = 35,
    SpecialHero_Enhance = 36,
    NewGuildBattle_Join = 40,
    NewGuildBattle_Schedule = 41,
    NewGuildBattle_Rule = 42,
    Pet_Info = 43,
    Pet_Hatch = 44,
    Pet_Effect = 45,
    Pet_Levelup = 46,
    Pet_Combination = 47,
    Jewel_Combine = 48,
    Jewel_Alchemy = 49,
    Rune_Info = 50,
    Rune_Powerup = 51,
    Rune_Slot = 52,
    Secret_Info = 53,
    Secret_Battle = 54,
    Secret_Reward = 55,
    Dungeon_Event = 56,
    Advances_Hero = 57,
    Advances_Soul = 58,
    Advances_Dungeon = 59,
    Card_Make = 60,
    Card_Option = 61,
    WorldRaid_Info = 62,
    WorldRaid_Reward = 63,
    Equip_Transcend = 64,
};

std::string_view NameOf(HelpMenu menu);         // Empty for a number that is no menu, and for None and All.
HelpMenu HelpMenuNamed(std::string_view name);  // Or None.

}  // namespace gh
