#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PetRows.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/QFReqPetBossSetting.h"
#include "net/QFNetErrorCode.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::ElementsAre;

class PetsTest : public SeasonedTest {
protected:
    using enum QFPetEnum::PET_RARITY;

    static QFPetManager& Pets() { return Game::petManager(); }
    static void ReadPets(std::string_view list) {
        const auto reply = JSONObject::Object({{"pet_list", JSONObject::Parse(list)}});
        Pets().MyPetDB.SetJsonToData(reply, "pet_list");
    }
};

TEST_F(PetsTest, APetGrowsByItsTableAndTellsWhatItGives) {
    Pet& row = Game::RSC().pet_info->dic.At(30001);
    row.pet_name = "Ember Kit";
    row.party_option_lv1 = 15;
    row.party_option_per_lv = 7;
    QFPetInstance pet;
    pet.SetChatData(30001, 3, 1);
    EXPECT_EQ(pet.ExpText(), "1/3");
    EXPECT_EQ(pet.GetPetPartySkillValueByType(QFPetEnum::PET_OPTION_TYPE::ATTACK_RATE), 3);
    EXPECT_EQ(pet.GetPetPartySkillValueByType(QFPetEnum::PET_OPTION_TYPE::HP_RATE), 0);
    EXPECT_EQ(pet.AllSkillBuffTitleText(), "For your heroes: Fire Attackers");
    EXPECT_THAT(pet.AllSkillBuffText(), testing::EndsWith(" +10"));
    EXPECT_THAT(pet.GetPartySkillBuffText(false), testing::EndsWith(R"( +??%)"));
    EXPECT_EQ(pet.ColorName(), "[#8CDC19FF]Ember Kit");
    EXPECT_EQ(QFPetManager::GetTotalExperienceByLv(HIGH, 3), 3);

    pet.SetChatData(30001, 5, 5);
    EXPECT_TRUE(pet.IsMax() && pet.IsCombinePossible());

    pet.SetChatData(424242, 2, 0);
    EXPECT_EQ(pet.ColorName() + pet.AllSkillBuffText() + pet.RelationSkillAllText(), "");
    EXPECT_EQ(pet.ExpProgressValue(), 0);
    EXPECT_THROW(QFPetInstance::LoadPet(424242), NullReferenceError);
}

TEST_F(PetsTest, EachRelatedHeroRaisesTheRelationSkillOnce) {
    Pet& row = Game::RSC().pet_info->dic.At(30001);
    row.relation_unit_rsc_id = {11, 12, 13, 0};
    row.relation_skill_lv = {201, 202, 0};
    Game::RSC().awakened_skill->dic.At(202).field_comment = "Warm";
    QFPetInstance pet;
    pet.rsc_id = 30001;
    const std::pair<std::vector<int32_t>, int32_t> cases[] = {{{0, 14}, 0}, {{11, 11}, 1}, {{11, 12, 13}, 2}};
    for (const auto& [kinds, level] : cases) {
        std::vector<std::shared_ptr<QFUnitInstance>> party = {nullptr};
        for (const int32_t kind : kinds) party.emplace_back(std::make_shared<QFUnitInstance>())->rsc_id = kind;
        EXPECT_EQ(pet.GetRelationSkillLvByUnitList(party), level);
    }
    EXPECT_FALSE(pet.GetPetRelationSkillBySkillLevel(0) || pet.GetPetRelationSkillBySkillLevel(4));
    EXPECT_EQ(pet.RelationSkillAllTextHighlight(2), "[#BAB8ADFF]1 of its heroes: \n\n[#EFE820FF]2 of its heroes: Warm");
}

TEST_F(PetsTest, TheStoreSumsOptionsAndCountsSpareCopies) {
    Pets().MyPetDB.Clear();
    ReadPets(R"([{"pet_id": 5001, "pet_rsc_id": 30001, "level": 5, "experience": 5, "exceed_count": 1},
                 {"pet_id": 9, "pet_rsc_id": 30001, "level": 5, "experience": 5, "exceed_count": 1},
                 {"pet_id": 5004, "pet_rsc_id": 30004, "level": 5, "experience": 5, "exceed_count": 9},
                 {"pet_id": 0, "pet_rsc_id": 30001}, null])");
    EXPECT_EQ(Pets().GetOwnPetCountByRarity(ALL), 3);
    EXPECT_EQ(Pets().MyPetDB.GetOwnPetAbilityByUnit(QFPetEnum::PET_ATTRIBUTE::FIRE, QFPetEnum::PET_CLASS::ATTACK,
                                                    QFPetEnum::PET_OPTION_TYPE::ATTACK_PLUS),
              20);
    EXPECT_FALSE(Pets().IsPetCombineExist()) << "two copies are too few, and the top rarity cannot be combined";

    ReadPets(R"([{"pet_id": 9, "pet_rsc_id": 30001, "level": 5, "experience": 5, "exceed_count": 2}])");
    EXPECT_TRUE(Pets().IsPetCombineExist());
}

TEST_F(PetsTest, EachKindOfRateIsReplacedOnlyWhenItIsSent) {
    const auto first = JSONObject::Parse(R"({"pet_accumulation_rate": {"legend_rate": 7},
                                             "pet_combination_rate": {"3": {"4": 10000}}})");
    const auto second = JSONObject::Parse(R"({"pet_combination_rate": {"1": {"2": 359999}, "2": {"4": 50000}}})");
    QFPetCombineDB rates;
    rates.SetJsonToData(first);
    rates.SetJsonToData(second);
    EXPECT_EQ(rates.GetCombineRateByRarity(HIGH), 35);
    EXPECT_EQ(rates.GetCombineRateByRarity(RARE) + rates.GetCombineRateByRarity(LEGEND), 0);
    EXPECT_EQ(rates.GetAccumulationCombineRateByRarity(LEGEND), 7);
}

TEST_F(PetsTest, LeadersAreEditedSavedAndRolledBack) {
    QFPetRepresentDB& leaders = Pets().MyRepresentPet;
    leaders.InitPetList();
    for (const int64_t id : {5001, 5002, 5003, 5004}) leaders.SetRepresentPet(id);
    EXPECT_THAT(leaders.GetRepresentPet(), ElementsAre(5001, 5002, 5004));
    leaders.SetRepresentPet(5002);
    ASSERT_TRUE(Send<QFReqPetBossSetting>()->isSucces);
    EXPECT_FALSE(leaders.IsChange());

    leaders.SetRepresentPet(424242);
    EXPECT_EQ(Send<QFReqPetBossSetting>()->retCode, QFNetErrorCode::FAILURE_PET_NOT_YOURS);
    leaders.RollBackRepresentPetList();
    EXPECT_THAT(leaders.GetRepresentPet(), ElementsAre(5001, 5004, 0));
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
