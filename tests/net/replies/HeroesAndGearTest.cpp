/*
 * Checks the readers for heroes, equipment, jewels, runes, cards, costumes and artifacts, and the
 * links they make between these. Heroes look up their gear, and equipment its jewels, at the time
 * of reading, so what is referred to must be read first; GiveGear() and GiveHeroes() are called in
 * that order. Later records with the same id update the stored object, which keeps links and some
 * omitted values alive. Deletions and incomplete records are tried on five kinds through tables of
 * functions.
 */
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitManager.h"
#include "features/items/ItemDB.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "net/replies/ReplyTest.h"

namespace gh {

namespace {

using namespace CommonPacket;
using Function = EquipmentOption::OPTION_FUNCTION_TYPE;
using Options = std::vector<EquipmentOption>;

class HeroesAndGearTest : public ReplyTest {
protected:
    // Both a mount_state of 1 and the id of a known jewel are needed for the socket to be filled.
    static constexpr std::string_view kSocketWithJewel1 =
        R"("equipment_socket_count": 1, "socket1": {"mount_state": 1, "jewel_shape": 1, "jewel_id": 1})";

    // One of each kind under this id; the equipment holds jewel 1.
    static void GiveGear(int64_t id) {
        // Jewels go first, because the equipment reader looks up jewel 1 in the dictionary it is
        // handed. With another id than 1, the jewel has to be there from an earlier call.
        ParserSub__jewel_list_array(List({JewelJson(id)}), JewelManager::GetJewelDic(kUserId));
        ParserSub__equipment_list_array(List({EquipmentJson(id, kSocketWithJewel1)}),
                                        EquipmentManager::GetEquipmentDic(kUserId), JewelManager::GetJewelDic(kUserId));
        ParserSub__rune_list_array(List({RuneJson(id)}), RuneManager::GetRuneDic(kUserId));
        ParserSub__card_list_array(List({CardJson(id)}), CardManager::GetCardDic(kUserId));
    }
    static void GiveHeroes(const JSONObject& list, int64_t userId = kUserId) {
        // Gear is looked for in the stores of the same user, so it has to be given before the
        // heroes that wear it.
        ParserSub__unit_instance_list_array(list, userId, GearSources::OfUser(userId));
    }
};

TEST_F(HeroesAndGearTest, AHeroIsCappedAndKeepsWhatALaterRecordLeavesOut) {
    std::shared_ptr<QFUnitInstance> hero;
    // Tries the bounds of a first record: 99 breakouts must come out as 5. The type of an extra
    // option, not its position, picks the skill: type 101 in the first option sets the rate of
    // skill 2 to 40, and type 100 without a capacity leaves skill 1 at 0.
    ParserSub__unit_instance(
        HeroJson(7, R"("breakout_cnt": 99, "missing_lock": 1, "awaken": 1, "quality_now": 5, "bless": 2,
        "extra_option1_type": 101, "extra_option1_capacity": 40, "extra_option2_type": 100,
        "date_secret_cooltime": "1970-01-02 00:00:00")"),
        hero, {});
    EXPECT_EQ(std::tuple(hero->id, hero->exp, hero->lv, hero->max_lv, hero->powerup_lv), std::tuple(7, 70, 2, 30, 1));
    EXPECT_EQ(std::tuple(hero->Breakout_Cnt(), hero->quality_now, hero->isLock), std::tuple(5, 5, true));

    const auto same = hero;
    // Only three values are given anew. Quality 0 falls back to the static row and lock state 2
    // means unlocked, while the empty date counts as left out.
    ParserSub__unit_instance(HeroJson(7, R"("quality_now": 0, "missing_lock": 2, "date_secret_cooltime": "")"), hero,
                             {});
    // The object has to stay the same one, since other code may hold pointers to it.
    EXPECT_EQ(hero, same);
    EXPECT_EQ(hero->quality_now, 3) << "that of the static row";
    EXPECT_FALSE(hero->isLock);
    // Taken from the first record, as the second gave no usable value. The start of 2 January 1970
    // is 86400 seconds after the epoch.
    EXPECT_EQ(std::tuple(hero->isAdvanced, hero->Bless_Cnt(), hero->secretDungeonCooltime), std::tuple(true, 2, 86400));
    EXPECT_EQ(std::tuple(hero->Extra_Skill1_Rate(), hero->Extra_Skill2_Rate()), std::tuple(0, 40));
}

TEST_F(HeroesAndGearTest, AHeroWearsTheGearThatIsFoundAndKeepsItWhenItIsListedAgain) {
    GiveGear(1);
    // The costume store is filled before the heroes are read, because a hero's costume_id is
    // looked up in it.
    Game::costumeManager().Init();
    Game::costumeManager().SetJsonToData(Json(R"({"costume_list": [{"costume_rsc_id": 1, "costume_id": 9}]})"),
                                         kUserId);
    // The ids 404 belong to nothing the player owns. Hero 1 must then go without armor and hero 3
    // without a costume, but hero 2, who names no costume at all, gets the default.
    GiveHeroes(
        List({HeroJson(1, R"("atk_mount_state": 1, "atk_equipment_id": 1, "def_mount_state": 1, "def_equipment_id": 404,
        "card_mount_state": 1, "card_id": 1, "costume_id": 9, "rune_space1_id": 1)"),
              HeroJson(2), HeroJson(3, R"("costume_id": 404)")}));

    // Lists the worn weapon and card again, as a later reply may do. If the readers put new
    // objects into the stores, the hero would go on wearing the old ones.
    ParserSub__equipment_list_array(List({EquipmentJson(1, kSocketWithJewel1)}),
                                    EquipmentManager::GetEquipmentDic(kUserId), JewelManager::GetJewelDic(kUserId));
    ParserSub__card_list_array(List({CardJson(1, R"("mount_state": 1, "rarity": 6)")}),
                               CardManager::GetCardDic(kUserId));

    const auto hero = UnitManager::GetUnit(1, kUserId);
    ASSERT_TRUE(hero->equiped_weapon && hero->equiped_card && hero->costume);
    // The link back has to be locked before use, so a piece of gear doesn't keep its hero alive.
    EXPECT_EQ(hero->equiped_weapon->parentUnit.lock(), hero);
    EXPECT_EQ(JewelManager::GetJewel(1, kUserId)->parentEquip.lock(), hero->equiped_weapon);
    EXPECT_FALSE(hero->equiped_armor);
    EXPECT_EQ(hero->equiped_card->parentUnit.lock(), hero);
    EXPECT_EQ(hero->equiped_card->CardRarity, QFCardInstance::CARD_RARITY::LEGEND) << "updated in place";
    EXPECT_EQ(hero->equipedRuneList, std::vector{RuneManager::GetRune(1, kUserId)});
    EXPECT_EQ(hero->costume->rsc_id, 1);
    EXPECT_EQ(UnitManager::GetUnit(2, kUserId)->costume->rsc_id, 10001) << "the default";
    EXPECT_FALSE(UnitManager::GetUnit(3, kUserId)->costume);
}

TEST_F(HeroesAndGearTest, AStoreKeepsTheLaterOfTwoHeroesAndALogTheEarlier) {
    // The same id comes twice, with levels 5 and 6, and two records without content lie in
    // between, which must neither be stored nor end the reading.
    const auto list =
        List({HeroJson(1, R"("level_now": 5)"), JSONObject(), Json("{}"), HeroJson(1, R"("level_now": 6)")});
    InstanceDic<QFUnitInstance> log;
    ParserSub__unit_instance_list_array_log(list, log, {});
    EXPECT_EQ(log[1]->lv, 5);
    // Reading a log must not give the player the heroes listed in it.
    EXPECT_FALSE(UnitManager::IsExist(1, kAnyOwner));

    GiveHeroes(list);
    EXPECT_EQ(UnitManager::GetUnitDic(kUserId)->Count(), 1);
    EXPECT_EQ(UnitManager::GetUnit(1, kUserId)->lv, 6);
}

TEST_F(HeroesAndGearTest, OnlyHeroesThatThePlayerGainsAfterLoadingAreReportedToTheCollection) {
    // Still counts as loading, so hero 1 is not reported.
    GiveHeroes(List({HeroJson(1)}));
    Game::isFirstLoading = false;
    GiveHeroes(List({HeroJson(2)}), 2002);
    // Hero 1 is known already and the hero of user 2002 is another player's, so hero 3 alone is
    // new.
    GiveHeroes(List({HeroJson(1), HeroJson(3, R"("unit_rsc_id": 10005)")}));

    ASSERT_EQ(QFNetwork::PacketQueue.size(), 1u);
    // The report goes out in the background and must not lock the network. It names the kind,
    // 10005, rather than the hero's id.
    EXPECT_FALSE(QFNetwork::PacketQueue[0]->IsLock);
    EXPECT_EQ(QFNetwork::PacketQueue[0]->GetJsonDataObj(), Json(R"({"unit_rsc_id": [10005]})"));
    EXPECT_EQ(UnitDB::Instance().newUnitSet, std::vector{UnitManager::GetUnit(3, kUserId)});
}

TEST_F(HeroesAndGearTest, EquipmentTakesTheOptionsInUseAndFourSockets) {
    GiveGear(1);
    // Mixes options in use with unused ones: those with type 0, null or an empty object have to be
    // left out, so no gaps appear in the lists. The copy options end up in transcend_option. Six
    // sockets are announced, but four are kept.
    auto json = EquipmentJson(
        2,
        R"("equipment_missing_lock": 1, "equipment_transcend": 2, "option1": {"type": 0, "capacity": 9}, "option2": {"type": 3, "capacity": 50},
        "extra_option1": null, "extra_option3": {"type": 5, "attribute": 2, "capacity": 7},
        "copy_option1": {}, "copy_option2": {"type": 4, "capacity": 6}, "equipment_socket_count": 6)");
    // The mount state is 1 for odd sockets, and jewel 1 is named by the first two. Socket 1 has
    // both and is filled; socket 2 is not mounted, socket 3 names an unknown jewel, and socket 4
    // fails on both counts.
    for (int socket = 1; socket <= 6; ++socket) {
        json.AddField("socket" + std::to_string(socket),
                      JSONObject::Object(
                          {{"mount_state", socket % 2}, {"jewel_shape", socket}, {"jewel_id", socket < 3 ? 1 : 404}}));
    }
    std::shared_ptr<QFEquipmentInstance> piece;
    ParserSub__equipment(json, piece, JewelManager::GetJewelDic(kUserId));

    EXPECT_EQ(piece->option, (Options{{.type = Function::ATK, .value = 20}, {.type = Function::HP, .value = 50}}));
    EXPECT_EQ(piece->extra_option, (Options{{EquipmentOption::OPTION_ATTRIBUTE::WATER, Function::CRITICAL, 7}}));
    EXPECT_EQ(piece->transcend_count, 2);
    EXPECT_EQ(piece->transcend_option, (Options{{.type = Function::SPEED, .value = 6}}));
    ASSERT_EQ(piece->jewel_socket.size(), 4u);
    for (size_t i = 0; i < 4; ++i) EXPECT_EQ(piece->jewel_socket[i].jewel != nullptr, i == 0) << i;

    // Options and sockets are rebuilt from each record, so those of the first are gone, not added
    // to. The lock is not mentioned this time and stays on. No jewels are needed here, hence the
    // nullptr.
    ParserSub__equipment(EquipmentJson(2), piece, nullptr);
    EXPECT_EQ(std::tuple(piece->option.size(), piece->jewel_socket.size(), piece->isLock), std::tuple(1u, 0u, true));
}

TEST_F(HeroesAndGearTest, JewelsRunesCardsAndArtifactsGetTheirValues) {
    std::shared_ptr<QFJewelInstance> jewel;
    ParserSub__jewel(JewelJson(1, R"("jewel_extend_skill": 8, "jewel_option1": {"type": 2, "capacity": 11})"), jewel);
    EXPECT_EQ(std::tuple(jewel->powerup_lv, jewel->extend_skill_group_id, jewel->extra_option.value),
              std::tuple(2, 8, 11));
    // A jewel differs from a hero here: the skill group and the extra option go back to their
    // defaults when a later record leaves them out.
    ParserSub__jewel(JewelJson(1), jewel);
    EXPECT_EQ(std::tuple(jewel->extend_skill_group_id, jewel->extra_option), std::tuple(0, EquipmentOption()));

    std::shared_ptr<QFRuneInstance> rune;
    // Mount state 2 must read as not mounted, although it isn't zero.
    ParserSub__Rune(RuneJson(1, R"("rune_mount_state": 2, "rune_missing_lock": 1)"), rune);
    EXPECT_EQ(
        std::tuple(rune->blessing_id, rune->blessing_lv, rune->curse_id, rune->curse_lv, rune->isMounted, rune->isLock),
        std::tuple(1, 2, 70001, 3, false, true));

    std::shared_ptr<QFCardInstance> card;
    ParserSub__Card(CardJson(1, R"("date_work_start": null, "date_work_finish": "1970-01-01 01:00:00",
        "option1": {"type": 0, "capacity": 1}, "option3": {"type": 1, "capacity": 5})"),
                    card);
    // A null date gives 0, and one o'clock on the first day of the epoch gives 3600 seconds.
    EXPECT_EQ(std::tuple(card->DateWorkStart, card->DateWorkFinish, card->StatRarity, card->CardRarity),
              std::tuple(0, 3600, 1, QFCardInstance::CARD_RARITY::RARE));

    ParserSub__artifact_list_array(Json(R"([{"artifact_id": 6, "artifact_level": 4}])"));
    // An empty argument changes nothing, so the level remains 4, while the empty list further down
    // means that the player has no artifacts and sets it back to 0.
    ParserSub__artifact_list_array({});
    EXPECT_EQ(Battle::artifact.GetCurrentArtifactLevel(Artifact::ArtifactType::HpUp), 4);
    ParserSub__artifact_list_array(List({}));
    EXPECT_EQ(Battle::artifact.GetCurrentArtifactLevel(Artifact::ArtifactType::HpUp), 0);
}

TEST_F(HeroesAndGearTest, DeletionsGoByTheWholeId) {
    // 2^32 + 1 has the same low 32 bits as 1. If an id were cut to 32 bits on its way, deleting
    // the large one would hit the things with id 1.
    constexpr int64_t kLargeId = (int64_t{1} << 32) + 1;
    // Id 1 comes first because the equipment of both rounds holds jewel 1.
    for (const int64_t id : {int64_t{1}, kLargeId}) {
        GiveGear(id);
        GiveHeroes(List({HeroJson(id)}));
    }
    const struct {
        void (*remove)(JSONRef);
        bool (*exists)(int64_t, int64_t);
    } kinds[] = {{ParserSub__deleted_sub_unit_list, UnitManager::IsExist},
                 {ParserSub__delete_sub_equipment_list, EquipmentManager::IsExist},
                 {ParserSub__delete_sub_jewel_list, JewelManager::IsExist},
                 {ParserSub__delete_sub_rune_list, RuneManager::IsExist},
                 {ParserSub__delete_sub_card_list, CardManager::IsExist}};
    for (const auto& [remove, exists] : kinds) {
        // The id to delete stands last, so it is reached only if the zero, negative, empty and
        // unknown entries before it don't stop the reader.
        remove(List({0, -5, JSONObject(), 404, kLargeId}));
        EXPECT_TRUE(exists(1, kUserId));
        EXPECT_FALSE(exists(kLargeId, kUserId));
    }
}

TEST_F(HeroesAndGearTest, ARecordNeedsItsIdAlone) {
    // Lets one loop test five kinds. The lambdas capture nothing, which is what allows them to be
    // kept as plain function pointers.
    const struct {
        JSONObject (*record)(int64_t, std::string_view);
        void (*read)(const JSONObject&);
        bool (*exists)(int64_t, int64_t);
    } kinds[] = {
        {HeroJson, [](const JSONObject& list) { GiveHeroes(list); }, UnitManager::IsExist},
        {EquipmentJson,
         [](const JSONObject& list) {
             ParserSub__equipment_list_array(list, EquipmentManager::GetEquipmentDic(kUserId), nullptr);
         },
         EquipmentManager::IsExist},
        {JewelJson,
         [](const JSONObject& list) { ParserSub__jewel_list_array(list, JewelManager::GetJewelDic(kUserId)); },
         JewelManager::IsExist},
        {RuneJson, [](const JSONObject& list) { ParserSub__rune_list_array(list, RuneManager::GetRuneDic(kUserId)); },
         RuneManager::IsExist},
        {CardJson, [](const JSONObject& list) { ParserSub__card_list_array(list, CardManager::GetCardDic(kUserId)); },
         CardManager::IsExist}};
    for (const auto& [record, read, exists] : kinds) {
        int64_t id = 0;
        // Read for its keys alone; the records that are tested get ids of their own.
        const JSONObject whole = record(0, "");
        for (const std::string& key : whole.Keys()) {
            JSONObject terse = record(++id, "");
            // Leaves out one key per record. The first record, with id 1, loses its id field and
            // can't be stored; the later ones lose something else and must be. This needs the id
            // to be the first key that Keys() returns.
            terse.RemoveField(key);
            read(List({terse}));
            EXPECT_EQ(exists(id, kUserId), id > 1) << key << ": the first key is the id";
        }
    }
    GiveHeroes(List({HeroJson(100, R"("unit_rsc_id": 404)")}));
    EXPECT_TRUE(UnitManager::IsExist(100, kUserId)) << "of a kind that the data lack";
    // Uses the equipment row of the table. The socket count is the int32 maximum, so it has to be
    // cut to four before any sockets are made for it.
    kinds[1].read(List({EquipmentJson(100, R"("equipment_socket_count": 2147483647)")}));
    EXPECT_EQ(EquipmentManager::GetEquipment(100, kUserId)->jewel_socket.size(), 4u);
}

}  // namespace

}  // namespace gh
