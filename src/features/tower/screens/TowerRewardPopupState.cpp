/*
 * Shows the goods won on a tower floor and hands control back through two callbacks, one to leave
 * and one to go on. OpenPopup stores both in `given` together with the items; Start draws the
 * items and picks one of three button sets. Whether a next floor is offered rests on IsLastFloor,
 * which Start and SetStop both ask. bCanClose turns true a second after Start, and until then
 * neither callback can run, whether a tap, the back key or the auto-repeat routine asks for it.
 */
#include "features/tower/screens/TowerRewardPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/TowerModeInfo.h"
#include "features/tower/TowerStars.h"
#include "features/tower/screens/TowerDungeonRewardPopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/Undisturbed.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {

namespace {

using Item = BattleResultReward::reward_item;
using Repeat = BattleInfo::AutoRepeatPlayState;

const PopupClass<TowerRewardPopupState> registered("Popup_TowerReward");

// It has neither floors nor missions.
bool IsSkyCastle() {
    return Battle::Category() == DUNGEON_CATEGORY::SKY_CASTLE;
}

// A ticket fragment passes through unchanged, which ShowRewards relies on to find its place.
QFGoodsType::Type GoodsOf(const Item& item) {
    const QFGoodsType::Type goods = BattleLoot::GetGoodsType(item.type);
    return goods == QFGoodsType::Type::FRAGMENT ? QFGoodsType::Type::UNIT_FRAGMENT : goods;
}

}  // namespace

void TowerRewardPopupState::OpenPopup(std::span<const Item> rewards, std::function<void()> exit,
                                      std::function<void()> next) {
    // The items are copied into a vector of the popup's own, so the caller's storage need not
    // outlive this call.
    Game::Push<TowerRewardPopupState>({{rewards.begin(), rewards.end()}, std::move(exit), std::move(next)});
}

void TowerRewardPopupState::SetUIText() {
    constexpr std::string_view kTitles[] = {"TowerRewardPopupState_NormalClearCount",
                                            "TowerRewardPopupState_HardClearCount",
                                            "TowerRewardPopupState_HellClearCount"};
    if (IsSkyCastle()) return SetTextById("Popup/Text_Title", "Common_SkyCastle");
    const int32_t mode = TowerInfoDB::GetTowerModeByStageLevel(Battle::CurrentStage().lv);
    // The clamp keeps the index inside the three titles: a mode below 0 reads the normal title,
    // one above 2 the hell title.
    SetTextById("Popup/Text_Title", kTitles[std::clamp(mode, 0, 2)], BattleInfo::Instance().CurrentTowerFloor);
}

// Nothing leads on from the last floor, in hell, in the sky castle, or while a tutorial leads.
bool TowerRewardPopupState::IsLastFloor() {
    const int32_t mode = TowerInfoDB::GetTowerModeByStageLevel(Battle::CurrentStage().lv);
    const TowerModeInfo* info = UserStat::MyStat().tower_info->GetTowerModeInfoByTowerMode(mode);
    return TutorialManager::IsTutorialPlaying() || IsSkyCastle() || mode == TowerInfoDB::HELL || !info ||
           BattleInfo::Instance().CurrentTowerFloor == std::ssize(info->Stages());
}

