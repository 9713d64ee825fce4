#include <benchmark/benchmark.h>

#include <filesystem>
#include <memory>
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
#include "support/Allocations.h"

// All stats that a list can show or sort by, and the battle power, of 300 fully fitted heroes: under 5 ms, and without
// an allocation.
namespace gh {
namespace {

constexpr int kFittedHeroes = 300;

constexpr int32_t (MiddleAbility::* kPointStats[])() const = {&MiddleAbility::ATK, &MiddleAbility::DEF,
                                                              &MiddleAbility::FULL_HP, &MiddleAbility::ATB_SPEED};
constexpr float (MiddleAbility::* kRateStats[])() const = {&MiddleAbility::CRITICAL_RATE,
                                                           &MiddleAbility::CRITICAL_EVASION_RATE,
                                                           &MiddleAbility::CRITICAL_BONUS_RATE,
                                                           &MiddleAbility::CRITICAL_BONUS_REDUCTION_RATE,
                                                           &MiddleAbility::COUNTER_RATE,
                                                           &MiddleAbility::ACCURACY_RATE,
                                                           &MiddleAbility::DODGE_RATE,
                                                           &MiddleAbility::PENETRATE_RATE,
                                                           &MiddleAbility::HEAL_INCREASE_RATE,
                                                           &MiddleAbility::INCREASE_ATTRIBUTE,
                                                           &MiddleAbility::REDUCE_ATTRIBUTE,
                                                           &MiddleAbility::REINFORCE_ATTRIBUTE,
                                                           &MiddleAbility::REDUCE_PENETRATE_RATE,
                                                           &MiddleAbility::TURN_HEAL,
                                                           &MiddleAbility::DEBUFF_RESISTANCE,
                                                           &MiddleAbility::CRITICAL_RESISTANCE_RATE,
                                                           &MiddleAbility::CRITICAL_DAMAGE_REDUCTION_RATE,
                                                           &MiddleAbility::CRITICAL_RATE_FAR,
                                                           &MiddleAbility::CRITICAL_RATE_CLOSE,
                                                           &MiddleAbility::CRITICAL_RATE_BY_TURNCOUNT,
                                                           &MiddleAbility::ACCURACY_RATE_FAR,
                                                           &MiddleAbility::ACCURACY_RATE_CLOSE,
                                                           &MiddleAbility::ACCURACY_RATE_REMAIN_UNIT,
                                                           &MiddleAbility::CURE_INCREASE_RATE,
                                                           &MiddleAbility::BONUS_ATK_RATE,
                                                           &MiddleAbility::BONUS_ATK_RATE_ONE,
                                                           &MiddleAbility::FINAL_DAMAGE_ATTACK_RATE,
                                                           &MiddleAbility::FINAL_DAMAGED_ATTACK_RATE,
                                                           &MiddleAbility::FINAL_DAMAGE_ATTACK_RATE_FAR,
                                                           &MiddleAbility::FINAL_DAMAGE_ATTACK_RATE_CLOSE,
                                                           &MiddleAbility::FINAL_DAMAGE_DEFENCE_RATE,
                                                           &MiddleAbility::ACTIVESKILL_VALUE_RATE,
                                                           &MiddleAbility::ACTIVESKILL_COOLTIME_RATE,
                                                           &MiddleAbility::WEAK_DURATION_RATE,
                                                           &MiddleAbility::CONT_DMG_DURATION_RATE,
                                                           &MiddleAbility::GROGGY_DURATION_RATE,
                                                           &MiddleAbility::WHOLE_DURATION_RATE,
                                                           &MiddleAbility::DAMAGE_REFLECT_RATE,
                                                           &MiddleAbility::DAMAGE_BLOCK_BY_HP_RATE,
                                                           &MiddleAbility::DAMAGE_REDUCE_RATE,
                                                           &MiddleAbility::Buff_DURATION_RATE_UP,
                                                           &MiddleAbility::SKILL_COOLTIME_UP_IMMUNE_RATE};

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
    piece->extra_option = piece->transcend_option = OptionsFrom(number, 2);
    for (int32_t shape = 1; shape <= 4; ++shape) {
        const auto jewel = std::make_shared<QFJewelInstance>();
        jewel->rsc_id = shape * 100 + type;
        jewel->powerup_lv = 6;
        jewel->extend_skill_group_id = shape == 1 ? 1 : 0;
        piece->jewel_socket.push_back({jewel->Shape(), jewel});
    }
    return piece;
}

std::shared_ptr<QFUnitInstance> FittedHero(int number) {
    auto hero = std::make_shared<QFUnitInstance>();
    hero->id = 1 + number;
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
    card->DateWorkFinish = Util::QuickServerTime() + 86'400;
    for (int32_t type = 1; type <= 3; ++type) hero->SetEquipment(FullPiece(type, number), true);
    return hero;
}

void StartWithPetsAndArtifacts() {
    QFSecManager::LoadKey();
    Scenes::Load("SceneCommon", SceneMode::Lasting);
    StepFrame();
    Game::ghRSC = ProtoLoader::loadEncryptObjectFromPath<GhRSC>(Folders::Get().built / "GhRSC.dat",
                                                                QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
    TakeOverStaticData();
    for (int32_t kind = 30001; kind <= 30004; ++kind) {
        const auto pet = std::make_shared<QFPetInstance>();
        pet->id = pet->rsc_id = kind;
        Game::petManager().MyPetDB.SetQFPetInstanceToQFPetInstance(pet);
    }
    Game::petManager().MyPetDB.SetOwnPetAbility();
    for (const auto& [type, row] : Game::RSC().artifact->tDic) Game::artifact().SetCurrentArtifactLevel(type, 5);
}

void ReadAllStats(const QFUnitInstance& hero) {
    for (const auto stat : kPointStats) benchmark::DoNotOptimize((hero.ability.midEnvAbility.*stat)());
    for (const auto stat : kRateStats) benchmark::DoNotOptimize((hero.ability.midEnvAbility.*stat)());
    benchmark::DoNotOptimize(hero.BattlePowerValue(Unit::AttributeType::WOOD, {}));
}

void HeroStats(benchmark::State& state) {
    const auto storage = Folders::Get().data = Folders::Get().built / "bench-storage";
    {
        const auto phone = StandInPhone::Install(StandInPhone::Player::Agreeing);
        StartWithPetsAndArtifacts();
        std::vector<std::shared_ptr<QFUnitInstance>> heroes;
        for (int number = 0; number < kFittedHeroes; ++number) heroes.push_back(FittedHero(number));
        ReadAllStats(*heroes.front());  // What exists once is made at its first use.

        size_t allocated = 0;
        for (auto _ : state) {
            const size_t before = AllocationCount();
            for (const auto& hero : heroes) ReadAllStats(*hero);
            allocated += AllocationCount() - before;
        }
        if (allocated > 0) state.SkipWithError("reading the stats allocated");
        EndRun();
    }
    std::filesystem::remove_all(storage);
}

BENCHMARK(HeroStats)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gh
