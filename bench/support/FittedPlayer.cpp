#include "support/FittedPlayer.h"

#include <filesystem>
#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilTime.h"
#include "data/ProtoLoader.h"
#include "data/RSCSetters.h"
#include "data/schema/GhRSC.h"
#include "engine/assets/Scenes.h"
#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"
#include "features/cards/QFCardInstance.h"
#include "features/costumes/CostumeManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/runes/ArtifactInfo.h"
#include "features/runes/QFRuneInstance.h"
#include "net/QFSecManager.h"
#include "standin/StandInPhone.h"

namespace gh {
namespace {

// The types stay within 1 to 24, and as 7 and 24 share no factor, up to 24 options in a row differ
// in type. From 2, four options get the types 3, 10, 17 and 24.
std::vector<EquipmentOption> OptionsFrom(int firstType, int count) {
    std::vector<EquipmentOption> options;
    for (int i = 0; i < count; ++i) {
        options.push_back(
            {.type = static_cast<EquipmentOption::OPTION_FUNCTION_TYPE>(1 + (firstType + 7 * i) % 24), .value = 9});
    }
    return options;
}

std::shared_ptr<QFEquipmentInstance> FullPiece(int32_t type, int number) {
    auto piece = std::make_shared<QFEquipmentInstance>();
    piece->rsc_id = type * 1000 + 605;
    piece->powerup_lv = 10;
    piece->option = OptionsFrom(type - 1, 4);
    // Chosen by the hero's number, so heroes 24 apart share these, while the main options depend
    // on the type alone.
    piece->extra_option = piece->transcend_option = OptionsFrom(number, 2);
    for (int32_t shape = 1; shape <= 4; ++shape) {
        const auto jewel = std::make_shared<QFJewelInstance>();
        // Shape 2 in a piece of type 3 gives 203.
        jewel->rsc_id = shape * 100 + type;
        jewel->powerup_lv = 6;
        jewel->extend_skill_group_id = shape == 1 ? 1 : 0;
        piece->jewel_socket.push_back({jewel->Shape(), jewel});
    }
    return piece;
}

void GrantPetsAndArtifacts() {
    for (int32_t kind = 30001; kind <= 30004; ++kind) {
        const auto pet = std::make_shared<QFPetInstance>();
        pet->id = pet->rsc_id = kind;
        Game::petManager().MyPetDB.SetQFPetInstanceToQFPetInstance(pet);
    }
    // Runs once, after all four pets are in the database.
    Game::petManager().MyPetDB.SetOwnPetAbility();
    for (const auto& [type, row] : Game::RSC().artifact->tDic) Game::artifact().SetCurrentArtifactLevel(type, 5);
}

}  // namespace

FittedPlayer::FittedPlayer() {
    Folders::Get().data = Folders::Get().built / "bench-storage";
    phone_ = StandInPhone::Install(StandInPhone::Player::Agreeing);
    QFSecManager::LoadKey();
    Scenes::Load("SceneCommon", SceneMode::Lasting);
    StepFrame();
    Game::ghRSC = ProtoLoader::loadEncryptObjectFromPath<GhRSC>(Folders::Get().built / "GhRSC.dat",
                                                                QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
    TakeOverStaticData();
    GrantPetsAndArtifacts();
}

FittedPlayer::~FittedPlayer() {
    // A copy taken before EndRun, so the folder to delete does not depend on what the end of the
    // run does to Folders.
    const std::filesystem::path storage = Folders::Get().data;
    EndRun();
    phone_.reset();
    std::filesystem::remove_all(storage);
}

std::shared_ptr<QFUnitInstance> FittedPlayer::MakeHero(int number) {
    auto hero = std::make_shared<QFUnitInstance>();
    hero->id = 1 + number;
    // Ten kinds in turn: number 23 gives id 24 and kind 10004.
    hero->SetRSC_ID(10001 + number % 10);
    hero->lv = 40;
    hero->quality_now = 6;
    hero->powerup_lv = 5;
    hero->costume = CostumeManager::GetCostumeInstanceByRscId(1);
    for (int32_t blessing = 1; blessing <= 2; ++blessing) {
        const auto rune = hero->equipedRuneList.emplace_back(std::make_shared<QFRuneInstance>());
        rune->rsc_id = 103;
        rune->blessing_id = blessing;
        rune->curse_id = 70001;
        rune->quality = rune->blessing_lv = rune->curse_lv = 3;
    }
    const auto card = hero->equiped_card = std::make_shared<QFCardInstance>();
    card->StatList = OptionsFrom(number, 3);
    card->SetSkillRSCID(301);
    card->DateWorkStart = 1;
    // The work has begun and ends 86,400 after the server time of this call, so a new hero's card
    // is still at it.
    card->DateWorkFinish = Util::QuickServerTime() + 86'400;
    for (int32_t type = 1; type <= 3; ++type) hero->SetEquipment(FullPiece(type, number), true);
    return hero;
}

}  // namespace gh