void TowerRewardPopupState::Start() {
    bars = {.goods = false, .frame = true};
    bNotifyPopup = bCanClose = false;
    const int32_t mode = TowerInfoDB::GetTowerModeByStageLevel(Battle::CurrentStage().lv);
    ShowTowerStars(Get("Popup/ClearGrade"), UserStat::MyStat().tower_info->GetTowerClearStateByTowerMode(
                                                mode, BattleInfo::Instance().CurrentTowerFloor));
    // The stars have just been drawn from the tower's record, which means nothing for the sky
    // castle, so the whole group is hidden again.
    if (IsSkyCastle()) SetActive("Popup/ClearGrade", false);
    ShowRewards();
    BindClick("Popup/OneButton/Button", &TowerRewardPopupState::OnConfirm);
    BindClick("Popup/TwoButton/Button", &TowerRewardPopupState::OnConfirm);
    BindClick("Popup/TwoButton/Button_Next", [this] { OnNext(); });
    BindClick("Popup/AutoButton/Button/Button_Exit", [] { BattleInfo::Instance().SetAutoRepeatPlay(Repeat::None); });
    if (!IsLastFloor() && BattleSpeed::IsRepeating()) {
        ShowButtons("AutoButton");
        StartRoutine(GoOnByItself());
        BattleInfo::Instance().SetAutoRepeatPlay(Repeat::Active);
    } else {
        SetStop();
    }
    QFSound::PlaySE("General_PopUp_Good");
    GameUI::DelayedAction([this] { bCanClose = true; }, 1);
}

void TowerRewardPopupState::ShowButtons(std::string_view shown) const {
    for (const std::string_view buttons : {"OneButton", "TwoButton", "AutoButton"})
        SetActive(Format("Popup/{0}", buttons), buttons == shown);
}

void TowerRewardPopupState::SetStop() {
    ShowButtons(IsLastFloor() ? "OneButton" : "TwoButton");
}

// With a scroll's fragment among them, there are two places.
void TowerRewardPopupState::ShowRewards() const {
    std::vector<Item> items;
    // Items with a count of 0 are dropped first, so they neither take a place nor turn the single
    // layout into the double one. If none is left, both layouts stay hidden.
    std::ranges::copy_if(given.items, std::back_inserter(items), [](const Item& item) { return item.count > 0; });
    SetActive("Popup/Reward_1", items.size() == 1);
    SetActive("Popup/Reward_2", items.size() > 1);
    for (const Item& item : items) {
        const bool isFragment = GoodsOf(item) == QFGoodsType::Type::UNIT_TICKET_FRAGMENT;
        // With two items the kind decides the place, not the order: a ticket fragment goes to the
        // second place even if it comes first in the list.
        Get<GoodsLine>(items.size() == 1 ? "Popup/Reward_1"
                       : isFragment      ? "Popup/Reward_2/2"
                                         : "Popup/Reward_2/1")
            .Show(GoodsOf(item), item.count, item.rsc_id);
    }
}

Routine TowerRewardPopupState::GoOnByItself() {
    constexpr float playAutoDelayTime = 3;
    // The three seconds outlast the one second in which OnNext is still barred. The routine calls
    // OnNext once, so with a delay below a second that call would do nothing and the popup would
    // stay.
    co_await Until(Undisturbed(playAutoDelayTime, this, BattleSpeed::IsRepeating));
    if (BattleSpeed::IsRepeating()) OnNext();
}

// Any tutorial but that of the hard mode leads on by itself.
void TowerRewardPopupState::OnConfirm() {
    if (!bCanClose) return;
    if (Game::IsStackedSubGameState(TowerDungeonRewardPopupState::kId))
        Game::PopSubGameState(TowerDungeonRewardPopupState::kId, true);
    // Taking the callback out means it runs at most once, however often the button is pressed, and
    // it stays alive in this local even if it closes the popup. It is taken before the tutorial
    // check, so it is gone even when the tutorial keeps it from running.
    const auto exit = std::exchange(given.callbackExit, {});
    const bool mayLeave =
        !TutorialManager::IsTutorialPlaying() || TutorialManager::PlayingProcess(TutorialType::TreasureTowerHard);
    if (exit && mayLeave) exit();
}

void TowerRewardPopupState::OnNext() const {
    // Works on a copy, so the function outlives the popup if calling it closes this one.
    if (const auto next = given.callbackNext; bCanClose && next) next();
}

void TowerRewardPopupState::OnPressBackKey() {
    if (!BattleSpeed::IsRepeating()) OnConfirm();
}

}  // namespace gh
