/*
 * Draws one line of the tower's list, either a floor with its lock, stars, reward and boss, or one
 * of the two ends. Show chooses between them by whether the line has a stage, and in both cases
 * adds the player's photo and the friends who stand there. The line itself does not say which mode
 * it belongs to: the helpers ask the open tower screen for that, so that screen has to be on its
 * mode before its list is shown.
 */
#include "features/tower/screens/TowerFloorSlotListItemContainer.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/UnitSys.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/TowerRows.h"
#include "engine/words/Says.h"
#include "features/social/PlayerPhoto.h"
#include "features/social/QFSocial.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/TowerModeInfo.h"
#include "features/tower/TowerStars.h"
#include "features/tower/screens/TowerNestedFriendListPopupState.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "net/QFServerManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/widgets/GoodsPicture.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

namespace {

constexpr Vector2 kBossIconSize{178, 116};
constexpr float kZigzag = 4;

TowerInfoDB& TowerProgress() {
    return *UserStat::MyStat().tower_info;
}

int32_t ModeOnShow() {
    // Needs the tower screen to be there, since the mode is read from it at each call.
    return Game::Popup<TowerOfTreasureUIPopupState>().GetDifficult();
}

}  // namespace

void TowerFloorSlotListItemContainer::Show(const TowerFloor& shown) {
    SetActive("Frame", shown.stage != nullptr);
    SetActive("End", !shown.stage);
    // Neighbouring floors are shifted to opposite sides: floor 6 sits at 4, floor 7 at -4.
    Get("Frame").localPosition.x = shown.floor % 2 == 0 ? kZigzag : -kZigzag;
    if (shown.stage) {
        SetText("Frame/FloorNumber", shown.stage->field_name);
        SetActive("Frame/Boss_Sign", shown.floor % 10 == 0);
        ShowLock(shown);
        ShowReward(shown);
        ShowBoss(shown);
    } else {
        ShowEnd(shown);
    }
    // The entrance, floor 0, is left out, so a player without a floor yet is not shown there. The
    // end above the last floor can match.
    const bool isMine = shown.floor > 0 && TowerProgress().GetFloorIdByTowerMode(ModeOnShow()) == shown.floor;
    SetActive("User_Button", isMine);
    if (isMine) PlayerPhoto::ShowMine(Find("User_Button"));
    FriendPositionCheck(shown.floor);
}

void TowerFloorSlotListItemContainer::ShowEnd(const TowerFloor& end) const {
    // An end with a number is the goal, the one with 0 the entrance.
    SetActive("End/Goal", end.floor > 0);
    SetActive("End/Entrance", end.floor == 0);
}

// Some servers show the lock in words.
void TowerFloorSlotListItemContainer::ShowLock(const TowerFloor& shown) const {
    const int32_t reached = TowerProgress().GetStageIdByTowerMode(ModeOnShow());
    // Stages above the reached one are locked. If stage 12 is reached, 12 is open and 13 is
    // locked. A reached id below 1 locks nothing here.
    const bool isLocked = reached >= 1 && reached < shown.stage->stage_id;
    const bool isInWords = QFServerManager::IsChinaServerAndLanguage();
    SetActive("Frame/locked", isLocked && !isInWords);
    SetActive("Frame/Text_Locked_vorad", isLocked && isInWords);
    if (isInWords) SetTextById("Frame/Text_Locked_vorad", "Common_Locked_ForVorad");
    ShowTowerStars(Get("Frame/ClearGrade"), TowerProgress().GetTowerClearStateByTowerMode(ModeOnShow(), shown.floor));
    // Comes after the stars are set, so that a locked floor ends up without them.
    if (isLocked) SetActive("Frame/ClearGrade", false);
}

// Every fifth floor tells its reward; in hell each one does.
void TowerFloorSlotListItemContainer::ShowReward(const TowerFloor& shown) const {
    // A floor without a reward row shows none, even in hell. Outside hell, floors 5, 10 and 15 can
    // tell theirs, but floor 6 does not.
    const bool tells = shown.reward && (ModeOnShow() == TowerInfoDB::HELL || shown.floor % 5 == 0);
    SetActive("Frame/Reward", tells);
    if (!tells) return;
    GoodsPicture::On(Get("Frame/Reward/Icons"))
        .Show(QFGoodsType::Type{shown.reward->reward_type}, shown.reward->reward_id);
    const auto textIn = [&](QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE form) {
        return QFGoodsTypeInstance::GetGoodsAmountDisplay(
            form, shown.reward->reward_qty, QFGoodsType::Type{shown.reward->reward_type}, shown.reward->reward_id);
    };
    SetText("Frame/Reward/Text", textIn(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT));
    // The visible text has the amount alone, as the picture tells the goods; the spoken one adds
    // the name.
    Says::On(Get("Frame/Reward"), textIn(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::NAME_MUL_AMOUNT));
}

void TowerFloorSlotListItemContainer::ShowBoss(const TowerFloor& shown) const {
    const Unit* boss = UnitSys::GetRSC(shown.stage->boss);
    // The normal mode has its own set of boss pictures; the other modes share the hard one.
    const auto kind = ModeOnShow() == TowerInfoDB::NORMAL ? ZORIconCreater::HERO_BUST : ZORIconCreater::HERO_HARD_BUST;
    SetActive("Frame/Boss", boss != nullptr);
    // Without a row for the boss the picture is hidden, and no path is set.
    if (boss)
        ZORIconCreater::SetForcedZORIconPath(kind, RootObj(), "Frame/Boss", boss->img_id, kBossIconSize.x,
                                             kBossIconSize.y);
}

// The first friend is seen. A second mark says that there are more, and a tap lists them all.
void TowerFloorSlotListItemContainer::FriendPositionCheck(int32_t floor) {
    std::vector<std::shared_ptr<User>> friends;
    int32_t count = 0;
    for (const UserFloorPositionData& place : *TowerProgress().GetUserFloorPositionDataByTowerMode(ModeOnShow())) {
        if (place.floor != floor) continue;
        ++count;
        // count takes in whoever stands on the floor, friends just those whose user data is found.
        // With two places and one known user both marks show, but the list holds one.
        if (auto user = QFSocial::Instance().getByUID(place.user_id)) friends.push_back(std::move(user));
    }
    SetActive("Friend_Button01", count > 0);
    SetActive("Friend_Button02", count > 1);
    const User* first = friends.empty() ? nullptr : friends.front().get();
    // If no user is known, the mark still shows, with an empty photo address and the id 0.
    PlayerPhoto::Show(Find("Friend_Button01"), first ? first->Avatar_Url() : "", first ? first->platform_uid : 0);
    // Mode, floor and friends are copied into the click, so it opens the list as it was when this
    // line was drawn.
    BindClick("Friend_Button01", [mode = ModeOnShow(), floor, friends] {
        TowerNestedFriendListPopupState::OpenPopup(mode, floor, friends);
    });
}

}  // namespace gh
