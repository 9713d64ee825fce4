// What makes heroes and pets, and powers gear up.

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "cheat/requests/CheatRequests.h"
#include "data/schema/JewelRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/collection/CollectionManager.h"
#include "features/items/GearReplies.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/QFReqJewelPowerup.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/QFReqPetList.h"
#include "features/pets/screens/PetGetPopupState.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using Purpose = Achievement::PURPOSE_TYPE;

const std::tuple<RegisteredRequest<QFReqCheatUnitCreate>, RegisteredRequest<QFReqCheatUnitRuneSpaceOpen>,
                 RegisteredRequest<QFReqCheatEquipmentPowerup>, RegisteredRequest<QFReqCheatJewelPowerup>,
                 RegisteredRequest<QFReqCheatRunePowerup>, RegisteredRequest<QFReqCheatPetCreate>,
                 RegisteredRequest<QFReqCheatPetUpdate>, RegisteredRequest<QFReqCheatPetDelete>>
    gearCheats;

// The names of some of these achievements speak of level 4, but they wait for level 3.
void ReportColour(const QFJewelInstance& jewel) {
    struct Row {
        Jewel::JEWEL_COLOR color;
        int32_t level;
        Purpose purpose;
    };
    static constexpr Row kRows[] = {
        {Jewel::JEWEL_COLOR::RUBY, 3, Purpose::RED_JEWEL_POWERUP_LEVEL4},
        {Jewel::JEWEL_COLOR::RUBY, 7, Purpose::RED_JEWEL_POWERUP_LEVEL7},
        {Jewel::JEWEL_COLOR::SAPPHIRE, 3, Purpose::BLUE_JEWEL_POWERUP_LEVEL4},
        {Jewel::JEWEL_COLOR::SAPPHIRE, 7, Purpose::BLUE_JEWEL_POWERUP_LEVEL7},
        {Jewel::JEWEL_COLOR::EMERALD, 3, Purpose::GREEN_JEWEL_POWERUP_LEVEL4},
        {Jewel::JEWEL_COLOR::EMERALD, 7, Purpose::GREEN_JEWEL_POWERUP_LEVEL7},
    };
    for (const Row& row : kRows) {
        if (jewel.RSC()->Color() == row.color && jewel.powerup_lv == row.level)
            AchievementManager::DoAchievement(row.purpose, 1);
    }
}

}  // namespace

// --- Heroes

void QFReqCheatUnitCreate::MakePacket(JSONObject& json, const QFUnitInstance* hero) {
    constexpr int32_t kFirstSkill = 100, kSecondSkill = 101;
    if (!hero) return;
    json.AddField("unit_rsc_id", hero->rsc_id);
    json.AddField("unit_quality", hero->quality_now);
    json.AddField("unit_powerup", hero->powerup_lv);
    json.AddField("unit_level", hero->lv);
    json.AddField("unit_experience", hero->exp);
    json.AddField("unit_breakout_cnt", hero->Breakout_Cnt());
    json.AddField("unit_awaken", hero->isAdvanced);
    json.AddField("unit_bless", hero->Bless_Cnt());
    json.AddField("unit_bless_active", hero->Bless_Active_Cnt());
    json.AddField("unit_extra_option1_type", kFirstSkill);
    json.AddField("unit_extra_option1_capacity", hero->Extra_Skill1_Rate());
    json.AddField("unit_extra_option2_type", kSecondSkill);
    json.AddField("unit_extra_option2_capacity", hero->Extra_Skill2_Rate());
}

void QFReqCheatUnitRuneSpaceOpen::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef record = json["original_unit"];
    if (!record) return;
    if (const auto hero = GearReplies::OwnHero(record["unit_id"].Int64())) hero->RuneSpaces().SetJsonToData(record);
    Game::PopSubGameState(Game::RUNE_SPACE_POPUP_STATE, true);
}

// --- Gear

