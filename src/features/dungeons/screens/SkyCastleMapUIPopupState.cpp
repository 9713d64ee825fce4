/*
 * Runs the map of three islands, which sit in a scroll list and are moved by arrows or by
 * scrolling. Start fills the list, draws what SkyCastleDB holds and, if that is out of date, asks
 * the server and draws again on the answer. The islands draw themselves from the same data; the
 * map adds the tries, the time left and a button that flips the shown rewards. Areas are numbered
 * from 1 but list items from 0.
 */
#include "features/dungeons/screens/SkyCastleMapUIPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/ListItem.h"
#include "engine/controls/ScrollList.h"
#include "features/dungeons/SkyCastleDB.h"
#include "features/dungeons/requests/QFReqFortressStageState.h"
#include "features/dungeons/screens/SkyCastleAreaUI.h"
#include "features/dungeons/screens/SkyCastleStageUI.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"

namespace gh {

namespace {

const PopupClass<SkyCastleMapUIPopupState> skyMap("SkyCastle/Popup_SkyCastleMap", kFullScreen);

}  // namespace

void SkyCastleMapUIPopupState::Open() {
    Game::Push<SkyCastleMapUIPopupState>();
}

ScrollList& SkyCastleMapUIPopupState::Areas() const {
    return Get<ScrollList>("Map/Areas");
}

SkyCastleAreaUI& SkyCastleMapUIPopupState::GetAreaUI(int32_t number) const {
    // Area 1 is item 0. The island must already be in the list.
    return Areas().Item(number - 1)->Object().GetOrAddComponent<SkyCastleAreaUI>();
}

void SkyCastleMapUIPopupState::Start() {
    bars = {.frame = true};
    for (int32_t area = 1; area <= kAreas; ++area) {
        // Must come before GetAreaUI, which finds the island through the list.
        Areas().Append(Get(Format("Islands/Area{0}", area)));
        GetAreaUI(area).Init(area);
    }
    Areas().blockInputWhileEasing = true;
    // The arrows follow where the list comes to rest, so scrolling by hand updates them too.
    Areas().onSnap.Set([this](ListItem&) { ShowArrows(); });
    BindTap("00Back_WorldMap", [this] { Close(/*immediately=*/false); }, kChoose);
    BindTap("01RewardPreview", [this] { OnShowRewardButton(); }, kChoose);
    BindTap("MainUI_LEFT_CENTER/Map_Arrow", [this] { Move(-1); }, kChoose);
    BindTap("MainUI_RIGHT_CENTER/Map_Arrow", [this] { Move(1); }, kChoose);
    // Draws the stored data at once, so the map is not blank while a request is under way.
    SetUI();
    ShowArrows();
    if (!SkyCastleDB::Instance().IsbNeedUpdate(SkyCastleDB::SubDB::State)) return;
    QFNetwork::RequestPacket<QFReqFortressStageState>()->onAnswer = [this] {
        // The answer may arrive after the player has left; then there is nothing to draw.
        if (IsOpen()) SetUI();
    };
}

void SkyCastleMapUIPopupState::SetUI() {
    for (int32_t area = 1; area <= kAreas; ++area) GetAreaUI(area).SetUI();
    SetText("TryCount",
            Format("{0}/{1}", SkyCastleDB::Instance().data.try_count, Game::RSC().general->hero_initial_attack_point));
    ShowRemainTime();
}

// Once the window is over, the last time stays.
void SkyCastleMapUIPopupState::ShowRemainTime() const {
    constexpr int32_t kLastMinutes = 600;
    // Measured against the estimated server time, so a wrong clock on the device does not shift
    // it.
    const int64_t left = SkyCastleDB::Instance().data.update_time - QFNetwork::EstimatedCurrentServerTime();
    if (left >= 0) SetText("RemainTime", Util::TimeStampToTimeString(left, true, kLastMinutes, "[#f00000]"));
}

// --- The rewards

bool SkyCastleMapUIPopupState::IsRewardUIOpened() const {
    for (int32_t area = 1; area <= kAreas; ++area) {
        for (int32_t stage = 1; stage <= SkyCastleAreaUI::kStages; ++stage) {
            // One hidden reward among the 15 stages is enough for false; stages without data count
            // too.
            if (!GetAreaUI(area).GetStageUI(stage).IsRewardOpen()) return false;
        }
    }
    return true;
}

void SkyCastleMapUIPopupState::OnShowRewardButton() const {
    for (int32_t area = 1; area <= kAreas; ++area) {
        for (int32_t number = 1; number <= SkyCastleAreaUI::kStages; ++number) {
            SkyCastleStageUI& stage = GetAreaUI(area).GetStageUI(number);
            // Each stage flips its own state, so a mixed map stays mixed. Stages without data, and
            // those whose reward always shows, are left alone.
            if (stage.Stage() && !stage.AlwaysShowsReward()) stage.ShowReward(!stage.IsRewardOpen());
        }
    }
}

// --- From island to island

void SkyCastleMapUIPopupState::SetMapScroll(int32_t area, bool immediate) const {
    Areas().ScrollToItem(area - 1, immediate ? 0 : 1, Easing::OutBack);
}

void SkyCastleMapUIPopupState::Move(int32_t by) const {
    // The index plus 1 is the area number. From area 1 (index 0) a step right gives 0 + 1 + 1 = 2;
    // from area 3 it gives 4, held at 3.
    const int32_t target = std::clamp(Areas().IndexOf(Areas().SnappedItem()) + 1 + by, 1, kAreas);
    SetMapScroll(target, false);
    const SkyCastleArea* area = SkyCastleDB::Instance().data.GetArea(target);
    const SkyCastleStageUI* stage = GetAreaUI(target).CurrentStageUI();
    // Arriving at a closed area acts like a tap on its first uncleared stage. With none, the map
    // just scrolls.
    if (area && area->State == SkyCastleArea::AreaState::Closed && stage) stage->OnStageButton();
}

void SkyCastleMapUIPopupState::ShowArrows() const {
    // With no snapped item the index may be negative; the first island is assumed then.
    const int shown = std::max(Areas().IndexOf(Areas().SnappedItem()), 0);
    SetActive("MainUI_LEFT_CENTER/Map_Arrow", shown > 0);
    SetActive("MainUI_RIGHT_CENTER/Map_Arrow", shown < kAreas - 1);
}

}  // namespace gh
