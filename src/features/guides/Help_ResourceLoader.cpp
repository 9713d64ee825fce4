#include "features/guides/Help_ResourceLoader.h"

#include "data/schema/QFGoodsType.h"
#include "engine/scene/FieldList.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/words/Says.h"
#include "features/guides/HelpPicture.h"

namespace gh {
namespace {

const TemplateComponent<Help_ResourceLoader> registered("Help_ResourceLoader");

struct Growth {
    int32_t quality = 0, level = 0, powerup = 0, legendGroup = 0;
};

// Things of one kind on a page, one place each.
struct PagePictures {
    std::string_view page;
    std::string_view path;  // In which {0} counts them from 1.
    HelpPicture::Kind kind;
    int32_t ids[18];  // Up to the first 0.
    float size;
    uint32_t marks = HelpPicture::kUsual;
    Growth growth = {};
};

constexpr int32_t Id(QFGoodsType::Type type) {
    return static_cast<int32_t>(type);
}

using enum HelpPicture::Kind;
using enum HelpPicture::Marks;
using enum QFGoodsType::Type;

constexpr uint32_t kBare = kNoLevel | kNoCard | kNoStars;  // Marks on so small an icon can't be read.

constexpr PagePictures kPictures[] = {
    {"Help_Advances_Dungeon", "InfoImgBottom/MaterialIcon_{0}", Soul, {20010, 20021, 20022, 20023, 20024, 20025}, 120},
    {"Help_Advances_Soul", "InfoImgTop/MaterialIcon_{0}", Soul, {20010, 20021, 20022, 20023, 20024, 20025}, 120},
    {"Help_Advances_Soul", "InfoImgBottom/Exchange/1/ItemIcon", Soul, {20021}, 140},
    {"Help_Advances_Hero", "InfoImgTop/Material/{0}/ItemIcon", Soul, {20010, 20021}, 140},
    {"Help_Advances_Hero", "InfoImgTop/Material/3/Uniticon", Hero, {163246}, 110, kNoPowerup | kNoLevel | kNoCard},
    {"Help_Advances_Hero", "InfoImgTop/Icon1", Hero, {173494}, 150, kNoCard, {4}},
    {"Help_Advances_Hero", "InfoImgTop/Advances/Hero", AdvancedHero, {173494}, 420},
    {"Help_Dungeon_Info",
     "InfoImgBottom/1/Icon_Frame{0}/Item",
     Goods,
     {Id(GOLD), Id(CRYSTAL), Id(ACTION_POINT)},
     120,
     kNoFrame},
    {"Help_BossRaid_Reward", "InfoImgTop/Images2/Icon_Frame1/Item", Goods, {Id(GOLD)}, 120, kNoFrame},
    {"Help_GuildBattle_WinningCondition",
     "InfoImgTop/Images2/Icon_Frame1/Item",
     Goods,
     {Id(GUILD_POINT)},
     90,
     kNoFrame},
    {"Help_GuildBattle_WinningCondition", "InfoImgBottom/Icon_Frame1/Item", Goods, {Id(HONORS_POINT)}, 80, kNoFrame},
    {"Help_GuildBattle_WinningCondition", "InfoImgBottom/Icon_Frame2/Item", Goods, {Id(CORE_HEXA)}, 90, kNoFrame},
    {"Help_GuildBattle_WinningCondition", "InfoImgBottom/Icon_Frame3/Item", Goods, {Id(CORE_PENTA)}, 90, kNoFrame},
    {"Help_NewGuildBattle_Join",
     "InfoImgTop/Icon{0}",
     Hero,
     {352245, 272333, 163246},
     92.4f,
     kNoLevel | kNoCard | kMirrored,
     {6}},
    {"Help_SkyCastle_Battle", "InfoImgTop/Icon1", Hero, {352245}, 110, kNoLevel | kNoCard | kMirrored, {6}},
    {"Help_SkyCastle_Battle", "InfoImgTop/Icon2", Hero, {272333}, 138, kNoLevel | kNoCard | kMirrored | kBoss, {6}},
    {"Help_SkyCastle_Battle", "InfoImgTop/Icon3", Hero, {163246}, 110, kNoLevel | kNoCard | kMirrored, {6}},
    {"Help_Hero_Evolve", "InfoImgTop/Mix_Images/Icon{0}", Hero, {243397, 442195}, 116, kUsual, {4, 30, 5}},
    {"Help_Hero_Evolve", "InfoImgTop/Mix_Result/Icon1", Hero, {243397}, 132, kUsual, {5, 1}},
    {"Help_Hero_Master", "InfoImgTop/Icon1", Hero, {473245}, 135, kUsual, {4, 30}},
    {"Help_Hero_PowerUp", "InfoImgTop/Icon1", Hero, {272333}, 135, kNoLevel | kNoCard, {4}},
    {"Help_Hero_PowerUp", "InfoImgTop/Mix_Images/Icon1", Hero, {272333}, 116, kNoLevel | kNoCard, {4}},
    {"Help_Hero_PowerUp", "InfoImgTop/Mix_Images/Icon2", Hero, {232211}, 116, kNoLevel | kNoCard, {3}},
    {"Help_Hero_Trance", "InfoImgTop/Icon{0}", Hero, {172247, 172247}, 105, kNoCard, {6, 40}},
    {"Help_Hero_Trance", "InfoImgTop/Mix_Images/Icon{0}", Hero, {172247, 172247}, 116, kNoLevel | kNoCard, {6}},
    {"Help_Seal_Info", "InfoImgTop/Icon1_Frame", Hero, {262391}, 95, kNoCard, {6, 40}},
    {"Help_Seal_Info", "InfoImgTop/Icon2_Frame", Hero, {262391}, 95, kNoLevel | kNoCard, {6}},
    {"Help_Seal_Info", "InfoImgTop/Icon4_Frame", Hero, {262391}, 138, kNoLevel | kNoCard, {6}},
    {"Help_Skill_Info", "InfoImgTop/SkillIcon_1", FirstSkill, {472242}, 112},
    {"Help_Skill_Info", "InfoImgTop/SkillIcon_2", SecondSkill, {472242}, 112},
    {"Help_Skill_Info", "InfoImgTop/SkillIcon_3", AdvancedSkill, {472242}, 112, kAwakened | kLocked},
    {"Help_Skill_Info", "InfoImgBottom/SkillIcon_1", WeaponSkill, {472242}, 112},
    {"Help_Skill_Info", "InfoImgBottom/SkillIcon_2", ArmorSkill, {472242}, 112},
    {"Help_Skill_Info", "InfoImgBottom/SkillIcon_3", AccessorySkill, {472242}, 112},
    {"Help_Skill_Awaken", "InfoImgTop/Mix_Result/Icon1Skill", FirstSkill, {532106}, 132, kUsual, {6}},
    {"Help_Skill_Awaken", "InfoImgTop/Mix_Result/Icon2Skill", AdvancedSkill, {532106}, 132, kAwakened, {6}},
    {"Help_Skill_Awaken", "InfoImgTop/Mix_Images/Icon{0}", Hero, {532106, 172308}, 116, kNoCard, {6}},
    {"Help_Skill_Awaken", "InfoImgTop/Mix_Result/HeroIcon1", Hero, {532106}, 54, kBare, {6}},
    {"Help_Skill_Awaken", "InfoImgTop/Mix_Result/HeroIcon2", Hero, {532106}, 54, kBare, {6}},
    {"Help_Skill_enhancement", "InfoImgTop/Mix_Result/Icon1Skill", FirstSkill, {172202}, 132, kEnhanced, {6, 40}},
    {"Help_Skill_enhancement", "InfoImgTop/Mix_Result/Icon2Skill", SecondSkill, {172202}, 132, kEnhanced, {6, 40}},
    {"Help_Skill_enhancement", "InfoImgTop/Mix_Images/Icon1", Hero, {172202}, 116, kEnhanced, {6, 40}},
    {"Help_Skill_enhancement", "InfoImgTop/Mix_Images/Icon2", Hero, {172202}, 116, kUsual, {4, 1}},
    {"Help_Skill_enhancement", "InfoImgTop/Mix_Result/HeroIcon{0}", Hero, {172202, 172202}, 54, kBare, {6, 40}},
    {"Help_Skill_Trait", "InfoImgTop/Row3/Awakened_SkillIcon_1", WeaponSkill, {472242}, 129},
    {"Help_Skill_Trait", "InfoImgTop/Row3/Awakened_SkillIcon_2", ArmorSkill, {472242}, 129},
    {"Help_Skill_Trait", "InfoImgTop/Row3/Awakened_SkillIcon_3", AccessorySkill, {472242}, 129},
    {"Help_Skill_Trait", "InfoImgTop/Row2/EquipIcon_{0}", Equipment, {31100, 31200, 31301}, 124},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel1", Jewel, {203}, 36, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel2_1", Jewel, {501}, 36, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel2_2", Jewel, {401}, 36, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel2_3", Jewel, {401}, 36, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel3_1", Jewel, {401}, 36, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel3_2", Jewel, {502}, 36, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel3_3", Jewel, {203}, 36, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel1Frame", Jewel, {200}, 43, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel2_1Frame", Jewel, {500}, 43, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel2_2Frame", Jewel, {400}, 43, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel2_3Frame", Jewel, {400}, 43, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel3_1Frame", Jewel, {400}, 43, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel3_2Frame", Jewel, {500}, 43, kNoLevel},
    {"Help_Skill_Trait", "InfoImgTop/Row2/Jewel/Jewel3_3Frame", Jewel, {200}, 43, kNoLevel},
    {"Help_Rune_Info", "InfoImgTop/RuneIcon", Rune, {10001}, 110, kNoLevel, {1}},
    {"Help_Rune_Info", "InfoImgBottom/RuneIcon", Rune, {80101}, 115, kNoLevel, {2}},
    {"Help_Rune_Powerup", "InfoImgTop/RuneIcon_{0}", Rune, {10001, 10001}, 80, kUsual, {1, 0, 1}},
    {"Help_Rune_Powerup", "InfoImgTop/RuneIcon_3", Rune, {10001}, 100, kUsual, {1, 0, 2}},
    {"Help_Rune_Powerup", "InfoImgBottom/RuneIcon", Rune, {10001}, 100, kUsual, {1, 0, 2}},
    {"Help_Rune_Powerup_2", "InfoImgTop/RuneIcon_1", Rune, {10001}, 100, kNoLevel, {1, 0, 1}},
    {"Help_Rune_Powerup_2", "InfoImgTop/RuneIcon_2", Rune, {80101}, 120, kNoLevel, {2}},
    {"Help_Rune_Powerup_2", "InfoImgBottom/RuneIcon", Rune, {80101}, 100, kNoLevel, {2}},
    {"Help_Rune_Slot", "InfoImgBottom/UnitIcon_1", Hero, {172247}, 120, kNoLevel | kNoCard | kNoStars | kSelected},
    {"Help_Rune_Slot", "InfoImgBottom/UnitIcon_2", Hero, {172247}, 120, kNoLevel | kNoCard | kNoStars | kRuneChecked},
    {"Help_Rune_Slot", "InfoImgTop/RuneIcon", Rune, {80101}, 138, kNoLevel, {2}},
    {"Help_Equip_Info", "InfoImgBottom/{0}_Icon", Equipment, {11100, 22100, 33100, 44100, 65120}, 89.6f, kNoLevel},
    {"Help_Equip_PowerUp", "InfoImgTop/Equip", Equipment, {33100}, 125, kNoLevel},
    {"Help_Equip_PowerUp", "InfoImgTop/Mix_Images/Equip", Equipment, {33100}, 128, kNoLevel},
    {"Help_Equip_PowerUp", "InfoImgTop/Mix_Images/Icon3_Frame", Goods, {Id(GOLD)}, 105},
    {"Help_Equip_Socket",
     "ContentsList/033.Equip_Socket_l_{0}/EquipmentIcon",
     Equipment,
     {64100, 64200, 64301, 64130, 64220, 64331, 64110, 64210, 64311, 64140, 64240, 64341, 64120, 64230, 64321, 64150,
      64250, 64351},
     62,
     kBare},
    {"Help_Equip_Socket",
     "ContentsList/JewelFrames/1/1-1/JewelFrame{0}",
     Jewel,
     {100, 200, 300, 400, 500, 600},
     65,
     kNoLevel},
    {"Help_Equip_Socket",
     "ContentsList/JewelFrames/1/1-2/JewelFrame{0}",
     Jewel,
     {100, 200, 300, 400, 500, 600},
     65,
     kNoLevel},
    {"Help_Equip_Socket",
     "ContentsList/JewelFrames/2/2-1/JewelFrame{0}",
     Jewel,
     {100, 200, 300, 400, 500, 600},
     65,
     kNoLevel},
    {"Help_Equip_Socket",
     "ContentsList/JewelFrames/2/2-2/JewelFrame{0}",
     Jewel,
     {100, 200, 300, 400, 500, 600},
     65,
     kNoLevel},
    {"Help_Equip_Socket",
     "ContentsList/JewelFrames/3/3-1/JewelFrame{0}",
     Jewel,
     {100, 200, 300, 400, 500, 600},
     65,
     kNoLevel},
    {"Help_Equip_Socket",
     "ContentsList/JewelFrames/3/3-2/JewelFrame{0}",
     Jewel,
     {100, 200, 300, 400, 500, 600},
     65,
     kNoLevel},
    {"Help_Equip_SocketInfo", "InfoImgTop/Frames/{0}", Jewel, {100, 200, 300, 400, 500, 600}, 85, kNoLevel},
    {"Help_Equip_SocketInfo",
     "InfoImgTop/Jewels/{0}Icon_Frame",
     Jewel,
     {101, 201, 301, 401, 501},
     76,
     kNoLevel | kFramed},
    {"Help_Jewel_Info", "InfoImgTop/{0}Icon_Frame", Jewel, {101, 102, 103, 606}, 88, kNoLevel | kFramed},
    {"Help_Jewel_Info", "InfoImgBottom/{0}Icon_Frame", Jewel, {101, 201, 301, 401, 501}, 88, kNoLevel | kFramed},
    {"Help_Jewel_Option",
     "ContentsList/102.Jewel_Option_l_{0}/frameGroup/Jewel",
     Jewel,
     {101, 201, 301, 401, 501, 102, 202, 302, 402, 502, 103, 203, 303, 403, 503},
     88,
     kNoLevel | kFramed},
    {"Help_Jewel_PowerUp", "InfoImgBottom/{0}Icon_Frame", Jewel, {102, 203, 501, 302, 401}, 88, kFramed, {0, 0, 6, 1}},
    {"Help_Jewel_PowerUp", "InfoImgTop/Mix_Jewel/Jewel{0}", Jewel, {302, 302, 303, 301}, 88, kUsual, {0, 0, 1}},
    {"Help_Jewel_PowerUp", "InfoImgTop/UpgradeImage/Jewel5", Jewel, {301}, 95, kUsual, {0, 0, 2}},
    {"Help_JewelAlchemy", "InfoImgTop/Alchemy_Jewel/Jewel{0}", Jewel, {301, 203, 501, 101}, 75, kUsual, {0, 0, 6}},
    {"Help_JewelAlchemy", "InfoImgTop/UpgradeImage/Jewel5", Jewel, {101}, 110, kUsual, {0, 0, 6, 1}},
    {"Help_JewelCombine", "InfoImgTop/Combine_Jewel/Jewel{0}", Jewel, {101, 203, 501, 302}, 75, kUsual, {0, 0, 6}},
    {"Help_JewelCombine", "InfoImgTop/UpgradeImage/Jewel5", Jewel, {101}, 110, kCombined, {0, 0, 6}},
    {"Help_Level_Up", "InfoImgTop/UnitIcon_{0}", Pet, {25001, 25001}, 110, kNoLevel},
    {"Help_Level_Up", "InfoImgTop/UnitIcon_3", Pet, {25001}, 130, kNoLevel},
    {"Help_PetBoss", "InfoImgTop/Unit_1/UnitIcon_1", Pet, {31001}, 110, kNoLevel},
    {"Help_PetBoss", "InfoImgTop/Unit_1/UnitIcon_2", Pet, {31001}, 130, kNoLevel | kLeader},
    {"Help_PetBoss", "InfoImgTop/Unit_2/UnitIcon_1", Pet, {25001}, 110, kNoLevel},
    {"Help_PetBoss", "InfoImgTop/Unit_2/UnitIcon_2", Pet, {25001}, 130, kNoLevel | kLeader},
    {"Help_PetBoss", "InfoImgTop/Unit_3/UnitIcon_1", Pet, {24001}, 110, kNoLevel},
    {"Help_PetBoss", "InfoImgTop/Unit_3/UnitIcon_2", Pet, {24001}, 130, kNoLevel | kLeader},
    {"Help_PetCombination", "InfoImgTop/Unit_{0}/PetIcon", Pet, {33001, 31001, 32001}, 100, kNoLevel},
    {"Help_Pet_Effect", "InfoImgTop/UnitIcon_{0}", Pet, {31001, 25001, 24001}, 130, kNoLevel},
    {"Help_Pet_Effect_Info", "InfoImgTop/UnitIcon", Pet, {31001}, 140, kNoLevel},
    {"Help_Pet_Effect_Info", "InfoImgBottom/UnitIcon", Pet, {31001}, 50, kNoLevel},
    {"Help_Pet_Hatch", "InfoImgTop/UnitIcon", Pet, {24001}, 140, kNoLevel},
    {"Help_PetInfo", "InfoImgTop/Image_1/Icon", Goods, {Id(PET_POINT)}, 70, kNoFrame},
    {"Help_PetInfo", "InfoImgBottom/Image_1/Icon", Goods, {Id(PET_POINT)}, 70, kNoFrame},
    {"Help_PetInfo", "InfoImgTop/Image_2/Icon", Egg, {1001}, 90},
    {"Help_PetInfo", "InfoImgBottom/EggIcon2", Egg, {1001}, 120},
    {"Help_PetInfo", "InfoImgBottom/EggIcon1", Egg, {2001}, 140},
    {"Help_TreasureTower_Info", "InfoImgTop/Images2/Icon1", HeroScroll, {5019}, 93, kNoStars},
    {"Help_TreasureTower_Info", "InfoImgTop/Images2/Icon2", Goods, {Id(CRYSTAL)}, 120, kNoFrame},
    {"Help_TreasureTower_Info", "InfoImgTop/Images2/Icon3", Jewel, {606}, 93, kNoLevel},
    {"Help_TreasureTower_Info", "InfoImgTop/Images2/Icon4", Goods, {Id(GOLD)}, 120, kNoFrame},
};

void ForEachPicture(const Help_ResourceLoader& loader, const auto& action) {
    for (const PagePictures& row : kPictures) {
        if (row.page != loader.page) continue;
        for (int32_t number = 1; const int32_t id : row.ids) {
            if (id == 0) break;
            GameObject* place = loader.Find(Format(row.path, number++));
            if (!place) continue;
            const Growth& growth = row.growth;
            action(*place, HelpPicture{.kind = row.kind,
                                       .id = id,
                                       .size = {row.size, row.size},
                                       .marks = row.marks,
                                       .quality = growth.quality,
                                       .level = growth.level,
                                       .powerup = growth.powerup,
                                       .legendGroup = growth.legendGroup});
        }
    }
}

// Who reads them must not take them for things of the player.
void TellAsExamples(GameObject& pictures) {
    std::vector<std::string> words;
    pictures.ForEachInChildren<Told>([&](const Told& picture) { words.push_back(picture.InWords()); });
    std::erase(words, "");
    if (!words.empty()) Says::On(pictures, "For example: " + Strings::Join(words, "; "));
}

}  // namespace

void Help_ResourceLoader::Fields(FieldList& field) {
    field("page", page);
}

void Help_ResourceLoader::Awake() {
    ForEachPicture(*this, [](GameObject& place, const HelpPicture& picture) { picture.ShowOn(place); });
    for (const std::string_view row : {"InfoImgTop", "InfoImgBottom"}) {
        if (GameObject* pictures = Object().FindOptional(row)) TellAsExamples(*pictures);
    }
}

void Help_ResourceLoader::OnDestroy() {
    ForEachPicture(*this, [](GameObject& place, const HelpPicture&) { HelpPicture::Clear(place); });
}

}  // namespace gh
