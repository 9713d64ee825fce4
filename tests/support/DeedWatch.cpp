#include "support/DeedWatch.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/QFDictionary.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Format.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guides/GuideQuestInstance.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh {
namespace {

constexpr int32_t kFirst = 900'000;  // Of the goals that are made here.

template <class Type>
std::vector<Type> TakeTypes(std::vector<std::pair<Type, int32_t>>& heard) {
    std::vector<Type> types;
    for (const auto& [type, quantity] : std::exchange(heard, {})) types.push_back(type);
    return types;
}

template <class Type>
std::string TakeText(std::string_view goal, std::vector<std::pair<Type, int32_t>>& heard) {
    std::string text;
    for (const auto& [type, quantity] : std::exchange(heard, {})) {
        text += Format(" +{0}{1}", goal, static_cast<int32_t>(type));
        if (quantity != 1) text += Format(" x{0}", quantity);
    }
    return text;
}

std::string TextOf(const GuildMissionManager::ConditionValue& detail) {
    using enum QFGuild::CONDITION_CATEGORY;
    if (const auto* number = std::get_if<int32_t>(&detail.condition_obj))
        return Format("{0}:{1}", static_cast<int32_t>(detail.condition_type), *number);
    const char* kind = detail.condition_category == HERO_CONDITION    ? "hero"
                       : detail.condition_category == JEWEL_CONDITION ? "jewel"
                                                                      : "gear";
    return Format("{0}:{1}", kind, std::get<1>(detail.condition_obj)->rsc_id);
}

}  // namespace

DeedWatch::DeedWatch(OpenGoals goals) {
    AchievementManager::heard = &feats_;
    GuideQuestManager::heard = &quests_;
    BeginnerGuideManager::heard = &beginnerQuests_;
    GuildMissionManager::heard = &missions_;
    if (goals == OpenGoals::OfThePlayer) return;
    for (int32_t purpose = 1; purpose <= static_cast<int32_t>(Purpose::EQUIPMENT_TRANSCEND); ++purpose) {
        const int32_t id = kFirst + 2 * purpose;  // With gaps, as neighbours may be steps of a chain.
        Game::RSC().achievement->dic.Set(id, {.achievement_id = id,
                                              .category = static_cast<int32_t>(Achievement::CATEGORY::NORMAL),
                                              .type = purpose,
                                              .count = INT32_MAX});
        const auto record = std::make_shared<AchievementInstance>();
        record->rsc_id = id;
        Game::achievementInstanceDic().Add(id, record);
    }
    for (int32_t type = 1; type <= static_cast<int32_t>(Quest::GUIDE_QUEST_COMPLETE); ++type) {
        const int32_t id = kFirst + type;
        Game::RSC().guide_quest->dic.Set(id, {.id = id, .type = type, .count = 1});
        const auto record = std::make_shared<GuideQuestInstance>();
        record->rsc_id = id;
        record->locked = IGuideInstance::kOpen;
        Game::guidequestInstanceDic().Add(id, record);
    }
}

DeedWatch::~DeedWatch() {
    AchievementManager::heard = nullptr;
    GuideQuestManager::heard = nullptr;
    BeginnerGuideManager::heard = nullptr;
    GuildMissionManager::heard = nullptr;
    for (int32_t id = kFirst; id < kFirst + 1000; ++id) {
        Game::achievementInstanceDic().Remove(id);
        Game::guidequestInstanceDic().Remove(id);
    }
}

DeedWatch::Deeds DeedWatch::Take() {
    return TakeTypes(feats_);
}

DeedWatch::Quests DeedWatch::TakeQuests() {
    return TakeTypes(quests_);
}

std::string DeedWatch::TakeText() {
    std::string text =
        gh::TakeText("feat", feats_) + gh::TakeText("quest", quests_) + gh::TakeText("beginner", beginnerQuests_);
    for (const auto& [type, details] : std::exchange(missions_, {})) {
        text += Format(" +mission{0}", static_cast<int32_t>(type));
        std::string told;
        for (const auto& detail : details) told += (told.empty() ? "" : " ") + TextOf(detail);
        if (told != "0:0") text += "{" + told + "}";
    }
    return text;
}

}  // namespace gh
