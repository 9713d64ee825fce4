// Whatever an id in the sample tables names must be there: rows, pictures, models, sounds and words.

#include <gmock/gmock.h>

#include <regex>

#include "References.h"
#include "TableWalk.h"
#include "data/ProtoLoader.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/SkillRows.h"
#include "engine/base/Folders.h"
#include "engine/text/Format.h"
#include "net/QFSecManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "support/GameTest.h"

namespace gh {
namespace {

// What is meant to name nothing: one id of a field, or with "*" a field that only sounds like a reference.
constexpr struct {
    std::string_view field, id, reason;
} kDangling[] = {
    {"order_id", "*", "a place in a list"},
    {"unit_list_id", "*", "a boss's grade and purpose in one number"},
    {"sub_popup_id", "*", "a switch"},
    {"action_id", "*", "a kind of action"},
    {"product_id", "*", "the phone's store knows it"},
    {"event_id", "*", "the server knows it"},
    {"contents.img_id", "*", "a part of the screen's template"},
    {"bonus_img_id", "*", "a part of the screen's template"},
    {"reward_rank_arena.img_id", "*", "a part of the screen's template"},
    {"reward_rank_boss_raid.img_id", "*", "a part of the screen's template"},
    {"time_bonus_reward_info.img_id", "*", "a part of the screen's template"},
    {"two_year_anniversary_event.img_id", "*", "a part of the screen's template"},
    {"three_year_anniversary.img_id", "*", "a part of the screen's template"},
    {"shop_package.img_id", "*", "nothing reads it"},
    {"gacha_point.img_id", "*", "nothing reads it"},
    {"bonus_id", "*", "nothing reads it"},
    {"pattern_se_id", "*", "nothing reads it"},
    {"pattern_icon", "*", "nothing reads it"},
    {"skilldesc_ui_id", "*", "nothing reads it"},
};

bool MayDangle(std::string_view field, std::string_view id) {
    return std::ranges::any_of(kDangling, [=](const auto& one) { return IsNamed(field, one.field) && id == one.id; });
}

class ReferencesTest : public GameTest {
protected:
    using Problems = std::vector<std::string>;

    Problems Broken() const {
        Problems problems;
        const std::vector<TableRecord> records = RecordsOf(*tables);
        const std::vector<Reference> references = ReferencesAmong(records);
        for (const TableRecord& record : records) {
            for (const auto& [field, values] : record.fields) {
                for (const Reference& reference : references) {
                    if (!IsNamed(field, reference.field)) continue;
                    for (const std::string& id : values) {
                        if (id == "0" || MayDangle(field, id) || reference.kind.exists(id, record)) continue;
                        problems.push_back(Format("{0}: {1} is {2}: no such {3}", record.place, field, id,
                                                  Format(reference.kind.name, id)));
                    }
                }
            }
        }
        return problems;
    }

    // As the file holds them; the client adds rows of its own.
    std::unique_ptr<GhRSC> tables = ProtoLoader::loadEncryptObjectFromPath<GhRSC>(
        Folders::Get().built / "GhRSC.dat", QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
};

TEST_F(ReferencesTest, EveryIdNamesWhatIsThere) {
    for (const std::string& problem : Broken()) ADD_FAILURE() << problem;
}

TEST_F(ReferencesTest, AWrongIdIsToldWithTableRowAndField) {
    tables->unit->dic.At(10003).img_id = 7;
    tables->dungeon->dic.At(2).list[3].boss = 8;
    tables->active_skill->dic.At(101).activeSkillPatternInfo[1].target = 9;
    EXPECT_THAT(Broken(), testing::IsSupersetOf({"unit 10003: unit.img_id is 7: no such picture",
                                                 "dungeon 2, list 4: dungeon.list.boss is 8: no such unit",
                                                 "active_skill 101, activeSkillPatternInfo 2: "
                                                 "active_skill.activeSkillPatternInfo.target is 9: no such target"}));
}

// The client finds a row by its key, and goes on with the id in the row.
TEST_F(ReferencesTest, EveryRowKnowsItsKey) {
    for (const TableRecord& record : RecordsOf(*tables)) {
        const auto& fields = record.fields;
        if (fields.size() < 2 || !fields[0].name.ends_with(".key") || fields[0].name == "arenaBuff.key") continue;
        if (fields[1].name.ends_with("id")) EXPECT_EQ(fields[1].values, fields[0].values) << record.place;
    }
}

// Prices, what screens take by an id of their own, and the magic socket that the help book tells of. And what is said
// to serve as a price does.
TEST_F(ReferencesTest, WhatIsAskedForCanBeHad) {
    using enum QFGoodsType::Type;
    auto [given, taken] = GoodsAmong(RecordsOf(*tables));
    taken.insert({{CARD_INSTANT, UserStat::CARD_INSTANT_NORMAL},
                  {CARD_INSTANT, UserStat::CARD_INSTANT_LEGEND},
                  {EQUIPMENT_POWERUP_TICKET, UserStat::EQUIPMENT_MAX_POWERUP},
                  {POWERUP_STONE_BREAKOUT, UserStat::BLESSED_TRANSCEND_STONE}});
    given.insert({{GACHA_POINT, 101}, {GACHA_POINT, 201}, {GACHA_POINT, 301}});  // They come with summons.
    for (const auto& [type, id] : taken) {
        if (type != UNIT) EXPECT_TRUE(given.contains({type, id})) << "goods " << static_cast<int>(type) << " " << id;
    }
    for (const auto& [id, soul] : tables->advances_soul->dic) {
        const std::string summary = QFGoodsTypeInstance::GetItemSummary(ADVANCES_SOUL, id);
        EXPECT_EQ(summary.ends_with("helps to call an advanced hero."), taken.contains({ADVANCES_SOUL, id})) << summary;
    }
    constexpr auto kMagic = static_cast<int32_t>(Jewel::JEWEL_SHAPE::RAINBOW);
    EXPECT_TRUE(std::ranges::any_of(tables->fixed_equipment_info->tDic,
                                    [](const auto& gift) { return gift.value.socket_4 == kMagic; }));
}

// So that no new table is forgotten, with rows or without.
TEST_F(ReferencesTest, EveryFieldThatSoundsLikeAReferenceIsDeclared) {
    const std::vector<Reference> references = ReferencesAmong({});
    const std::regex soundsLikeOne(".*(_id|_ids|_id_list|imgid|icon)(_[0-9])?");
    for (const std::string& name : FieldNames()) {
        const auto isItsName = [&](const Reference& reference) { return IsNamed(name, reference.field); };
        EXPECT_TRUE(!std::regex_match(name, soundsLikeOne) || MayDangle(name, "*") ||
                    std::ranges::any_of(references, isItsName))
            << "What does " << name << " name? Say it in References.cpp";
    }
}

}  // namespace
}  // namespace gh
