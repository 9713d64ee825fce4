#include "features/guides/QuestShortcuts.h"

#include <algorithm>
#include <array>
#include <functional>
#include <iterator>
#include <utility>

#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/growth/GrowthSubTab.h"
#include "features/guides/screens/BeginnerGuidePopupState.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/shop/GameUIShop.h"
#include "features/social/screens/PostPopupState.h"
#include "features/social/screens/SocialPopupState.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/StoryPlace.h"
#include "features/stages/screens/UIStageList.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/tutorials/GameUITutorial.h"
#include "lobby/GameUIVillage.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordView.h"

namespace gh {
namespace {
namespace shortcut {

using Difficulty = DungeonDifficult;

const DungeonSet& Dungeons() {
    return DungeonDB::Instance().dungeonSet;
}

template <class Popup>
void Open() {
    Game::PushSubGameState(Popup::kId);
}

// --- The hero hall

template <HeroPubUIPopupState::TAB_PANEL_TYPE tab, int32_t subTab>
void Hall() {
    HeroPubUIPopupState::top_tab_index = static_cast<int32_t>(tab);
    HeroPubUIPopupState::sub_tab_index = subTab;
    Open<HeroPubUIPopupState>();
}

constexpr int32_t kInfo = 1, kEquipment = 3, kJewels = 4;  // Sub tabs of the heroes' tab.

template <int32_t subTab>
void Heroes() {
    Hall<HeroPubUIPopupState::TAB_PANEL_TYPE::HERO_PANEL, subTab>();
}

template <int32_t subTab>
void Growth() {
    Hall<HeroPubUIPopupState::TAB_PANEL_TYPE::POWERUP_PANEL, subTab>();
}

// As by a tap on one of those who are listed there.
void ChooseInHall(const QFUnitInstance* hero) {
    const auto& hall = Game::Popup<HeroPubUIPopupState>();
    if (!hero || !hall.IsOpen()) return;
    hall.UnitList()->SetPosition(hero);
    hall.UnitList()->TapIcon(hero);
}

// --- The world map

bool IsMapOnTop() {
    return Game::TopSubGameState() == WorldMapUIPopupState::kId;
}

// Notices of the map may come first, and one of them may lead away from it. A lesson that leads there takes no taps.
void OnceMapIsOnTop(std::function<void()> action) {
    GameUI::ConditionDelayedAction(
        [action = std::move(action)] {
            if (IsMapOnTop() && !GameUI::IsTutorialLock()) action();
        },
        [] { return IsMapOnTop() || !Game::IsStackedSubGameState(WorldMapUIPopupState::kId); });
}

template <DUNGEON_CATEGORY category>
void MapButton() {
    Open<WorldMapUIPopupState>();
    OnceMapIsOnTop([] {
        if (UIDungeon* button = UIDungeon::Of(category)) button->OnDungeonButton();
    });
}

template <ArenaUIPopupState::TAB_PANEL_TYPE tab>
void Arena() {
    UserDataManager::CurrentUserData()->arena_tab_index.Set(static_cast<int32_t>(tab));
    MapButton<DUNGEON_CATEGORY::PVP>();
}

// The map shows the buttons of one difficulty at a time.
void ShowDungeon(StoryPlace place) {
    WorldMapUIPopupState::OpenPopupWithDiff(place.difficulty);
    OnceMapIsOnTop([place] {
        if (UIDungeon* button = UIDungeon::Of(DUNGEON_CATEGORY::NORMAL, place.Index())) button->OnDungeonButton();
    });
}

template <int number>
void Story() {
    const StoryPlace place{Difficulty::Normal, number};
    const Dungeon* dungeon = place.Row();
    dungeon && !dungeon->ClearDungeon() ? ShowDungeon(place)
                                        : WorldMapUIPopupState::OpenPopupWithDiff(place.difficulty);
}

void NextDungeon() {
    StoryPlace next;
    for (const int level : {1, 2, 3}) {
        const Stage* stage = Dungeons().GetLastNotClearedStage(DUNGEON_CATEGORY::NORMAL, level);
        if (!stage) continue;
        next = StoryPlace::Of(stage->dungeon_id);
        if (!stage->ClearStage) break;
    }
    ShowDungeon(next);
}

void StageWithoutAllStars() {
    const Stage* stage = Dungeons().GetNotPerfectClearDungeon(1);
    stage ? ShowDungeon(StoryPlace::Of(stage->dungeon_id)) : Open<WorldMapUIPopupState>();
}

// --- A stage of the story

// Those at either end of the list are seen best when it is scrolled that far.
void ScrollToStage(const Dungeon& dungeon, int number) {
    UIStageList* stages = UIDungeon::StageList();
    if (!stages || stages->Dungeon() != &dungeon) return;
    const int count = static_cast<int>(dungeon.list.size());
    const int row = number < 3 ? 0 : number > count - 3 ? count - 1 : number - 1;
    stages->ScrollList().ScrollTo(row, 0.1f);
}

bool IsStagePanelStill() {
    return !UIDungeon::StageList() || UIDungeon::StageList()->IsStill();
}

// Also in a difficulty that is still locked, so that the player sees where the way leads.
void ShowStage(const Stage& stage) {
    const StoryPlace place = StoryPlace::Of(stage.dungeon_id);
    WorldMapUIPopupState::OpenPopupWithDiff(place.difficulty);
    OnceMapIsOnTop([place, number = stage.stage_id % 100] {
        UIDungeon* button = UIDungeon::Of(DUNGEON_CATEGORY::NORMAL, place.Index());
        if (!button) return;
        button->Select();
        GameUI::ConditionDelayedAction([place, number] { ScrollToStage(*place.Row(), number); }, IsStagePanelStill);
    });
}

constexpr int kLast = 0;  // In place of a stage's number.

// The wanted stage, once the dungeon that opens it is cleared; until then the next one on the way there.
template <Difficulty difficulty, int opener, int dungeon, int number>
void StageOrWayThere() {
    const Dungeon* before = StoryPlace{difficulty, opener}.Row();
    const Dungeon* wanted = StoryPlace{difficulty, dungeon}.Row();
    const Stage* next = Dungeons().GetLastNotClearedStage(DUNGEON_CATEGORY::NORMAL, static_cast<int>(difficulty) + 1);
    const bool isReached = before && before->ClearDungeon() && wanted && std::ssize(wanted->list) >= number;
    if (isReached) next = number == kLast ? &wanted->list.back() : &wanted->list[number - 1];
    if (next) ShowStage(*next);
}

// --- The village's buildings and menus

template <StoreHousePopupState::Category shelf>
void StoreHouse() {
    GameUI::OpenStoreHouseButton();
    if (auto& store = Game::Popup<StoreHousePopupState>(); store.IsOpen()) store.OnTab(shelf);
}

void SearchForFriends() {
    Open<SocialPopupState>();
    Game::Popup<SocialPopupState>().updateTab(SocialPopupState::TAB_PANEL_TYPE::SEARCH_FRIEND_PANEL);
}

void LevelRewards() {
    Game::PopSubGameState(Game::LEVELUP_REWARD_POPUP_STATE, true);
    Game::PushSubGameState(Game::LEVELUP_REWARD_POPUP_STATE);
}

// --- The tables

template <class Quest>
struct Shortcut {
    Quest quest;
    void (*open)();
};

using enum DUNGEON_CATEGORY;
using Guide = GuideQuest::QUEST_TYPE;
using Beginner = BeginnerQuest::QUEST_TYPE;
using ArenaTab = ArenaUIPopupState::TAB_PANEL_TYPE;
using Shelf = StoreHousePopupState::Category;

constexpr Shortcut<Guide> kGuideQuests[] = {
    {Guide::DUNGEON_1_CLEAR, Story<1>},
    {Guide::DUNGEON_1_4_CLEAR, Story<1>},
    {Guide::DUNGEON_2_CLEAR, Story<2>},
    {Guide::DUNGEON_2_1_CLEAR, Story<2>},
    {Guide::DUNGEON_3_CLEAR, Story<3>},
    {Guide::DUNGEON_3_1_CLEAR, Story<3>},
    {Guide::DUNGEON_4_CLEAR, Story<4>},
    {Guide::DUNGEON_4_1_CLEAR, Story<4>},
    {Guide::DUNGEON_5_CLEAR, Story<5>},
    {Guide::DUNGEON_5_1_CLEAR, Story<5>},
    {Guide::DUNGEON_6_CLEAR, Story<6>},
    {Guide::DUNGEON_6_1_CLEAR, Story<6>},
    {Guide::DUNGEON_7_CLEAR, Story<7>},
    {Guide::DUNGEON_7_1_CLEAR, Story<7>},
    {Guide::BATTLE_WITH_FRIEND, NextDungeon},
    {Guide::REWARD_FOR_UNIT_MASTER, NextDungeon},
    {Guide::NORMAL_AREA_PERFECT_CLEAR, StageWithoutAllStars},
    {Guide::TREASURE_TOWER_10FLOOR_CLEAR, MapButton<TOWER_OF_TREASURE>},
    {Guide::GOT_LEVEL2_JEWEL_AT_JEWEL_DUNGEON, MapButton<JEWEL>},
    {Guide::GOT_LEVEL2_EQUIPMENT_AT_EQUIP_DUNGEON, MapButton<EQUIPMENT>},
    {Guide::BOSSRAID_COMPLETE, MapButton<WORLD_BOSS>},
    {Guide::SET_PARTY_FOR_ARENA_DEFENCE, Arena<ArenaTab::DEFENCE_PARTY_PANEL>},
    {Guide::PVP_COMPLETE, Arena<ArenaTab::VERSUS_LIST_PANEL>},
    {Guide::EQUIPMENT_POWERUP, Heroes<kEquipment>},
    {Guide::OPEN_UNIT_SKILL_WITH_JEWEL, Heroes<kEquipment>},
    {Guide::GOT_LEVEL4_JEWEL_AT_JEWEL_POWERUP, Heroes<kJewels>},
    {Guide::CHANGE_REPRESENT_UNIT, Heroes<kInfo>},
    {Guide::UNIT_POWERUP, Growth<GrowthSubTab::kPowerUp>},
    {Guide::UNIT_EVOLUTION, Growth<GrowthSubTab::kMix>},
    {Guide::EVOLUTION_FOR_6STAR_UNIT, Growth<GrowthSubTab::kMix>},
    {Guide::UNIT_SKILL_POWERUP, Growth<GrowthSubTab::kSkillPowerUp>},
    {Guide::UNIT_TRANSCEND, Growth<GrowthSubTab::kTranscend>},
    {Guide::USE_CORE_QUBE, StoreHouse<Shelf::MagicCube>},
    {Guide::SUMMON_AT_STORE_HOUSE, StoreHouse<Shelf::Scroll>},
    {Guide::REWARD_BEGINNER_PACK_LEVEL3, LevelRewards},
    {Guide::SEND_FRIEND_REQUEST, SearchForFriends},
    {Guide::USAGE_GOLD_AT_BLACKMARKET, GameUI::OpenBlackMarketButton},
    {Guide::JOIN_GUILD, GameUI::openGuildUI_Button},
};

constexpr Shortcut<Beginner> kBeginnerQuests[] = {
    {Beginner::GOT_FERMATA, StageOrWayThere<Difficulty::Normal, 7, 7, kLast>},
    {Beginner::POWERUP_FERMATA_5STAR_PLUS5, Growth<GrowthSubTab::kPowerUp>},
    {Beginner::AWAKENSKILL_OPEN_FERMATA, Heroes<kEquipment>},
    {Beginner::NORMAL7_1_CLEAR_WITH_FERMATA_SKILL, StageOrWayThere<Difficulty::Normal, 6, 7, 1>},
    {Beginner::GOT_FALCON, StageOrWayThere<Difficulty::Hard, 7, 7, kLast>},
    {Beginner::HARD_DUNGEON_50_CLEAR, Open<WorldMapUIPopupState>},
    {Beginner::AWAKENSKILL_OPEN_FALCON, Heroes<kEquipment>},
    {Beginner::ADVANCESKILL_FALCON, Growth<GrowthSubTab::kSkillPowerUp>},
    {Beginner::EVOLVE_TART_6STAR, Growth<GrowthSubTab::kMix>},
    {Beginner::AWAKENSKILL_OPEN_TART, Heroes<kEquipment>},
    {Beginner::ADVANCESKILL_TART, Growth<GrowthSubTab::kSkillPowerUp>},
    {Beginner::HARD5_3_CLEAR_WITH_TART_SKILL, StageOrWayThere<Difficulty::Hard, 4, 5, 3>},
    {Beginner::HELL6_1_CLEAR_WITH_TART_SKILL, StageOrWayThere<Difficulty::Hell, 5, 6, 1>},
    {Beginner::JEWELDUNGEON_1FLOOR_CLEAR, MapButton<JEWEL>},
    {Beginner::JEWELDUNGEON_2FLOOR_CLEAR, MapButton<JEWEL>},
    {Beginner::VICTOR_USE_SKILL_JEWELDUNGEON_3FLOOR, MapButton<JEWEL>},
    {Beginner::EQUIPMENT_3_POWERUP, Heroes<kEquipment>},
    {Beginner::JEWELDUNGEON_3FLOOR_CLEAR, MapButton<JEWEL>},
    {Beginner::CREATE_5LV_JEWEL, Heroes<kJewels>},
    {Beginner::JEWELDUNGEON_4FLOOR_CLEAR, MapButton<JEWEL>},
    {Beginner::JEWELDUNGEON_6FLOOR_CLEAR, MapButton<JEWEL>},
    {Beginner::EQUIPDUNGEON_1FLOOR_CLEAR, MapButton<EQUIPMENT>},
    {Beginner::EQUIPDUNGEON_2FLOOR_CLEAR, MapButton<EQUIPMENT>},
    {Beginner::LAVAGT_USE_SKILL_EQUIPDUNGEON_3FLOOR, MapButton<EQUIPMENT>},
    {Beginner::AWAKENSKILL_OPEN_LAVAGT, Heroes<kEquipment>},
    {Beginner::EQUIPDUNGEON_3FLOOR_CLEAR, MapButton<EQUIPMENT>},
    {Beginner::EVOLVE_LAVAGT_5STAR, Growth<GrowthSubTab::kMix>},
    {Beginner::EQUIPDUNGEON_4FLOOR_CLEAR, MapButton<EQUIPMENT>},
    {Beginner::EQUIPDUNGEON_6FLOOR_CLEAR, MapButton<EQUIPMENT>},
};

void Letters() {
    PostPopupState::OpenPopup(PostPopupState::POST_TAB_TYPE::ETC);
}

// On all other days the gift is a scroll or the like.
constexpr struct {
    std::array<int32_t, 4> days;
    void (*open)();
} kAnniversary[] = {
    {{1, 7, 10, 16}, Heroes<kEquipment>},
    {{2, 13, 19, 25}, GameUI::openHeroAltarUI_Button},
    {{3, 14, 20, 26}, Letters},
    {{8}, Growth<GrowthSubTab::kMixRandom>},
    {{11, 29}, Growth<GrowthSubTab::kMix>},
    {{12}, Growth<GrowthSubTab::kSkillPowerUp>},
    {{23}, StoreHouse<Shelf::MagicCube>},
};

template <class Quest, size_t count>
void OpenFor(Quest quest, const Shortcut<Quest> (&table)[count]) {
    Game::PopSubGameState(BeginnerGuidePopupState::kId, false);
    const auto* row = std::ranges::find(table, quest, &Shortcut<Quest>::quest);
    if (row != std::end(table)) row->open();
}

}  // namespace shortcut
}  // namespace

void QuestShortcuts::Follow(GuideQuest::QUEST_TYPE quest) {
    shortcut::OpenFor(quest, shortcut::kGuideQuests);
}

void QuestShortcuts::Follow(const BeginnerQuest& quest) {
    shortcut::OpenFor(quest.QuestType(), shortcut::kBeginnerQuests);
    shortcut::ChooseInHall(UnitManager::GetUnitByRscToSort(quest.condition_unit_rsc_id_1).get());
}

void QuestShortcuts::FollowAnniversary(int32_t day) {
    const auto* row = std::ranges::find_if(shortcut::kAnniversary,
                                           [day](const auto& way) { return std::ranges::count(way.days, day) > 0; });
    row == std::end(shortcut::kAnniversary) ? shortcut::StoreHouse<shortcut::Shelf::Scroll>() : row->open();
}

}  // namespace gh