void QFReqCheatEquipmentPowerup::MakePacket(JSONObject& json, int64_t equipmentId, int32_t stoneChecked) {
    QFReqEquipmentPowerup::MakePacket(json, equipmentId, stoneChecked);
    json.AddField("is_tutorial", TutorialManager::IsTutorialPlaying() ? 1 : 0);
}

void QFReqCheatRunePowerup::MakePacket(JSONObject& json, int64_t runeId, const std::vector<int64_t>& materialIds) {
    json.AddField("original_rune_id", runeId);
    json.AddField("material_rune_id_list", materialIds);
}

void QFReqCheatJewelPowerup::MakePacket(JSONObject& json, int64_t baseId, const std::vector<int64_t>& materialIds) {
    json.AddField("jewel_id_base", baseId);
    json.AddField("jewel_id_material", materialIds);
}

// It tells one step where the player's own request may tell several.
void QFReqCheatJewelPowerup::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    constexpr float kAfterTheEffect = 3;
    JSONObject steps = *json;
    steps.AddField("jewel_powerup_info", JSONObject::Array({*json}));
    QFReqJewelPowerup::powerUpType = QFReqJewelPowerup::JEWEL_POWERUP_TYPE::NORMAL;
    QFReqJewelPowerup().ReceivePacket(steps, netResult);
    if (const auto jewel = JewelManager::GetJewel(json["jewel_id_base"].Int64(), kAnyOwner))
        GameUI::DelayedAction([jewel] { ReportColour(*jewel); }, kAfterTheEffect);
}

// --- Pets

namespace {

void AddPet(JSONObject& json, const QFPetInstance& pet) {
    json.AddField("pet_rsc_id", pet.rsc_id);
    json.AddField("pet_level", pet.LV());
    json.AddField("pet_experience", pet.Exp);
    json.AddField("pet_exceed_count", pet.ExceedCount());
}

void ShowPets() {
    Game::petManager().SetMarkPet();
    PetManagePopupState::OnOpen(PetManagePopupState::PET_MANAGE_POPUP_STATE::PET_MANAGE, 0);
}

void TakePet(JSONRef record) {
    QFPetDB& pets = Game::petManager().MyPetDB;
    if (record) pets.SetJsonToQFPetInstance(record);
    pets.SetOwnPetAbility();
    pets.SetOwnPetCombineTarget();
    ShowPets();
}

}  // namespace

void QFReqCheatPetCreate::MakePacket(JSONObject& json, const QFPetInstance& pet) {
    AddPet(json, pet);
}

void QFReqCheatPetCreate::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef record = json["pet_info"];
    TakePet(record);
    if (record && record["level"].Int32() == 1 && record["experience"].Int32() == 0)
        AchievementManager::DoAchievement(Purpose::COLLECT_PET, 1);
    Game::collectionManager().SendRefreshPacket(true);
}

void QFReqCheatPetUpdate::MakePacket(JSONObject& json, const QFPetInstance& pet) {
    json.AddField("pet_id", pet.id);
    AddPet(json, pet);
}

void QFReqCheatPetUpdate::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef record = json["pet_info"];
    TakePet(record);
    if (!record) return;
    if (const auto pet = Game::petManager().MyPetDB.GetQFPetInstanceById(record["pet_id"].Int64()))
        PetGetPopupState::ReportLevel(*pet);
}

void QFReqCheatPetDelete::MakePacket(JSONObject& json, const QFPetInstance& pet) {
    json.AddField("pet_id", pet.id);
    json.AddField("pet_rsc_id", pet.rsc_id);
}

void QFReqCheatPetDelete::ReceivePacket(JSONRef json, QFNetResult&) {
    QFPetManager& pets = Game::petManager();
    const int32_t kind = json["pet_rsc_id"].Int32();
    pets.MyPetFileData.RemovePet(kind);
    pets.MyPetFileData.DeleteSimplePet(kind);
    pets.MyPetDB.InitPetDB();
    QFNetwork::RequestPacket<QFReqPetList>()->delSuccessCallback = [](QFNetResult&) { ShowPets(); };
}

}  // namespace gh
