/*
 * Announces a newly opened dungeon, mode or difficulty, and then leads the player to it on the
 * world map. The given dungeon id decides everything: AnnouncementOf turns it into an icon, a
 * sentence and a name for Start, and End uses it again to find the button to select. InputListener
 * closes the popup once its opening clip is over. A dungeon from the table of features is
 * announced, but End does not lead to it.
 */
#include "features/stages/screens/DungeonModeOpenDisplayPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "engine/animation/Animation.h"
#include "engine/input/Input.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/StoryPlace.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UINormalDungeon.h"
#include "features/tutorials/GameUITutorial.h"
#include "ui/GameUI.h"
#include "ui/widgets/AniEvent.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

using Notice = DungeonModeOpenDisplayPopupState;

const PopupClass<Notice> registered("Popup_NoticeDisplay");

constexpr int32_t TornadoOfChaosIconRSCID = 7201, PetDungeonIconRSCID = 40010, RuneDungeonIconRSCID = 50101,
                  AdvanceDungeonIconRSCID = 114;
constexpr int32_t DungeonIconRSCID = 6290;    // Those of the story's dungeons follow it.
constexpr int32_t HardModeIconRSCID = 20005;  // Between those of the other two modes.
constexpr int32_t kExplainedDungeon = 2;      // Its opening brings a piece of the story.
constexpr Vector2 kNoticeIconSize{148.5f, 133.5f};
constexpr std::string_view kModeOpened = "DungeonModeOpenDisplayPopupState_AlertHardHellModeOpen";
constexpr std::string_view kDungeonOpened = "DungeonModeOpenDisplayPopupState_AlertDungeonOpen";

struct OpenedFeature {
    int32_t dungeonId, icon;
    DUNGEON_CATEGORY category;  // Its first dungeon gives the name,
    std::string_view nameKey;   // unless there is a text for it.
};

// A dungeon listed here is announced as a mode, and any other id is read as a place in the story.
// A new feature therefore needs a row here, or End will look for it among the story's buttons.
constexpr OpenedFeature kOpenedFeatures[] = {
    {Notice::TornadoOfChaosDungeonRSCID, TornadoOfChaosIconRSCID, DUNGEON_CATEGORY::NONE, "Common_TornadoOfChaos"},
    {Notice::PetDungeonRSCID, PetDungeonIconRSCID, DUNGEON_CATEGORY::PET, ""},
    {Notice::RuneDungeonRSCID, RuneDungeonIconRSCID, DUNGEON_CATEGORY::RUNE, ""},
    {Notice::AdvanceDungeonRSCID, AdvanceDungeonIconRSCID, DUNGEON_CATEGORY::ADVANCE, ""},
};

// Null means that the id belongs to no listed feature. Both the announcement and End rely on this
// to tell the features from the story.
const OpenedFeature* FeatureOpenedAs(int32_t dungeonId) {
    const auto* found = std::ranges::find(kOpenedFeatures, dungeonId, &OpenedFeature::dungeonId);
    return found == std::end(kOpenedFeatures) ? nullptr : found;
}

struct Announcement {
    int32_t icon;
    std::string_view sentence;
    std::string name;
};

Announcement AnnouncementOf(int32_t dungeonId) {
    if (const OpenedFeature* feature = FeatureOpenedAs(dungeonId)) {
        const auto dungeons = DungeonDB::Instance().dungeonSet.DungeonsOf(feature->category);
        // The text key is used only if the category has no dungeons; otherwise the name comes from
        // the first dungeon's row.
        return {feature->icon, kModeOpened,
                dungeons.empty() ? LocalizedText::Get(feature->nameKey) : dungeons.front()->field_name};
    }
    const StoryPlace place = StoryPlace::Of(dungeonId);
    // The first dungeon of a difficulty announces the difficulty itself, not the dungeon.
    if (place.number == 1) {
        // Counted from Hard, so it is negative below it: Hard gives 0 and icon 20005, and one step
        // above Hard gives icon 20006.
        const int32_t aboveHard = static_cast<int32_t>(place.difficulty) - static_cast<int32_t>(DungeonDifficult::Hard);
        return {HardModeIconRSCID + aboveHard, kModeOpened,
                LocalizedText::Get(WorldMapUIPopupState::NameKeyOf(place.difficulty))};
    }
    // The third dungeon of a difficulty gets icon 6293. The name stays empty if the place has no
    // row.
    return {DungeonIconRSCID + place.number, kDungeonOpened, place.Row() ? place.Row()->field_name : ""};
}

void SwitchDifficultyAndSelect(StoryPlace place) {
    auto& map = Game::Popup<WorldMapUIPopupState>();
    // Input stays locked while the map changes, so that no touch can interfere before the button
    // is selected. The delayed action must run for the lock to be lifted.
    GameUI::LockInput();
    if (place.difficulty != DungeonDifficult::Normal) map.ChooseDifficulty(place.difficulty);
    GameUI::ConditionDelayedAction(
        [&map, place] {
            // Unlocked before the checks, so the player regains control even if the button is
            // missing or the map was closed in the meantime.
            GameUI::UnlockInput();
            if (UINormalDungeon* button = UINormalDungeon::At(place); button && map.IsOpen()) button->Select();
        },
        [&map] { return !map.IsChangingDiff(); });
}

}  // namespace

void DungeonModeOpenDisplayPopupState::Start() {
    const Announcement news = AnnouncementOf(given);
    SetTextById("Text_DungeonName/Text_DungeonName", news.sentence, news.name);

    GameObject* icon = Find("01Icon");
    // Without the icon no animation is started either. The animation_ member stays null, and
    // InputListener then closes the popup at the first release.
    if (!icon) return;
    ZORIconCreater::SetForcedZORIcon(ZORIconCreater::ACHIEVEMENT, icon, news.icon, kNoticeIconSize.x,
                                     kNoticeIconSize.y);
    icon->localPosition.z = -15;

    animation_ = &Get<Animation>("");
    // The handler is set before the opening clip starts, so that the loop can follow it.
    Get<AniEvent>("").SetRoutine([animation = animation_] { animation->Play("Notice_loop"); });
    animation_->Play("Notice_on");
}

void DungeonModeOpenDisplayPopupState::InputListener() {
    // A release during the opening clip is ignored, so the touch that was under way when the popup
    // appeared does not close it unseen.
    if (Input::PrimaryWentUp() && !(animation_ && animation_->IsPlaying("Notice_on"))) Close();
}

void DungeonModeOpenDisplayPopupState::End() {
    if (!FeatureOpenedAs(given) && Game::Popup<WorldMapUIPopupState>().IsOpen()) LeadToStoryDungeon();
}

void DungeonModeOpenDisplayPopupState::LeadToStoryDungeon() const {
    const StoryPlace place = StoryPlace::Of(given);
    const Dungeon* lastBattle = BattleInfo::CurrentDungeon;
    // A switch is needed only when the first dungeon of a difficulty has opened and the last
    // battle was in another one, as when a Normal battle opens the first Hard dungeon. Otherwise
    // the button is looked up at once.
    if (place.number == 1 && lastBattle && StoryPlace::Of(lastBattle->dungeon_id).difficulty != place.difficulty)
        return SwitchDifficultyAndSelect(place);

    UINormalDungeon* button = UINormalDungeon::At(place);
    if (!button) return;
    button->Select();
    // Reached only if the dungeon's button was found and selected, so the explanation opens over
    // that dungeon.
    if (given == kExplainedDungeon) GameUI::OpenExplainPopup(EXPLAIN_STATE::DUNGEON_EVENT_1_AFTER);
}

}  // namespace gh
