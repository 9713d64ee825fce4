#include "features/guides/GameGuideDB.h"

#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "battle/hero/HeroOfKind.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "features/guides/GameGuideNoti.h"
#include "features/stages/DungeonDB.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/LocalizedText.h"
#include "ui/TextTable.h"

namespace gh {
namespace {

using Guide = GameGuideDB::Guide;
using TopUnit = GameGuideDB::TopUnit;

int32_t NumberIn(std::string_view text) {
    return TryParseNumber<int32_t>(text).value_or(0);
}

// "172202" is an advanced hero, "172202_0" is not.
GameGuideDB::GuideUnit UnitIn(const std::string& text) {
    const auto pieces = Strings::Split(text, '_');
    return {NumberIn(pieces[0]), pieces.size() < 2 || NumberIn(pieces[1]) > 0};
}

void ReadElement(Guide& guide, const std::string& path, const std::string& text) {
    if (Strings::Contains(path, "text")) {
        guide.textKeys.emplace_back(path, text);
    } else if (Strings::Contains(path, "unit")) {
        if (const auto unit = UnitIn(text); unit.rsc_id > 0) guide.unitKeys.emplace_back(path, unit);
    } else if (Strings::Contains(path, "skill")) {
        guide.skillKeys.emplace_back(path, NumberIn(text));
    } else if (Strings::Contains(path, "pet")) {
        guide.petKeys.emplace_back(path, NumberIn(text));
    }
}

void ReadRow(GameGuideDB::GuideInfo& info, const std::vector<std::string>& parts, const std::string& text) {
    const auto index = TryParseNumber<int32_t>(parts[2]), stage = TryParseNumber<int32_t>(parts[3]);
    if (!index || !stage) return;
    auto row = std::ranges::find_if(info.listItems,
                                    [&](const auto& item) { return item.index == *index && item.stage == *stage; });
    if (row == info.listItems.end()) {
        row = info.listItems.emplace(row);
        row->index = *index;
        row->stage = *stage;
    }
    const std::string path = Strings::Join(std::vector(parts.begin() + 4, parts.end()), "_");
    ReadElement(*row, path, text);
    if (Strings::Contains(path, "topUnitCount")) row->topUnitCount = NumberIn(text);
}

// The most used first; among equals the rarer elements and kinds come last.
void ReadTopUnits(GameGuideDB::GuideListItem& row, JSONRef stages) {
    const JSONRef ranks = stages[std::to_string(row.stage)];
    if (ranks.IsNull()) return;
    const auto& heroes = Game::RSC().unit->dic;
    row.topUnit.clear();
    for (int32_t rank = 1; rank <= row.topUnitCount; ++rank) {
        const JSONRef entry = ranks[std::to_string(rank)];
        if (entry["unit_rsc_id"].IsNull() || entry["unit_used_count"].IsNull()) continue;
        const TopUnit unit{entry["unit_rsc_id"].Int32(), entry["unit_used_count"].Int32()};
        if (heroes.Find(unit.rsc_id)) row.topUnit.push_back(unit);
    }
    std::ranges::stable_sort(row.topUnit, {}, [&](const TopUnit& unit) {
        const Unit& hero = *heroes.Find(unit.rsc_id);
        return std::tuple(-unit.used, hero.quality, hero.attribute, unit.rsc_id);
    });
}

}  // namespace

// --- The table

void GameGuideDB::Init() {
    Init(TextTable::InLanguage("Texts/game_guide_str", LocalizedText::GetLanguageCode(), /*isExcepted=*/true));
}

void GameGuideDB::Init(const TextTable& table) {
    pages_.clear();
    for (const std::string& key : table.GetKey()) ParseTextKey(key, table.Get(key));
}

void GameGuideDB::ParseTextKey(const std::string& key, const std::string& text) {
    const auto parts = Strings::Split(key, '_');
    const auto category = TryParseNumber<int32_t>(parts[0]);
    if (!category) return;
    GuidePage& page = PageOf(*category);
    if (parts.size() < 2) return;

    const std::string& word = parts[1];
    if (word == "title") page.guideTitle = text;
    if (word == "stage") page.stageId = NumberIn(text);
    if (word == "play") page.playMaxCnt = NumberIn(text);
    if (word == "help") page.helpMenu = NumberIn(text);
    if (word == "top") page.isTopUnit = NumberIn(text) > 0;
    if (word == "item" && parts.size() > 4) ReadRow(page.infoPage, parts, text);
    if (parts.size() < 3) return;
    const std::string path = Strings::Join(std::vector(parts.begin() + 2, parts.end()), "_");
    if (word == "base") ReadElement(page.basePage, path, text);
    if (word == "info") ReadElement(page.infoPage, path, text);
}

GameGuideDB::GuidePage& GameGuideDB::PageOf(int32_t guideCategory) {
    for (const auto& page : pages_) {
        if (page->guideCategory == guideCategory) return *page;
    }
    pages_.push_back(std::make_unique<GuidePage>());
    pages_.back()->guideCategory = guideCategory;
    return *pages_.back();
}

// --- The player's state

GameGuideDB::GuidePage* GameGuideDB::GetGuidePageByDungeonCategory(DUNGEON_CATEGORY category) const {
    const auto page = std::ranges::find(pages_, category, [](const auto& each) { return each->DungeonCategory(); });
    return page == pages_.end() ? nullptr : page->get();
}

bool GameGuideDB::IsGuideRewardByDungeonCategory(DUNGEON_CATEGORY category) const {
    const GuidePage* page = GetGuidePageByDungeonCategory(category);
    return page && page->isReward;
}

// Once for each account, when the player has seen enough of that kind of dungeon.
bool GameGuideDB::IsGuideNotiByDungeonCategory(DUNGEON_CATEGORY category) const {
    const GuidePage* page = GetGuidePageByDungeonCategory(category);
    const auto account = UserDataManager::CurrentUserData();
    if (!page || !account || account->gameGuideNoti->IsNotied(page->guideCategory)) return false;
    if (page->playMaxCnt >= 1 && page->playCnt < page->playMaxCnt) return false;
    if (page->stageId < 1) return true;
    const Stage* stage = DungeonDB::Instance().dungeonSet.GetDungeonStage(page->stageId);
    return stage && stage->ClearStage;
}

void GameGuideDB::IncreasePlayCntByDungeonCategory(DUNGEON_CATEGORY category) {
    GuidePage* page = GetGuidePageByDungeonCategory(category);
    if (page && page->playCnt < page->playMaxCnt) ++page->playCnt;
}

void GameGuideDB::SetJsonToRewardState(JSONRef json) {
    const JSONRef states = json["game_guide_reward_state_list"];
    for (const auto& page : pages_) {
        const JSONRef rewarded = states[std::to_string(page->guideCategory)]["state_rewarded"];
        if (!rewarded.IsNull()) page->isReward = rewarded.Int32() < 1;
    }
}

void GameGuideDB::SetJsonToStatisticStageInfo(JSONRef json) {
    const JSONRef dungeons = json["statistic_stage_info"];
    if (dungeons.IsNull()) return;
    for (const auto& page : pages_) {
        const JSONRef stages = dungeons[std::to_string(page->guideCategory)];
        if (stages.IsNull()) continue;
        for (GuideListItem& row : page->infoPage.listItems) ReadTopUnits(row, stages);
    }
}

std::shared_ptr<QFUnitInstance> GameGuideDB::GetGameGuideUnit(GuideUnit unit) {
    constexpr int32_t kLevel = 30;
    auto hero = HeroOfKind(unit.rsc_id, kLevel);
    hero->max_lv = GeneralData::GetGeneralData().unit_basic_max_lv;
    hero->isAdvanced = unit.isAdvanced;
    return hero;
}

}  // namespace gh
