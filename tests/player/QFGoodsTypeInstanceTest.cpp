/*
 * Checks how goods, given as a type and a row id, turn into words, amounts, icons and owned
 * things. Most checks run over tables of cases against the real content, so a new kind of goods
 * without its texts, picture or parser row fails here. Calls that meet a missing text report it to
 * Missing, whose list is taken within the test that caused it. Things read from a reply may refer
 * to others by id, which makes the order of reading matter.
 */
#include "player/QFGoodsTypeInstance.h"

#include <fstream>
#include <regex>

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "data/RowTexts.h"
#include "engine/base/Folders.h"
#include "engine/base/Missing.h"
#include "engine/controls/Sprite.h"
#include "engine/display/Sign.h"
#include "engine/text/JSONObject.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "net/replies/GoodsLists.h"
#include "player/UserStat.h"
#include "standin/player/Blocks.h"
#include "support/GameTest.h"

namespace gh {
namespace {

using Goods = QFGoodsTypeInstance;
using enum QFGoodsType::Type;
using enum Goods::AMOUNT_DISPLAY_TYPE;
using QFGoodsTypeInstanceTest = GameTest;

// An id that no row is expected to have. Its digits come back at the end of a summary key when the
// words for it are missing.
constexpr int32_t kUnknownId = 987654;

TEST_F(QFGoodsTypeInstanceTest, AmountsAreWrittenWithTheLabelOfTheirGoods) {
    FillRowTexts(Game::RSC(), "ENG");
    // The amount is a double but is written as a whole number with a comma between thousands. A
    // form outside the known ones, here 6, gives an empty text. Row id 0 asks for the general name
    // of a kind, as in "Scroll for a Hero", and another id for the name of that row. UNIT_APPOINT
    // has no general name, so 0 leaves it empty, and so does an id without a row.
    const struct {
        Goods::AMOUNT_DISPLAY_TYPE form;
        double amount;
        QFGoodsType::Type type;
        int32_t rscId;
        std::string_view text;
    } cases[] = {
        {MUL_AMOUNT, 1234567, GOLD, 0, "x1,234,567"},
        {AMOUNT, 123456789, GOLD, 0, "123,456,789"},
        {PLUS_AMOUNT, 1000, GOLD, 0, "+1,000"},
        {MINUS_AMOUNT, 5, GOLD, 0, "-5"},
        {Goods::AMOUNT_DISPLAY_TYPE{6}, 5, GOLD, 0, ""},
        {NAME_MUL_AMOUNT, 1000, GOLD, 0, "Gold x1,000"},
        {NAME_MUL_AMOUNT, 2, UNIT_TICKET, 0, "Scroll for a Hero x2"},
        {NAME_MUL_AMOUNT, 2, UNIT_TICKET, 1, "Worn Hero Scroll x2"},
        {NAME, 1, UNIT_APPOINT, 0, ""},
        {NAME, 1, UNIT_APPOINT, 10001, "Tamsin Ashgrove"},
        {NAME, 1, UNIT_APPOINT_FIXED, 1, "Odile Marsh"},
        {NAME, 1, UNIT_APPOINT_FIXED, kUnknownId, ""},
        {NAME, 1, BOOSTER_GOLD, 0, "Gold Booster"},
        {NAME, 1, BOOSTER_GOLD, 2, "Gold Booster (3-day)"},
        {NAME, 1, PACKAGE, 1, ""},
    };
    for (const auto& [form, amount, type, rscId, text] : cases)
        EXPECT_EQ(Goods::GetGoodsAmountDisplay(form, amount, type, rscId), text);
}

TEST_F(QFGoodsTypeInstanceTest, SummariesAreFoundByKindOrById) {
    EXPECT_THAT(Goods::GetItemSummary(DIAMOND, 0), testing::HasSubstr("shop"));
    // The third argument selects another text for the same goods, one about the arena in place of
    // the shop.
    EXPECT_THAT(Goods::GetItemSummary(DIAMOND, 0, true), testing::HasSubstr("arena"));
    // When the words are missing, the key itself is returned and also reported to Missing. A kind
    // without any summary, such as ARENA_POINT, gives an empty text and no key.
    EXPECT_EQ(Goods::GetItemSummary(UNIT_APPOINT_FIXED, kUnknownId), "ItemSummary_UnitInfo_987654");
    EXPECT_THAT(Missing::Take(), testing::ElementsAre("words: ItemSummary_UnitInfo_987654"));
    EXPECT_EQ(Goods::GetItemSummary(ARENA_POINT, 0), "");
}

TEST_F(QFGoodsTypeInstanceTest, NoGoodsLackTheirWordsOrFailOnAnUnknownId) {
    // The loop also passes numbers that lie between the goods types, as callers may cast a number
    // from a reply.
    for (int number = 0; number <= static_cast<int>(GACHA_POINT); ++number) {
        const QFGoodsType::Type type{number};
        // An underscore in a name would mean that a raw key was shown in place of words.
        EXPECT_THAT(Goods::GetGoodsName(type, kUnknownId), Not(testing::HasSubstr("_")));
        EXPECT_THAT(Goods::GetGoodsAmountDisplay(NAME, 1, type), Not(testing::HasSubstr("_")));
        const std::string summary = Goods::GetItemSummary(type, kUnknownId);
        // A key is accepted here if it ends in the unknown id. A key without it would mean that
        // the kind as a whole lacks its summary.
        EXPECT_TRUE(!summary.starts_with("ItemSummary_") || summary.ends_with("_987654")) << summary;
        EXPECT_NO_THROW(Goods::CreateGoodsIconSprite(type, Goods::ITEM_UISIZE_TYPE_SMALL, kUnknownId)) << number;
    }
    Missing::Take();  // The numbers between the goods types have no picture.
}

// Whoever adds one to the server learns here what the client lacks for it.
TEST_F(QFGoodsTypeInstanceTest, EachCurrencyOfTheServerIsNamedDrawnCountedAndReceived) {
    const StandIn::Player player({}, Game::RSC(), 0);
    for (const auto& [type, key, shortage] : StandIn::Currency::All()) {
        SCOPED_TRACE(key);
        // These two are excused from having a name and from the check of their picture's words.
        // Picture, count and reply row are still required of them.
        const bool isNamedWhereItIsShown = type == AUTO_PLAY || type == CARD_CORE;
        const std::string name = Goods::GetGoodsName(type, 0);
        EXPECT_TRUE(isNamedWhereItIsShown || !name.empty()) << "A row of player/GoodsTexts.cpp";
        const GameObject* picture = Goods::CreateItemSprite_Custom(type, 50, 50);
        // The test must stop here without a picture, because it is dereferenced below.
        ASSERT_TRUE(picture) << "content/ui/ItemSprites/" << static_cast<int>(type) << ".ui";
        if (!isNamedWhereItIsShown)
            EXPECT_EQ(Sign::WordsFor(picture->Get<Sprite>("").picture), name) << "A line of content/signs.txt";

        UserStat::MyStat().SetStatByJSON(JSONObject::Object({{key, 7}}));
        EXPECT_EQ(Goods::OwnedAmount(type), 7) << "A row of player/UserStat.cpp, and one of player/GoodsAmounts.cpp";

        std::vector<Goods> gains;
        const StandIn::Goods gain{type, 7};
        // The server's own writer makes the block and the client's parser reads it, so a row
        // missing on either side shows up as a wrong or absent gain.
        CommonPacket::ParserSub__goods_itemlist(gains, StandIn::GoodsListsBlock(player, {&gain, 1}), false);
        // The size is tested first, so that gains[0] is not touched when nothing was parsed.
        EXPECT_TRUE(gains.size() == 1 && gains[0].GoodsType == type && gains[0].GoodsQty == 7)
            << "A row of standin/player/GainBlocks.cpp, and one of net/replies/GoodsLists.cpp";
    }
}

TEST_F(QFGoodsTypeInstanceTest, AnItemSpriteAndItsGlowTakeTheSizeAskedFor) {
    // An asked size counts when both sides are given: {200, 0} falls back to the preset 19.2,
    // while {200, 100} is taken. A size type outside the known ones gives 64 by 64. The glow is
    // 90/64 of the longer side, so 64 gives 90, 28.16 gives 39.6, and 200 by 100 gives 281.25.
    const struct {
        Goods::ITEM_UISIZE_TYPE sizeType;
        Vector2 asked, size;
        float glow;
    } cases[] = {
        {Goods::ITEM_UISIZE_TYPE_THUMBNAIL, {0, 0}, {28.16f, 28.16f}, 39.6f},
        {Goods::ITEM_UISIZE_TYPE_XXSMALL, {200, 0}, {19.2f, 19.2f}, 27},
        {Goods::ITEM_UISIZE_TYPE_XXSMALL, {200, 100}, {200, 100}, 281.25f},
        {Goods::ITEM_UISIZE_TYPE{10}, {0, 0}, {64, 64}, 90},
    };
    for (bool isGlow = false; const auto& [sizeType, asked, size, glow] : cases) {
        // The flag alternates, beginning with true. The glow keeps its size when it is switched
        // off, which is why its height is checked in both states.
        isGlow = !isGlow;
        const Ref<GameObject> icon = Goods::CreateGoodsIconSprite(GOLD, sizeType, 0, asked.x, asked.y, isGlow);
        EXPECT_FLOAT_EQ(icon->GetComponent<Sprite>()->width, size.x);
        EXPECT_FLOAT_EQ(icon->GetComponent<Sprite>()->height, size.y);
        EXPECT_FLOAT_EQ(icon->Get<Sprite>("glow").height, glow);
        EXPECT_EQ(icon->Get("glow").ActiveSelf(), isGlow);
        EXPECT_EQ(icon->Get("glow").layer, Game::modelessLayer) << "a popup's camera must see it";
    }
}

TEST_F(QFGoodsTypeInstanceTest, ThingsGetTheIconOfTheirKind) {
    // The kind mostly decides the widget, but for GACHA_POINT the id does: 402 gets an ItemIcon
    // and 101 a plain Sprite. With the last argument of the call set, some kinds are scaled to
    // 0.75 and the others stay at 1.
    const struct {
        QFGoodsType::Type type;
        int32_t rscId;
        std::string_view widget;
        float customScale = 1;
    } cases[] = {
        {UNIT, 10001, "UnitIcon"},
        {UNIT_FRAGMENT, 1, "UnitIcon"},
        {COSTUME_APPOINT, 1, "UnitIcon"},
        {UNIT_APPOINT_FIXED, 1, "UnitIcon", 0.75f},
        {PET_APPOINT, 30001, "PetIcon", 0.75f},
        {EQUIPMENT_APPOINT_FIXED, 1, "ItemIcon"},
        {ADVANCES_SOUL, 1, "AdvancesSoulIcon"},
        {GACHA_POINT, 402, "ItemIcon"},
        {GACHA_POINT, 101, "Sprite"},
    };
    for (const auto& [type, rscId, widget, customScale] : cases) {
        const Ref<GameObject> icon =
            Goods::CreateGoodsIconSprite(type, Goods::ITEM_UISIZE_TYPE_SMALL, rscId, 0, 0, true, true);
        EXPECT_EQ(icon->GetComponent<Component>()->ClassName(), widget);
        EXPECT_EQ(icon->localScale.x, customScale) << widget;
    }
    // An id that leads to no row gives a null icon and not an empty one, so a caller has to test
    // the result.
    EXPECT_FALSE(Goods::CreateGoodsIconSprite(COSTUME_APPOINT, Goods::ITEM_UISIZE_TYPE_SMALL, 0));
    EXPECT_FALSE(Goods::CreateGoodsIconSprite(UNIT_APPOINT_FIXED, Goods::ITEM_UISIZE_TYPE_SMALL, kUnknownId));
}

template <class Thing>
std::shared_ptr<Thing> Read(QFGoodsType::Type type, std::string_view entry) {
    // The cast gives null both when nothing was created and when the thing is of another class, so
    // a non-null result also proves the class.
    return std::dynamic_pointer_cast<Thing>(Goods::CreateInstanceByJSON(type, JSONObject::Parse(entry)));
}

// "300 crystals" promises what a table may not pay; "{0} crystals" tells what it does.
TEST_F(QFGoodsTypeInstanceTest, NoWordsOfTheContentNameAnAmount) {
    constexpr int kKinds = 130;
    std::string names;
    for (int type = 1; type < kKinds; ++type) {
        const std::string name = Goods::GetGoodsName(QFGoodsType::Type{type}, 0);
        // Numbers without a name are left out. An empty alternative in the pattern would match
        // after any digit and space, and so condemn nearly every line with a number.
        if (!name.empty()) names += (names.empty() ? "" : "|") + name;
    }
    // Matches a digit, a space, at most one word between, and then a name, in any case of letters.
    // In "{0} crystals" the brace stands between the digit and the space, so placeholders pass.
    const std::regex amount("[0-9] ([a-z]+ )?(" + names + ")", std::regex::icase);
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::Get().content / "texts")) {
        std::ifstream lines(entry.path());
        for (std::string line; std::getline(lines, line);)
            EXPECT_FALSE(std::regex_search(line, amount)) << line << " in " << entry.path().filename();
    }
}

