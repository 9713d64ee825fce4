#include "features/growth/requests/QFReqUnitPowerup.h"

#include <array>

#include "battle/hero/QFUnitInstance.h"
#include "features/achievements/AchievementManager.h"
#include "features/growth/PowerUpReterun.h"
#include "features/growth/PowerupFailBonus.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/GearReplies.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

using State = PowerUpReterun::MaterialUnitInfo::PowerUpState;

// --- The hero. One whom the player does not have gains nothing.

StatGains Grow(QFUnitInstance& hero, int32_t level) {
    const auto stats = [&] {
        const BaseAbility& base = hero.ability.baseAbility;
        return std::array{base.ATK(), base.DEF(), base.FULL_HP()};
    };
    if (hero.powerup_lv == level) return {};
    const auto before = stats();
    hero.powerup_lv = level;
    const auto after = stats();
    const auto gain = [&](size_t stat) { return static_cast<float>(after[stat] - before[stat]); };
    return {{"atk", gain(0)}, {"def", gain(1)}, {"hp", gain(2)}};
}

// --- The materials

std::vector<State> ReadOutcomes(JSONRef list) {
    std::vector<State> outcomes;
    for (const JSONRef outcome : CommonPacket::Elements(list))
        outcomes.push_back(CommonPacket::Flag(outcome) ? State::Success : State::Fail);
    return outcomes;
}

void ReadMaterials(JSONRef json, PowerUpReterun& outcome) {
    const std::vector<State> states = ReadOutcomes(json["combine_state_list"]);
    outcome.state_max = static_cast<int32_t>(states.size());
    size_t index = 0;
    for (const JSONRef id : json["material_unit_id_list"]) {
        const State state = index < states.size() ? states[index] : State::None;
        ++index;
        const auto material = GearReplies::OwnHero(id.Int64());
        if (state == State::Success) outcome.bonusRate = 0;
        if (state == State::Fail && material && outcome.targetUnit)
            outcome.bonusRate += PowerupFailBonus(outcome.targetUnit->quality_now, material->quality_now);
        if (material) outcome.combine_materialList.push_back({material, state});
    }
}

void RemoveMaterials(JSONRef json, int32_t tried) {
    int32_t index = 0;
    for (const JSONRef lost : json["deleted_goods_list"]) {
        if (index++ < tried && !lost.IsNull()) UsedUpHeroes::RemoveGear(lost);
    }
    index = 0;
    for (const JSONRef id : json["material_unit_id_list"]) {
        if (index++ < tried) UsedUpHeroes::Remove(id.Int64());
    }
}

// --- What counts it

void ReportBeginnerQuest(const QFUnitInstance& hero) {
    constexpr int32_t kGrade = 5, kLevel = 5;
    if (hero.quality_now >= kGrade && hero.powerup_lv == kLevel)
        BeginnerGuideManager::DoQuestOf(hero, BeginnerQuest::CATEGORY::HeroGrowing,
                                        {BeginnerQuest::QUEST_TYPE::POWERUP_FERMATA_5STAR_PLUS5});
}

// Some missions ask for several in a row.
void ReportTry(QFUnitInstance& hero, State state) {
    using enum QFGuild::MISSION_TYPE;
    const bool isSuccess = state == State::Success;
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::UNIT_POWERUP_COMPLETE, 1);
    GuildMissionManager::ClearMissionInfoInstance(isSuccess ? HERO_POWER_UP_FAIL : HERO_POWER_UP_SUCCESS);
    GuildMissionManager::ReportDeed(isSuccess ? HERO_POWER_UP_SUCCESS : HERO_POWER_UP_FAIL,
                                    {hero, {QFGuild::CONDITION_TYPE::HERO_POWERUP, 1}});
}

}  // namespace

void QFReqUnitPowerup::MakePacket(JSONObject& json, int64_t target, bool isOneSuccessEnough,
                                  const std::vector<int64_t>& materials) {
    json.AddField("original_unit_id", target);
    json.AddField("material_unit_id_list", materials);
    json.AddField("first_sucess_break", isOneSuccessEnough ? 1 : 0);
}

void QFReqUnitPowerup::ReceivePacket(JSONRef json, QFNetResult&) {
    PowerUpReterun outcome{.first_sucess_break = json["first_sucess_break"].Int32(),
                           .result = json["combine_break_info"].Enum<PowerUpReterun::RESULT_TYPE>(),
                           .targetUnit = GearReplies::OwnHero(json["original_unit_id"].Int64())};
    const auto hero = outcome.targetUnit;
    if (const JSONRef grown = json["powerup_unit"]; hero && !grown.IsNull()) {
        outcome.changedValues = Grow(*hero, grown["powerup_lv"].Int32());
        hero->powerup_bonus_rate = grown["powerup_bonus_rate"].Int32();
    }
    ReadMaterials(json, outcome);
    RemoveMaterials(json, outcome.state_max);
    GearReplies::RunHallAction(hero ? std::any(outcome) : std::any());
    CommonPacket::ReadGoodsState(json);

    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::UNIT_POWERUP, outcome.state_max);
    if (!hero) return;
    ReportBeginnerQuest(*hero);
    for (const auto& material : outcome.combine_materialList) {
        if (material.state != State::None) ReportTry(*hero, material.state);
    }
}

}  // namespace gh