TEST_F(QFGoodsTypeInstanceTest, ReplyEntriesBecomeOwnedThings) {
    // Gold is an amount and not a thing with an id of its own, so no instance is made.
    EXPECT_FALSE(Read<QFElementSO>(GOLD, "{}"));
    const auto ticket = Read<QFPetTicketInstance>(PET_TICKET, R"({"ticket_id":9000000000, "ticket_rsc_id":2})");
    ASSERT_TRUE(ticket);
    EXPECT_EQ(ticket->id, 9'000'000'000);
    EXPECT_EQ(ticket->rsc_id, 2);

    // Two options are expected from three records: base and option1 count, and the null option2
    // adds nothing.
    const auto sword = Read<QFEquipmentInstance>(EQUIPMENT_APPOINT, R"({"equipment_rsc_id":1101, "equipment_id":7,
        "equipment_powerup_level":2, "equipment_transcend":0, "base":{"type":1, "capacity":60},
        "option1":{"type":3, "capacity":9}, "option2":null, "equipment_socket_count":0})");
    ASSERT_TRUE(sword);
    EXPECT_EQ(sword->option.size(), 2u);
    // The hero's entry names its equipment by id alone, so the sword must be in this dictionary
    // before the hero is read.
    Battle::equipmentInstanceDic.Add(7, sword);

    // The three slots differ on purpose. The weapon is mounted and known. The armor has a known id
    // but mount state 0, so it stays empty. The accessory is mounted, but id 8 is not in the
    // dictionary, so it stays empty too.
    const auto hero = Read<QFUnitInstance>(UNIT_APPOINT, R"({"unit_id":5, "unit_rsc_id":10001, "exp":0, "level_now":4,
        "level_max":30, "powerup_bonus_rate":0, "powerup_lv":0, "breakout_cnt":0, "missing_lock":1, "working_state":0,
        "awaken":0, "quality_now":0, "atk_mount_state":1, "atk_equipment_id":7, "def_mount_state":0,
        "def_equipment_id":7, "acc_mount_state":1, "acc_equipment_id":8})");
    ASSERT_TRUE(hero);
    // The entry says 0, yet the hero has quality 3, so a 0 from the server is not taken literally.
    EXPECT_EQ(hero->quality_now, 3);
    EXPECT_EQ(hero->equiped_weapon, sword);
    EXPECT_FALSE(hero->equiped_armor);
    EXPECT_FALSE(hero->equiped_accessory);
}

}  // namespace
}  // namespace gh
