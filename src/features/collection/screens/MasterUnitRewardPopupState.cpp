#include "features/collection/screens/MasterUnitRewardPopupState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "features/guild/GuildMissionManager.h"
#include "features/heroes/UnitIcon.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/QFSound.h"
#include "ui/Undisturbed.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<MasterUnitRewardPopupState> registered("Popup_MasterReward");

bool ClosesByItself() {
    return UserDataManager::CurrentUserData()->automaticChangeSlotInfo.On && BattleSpeed::IsRepeating();
}

}  // namespace

void MasterUnitRewardPopupState::OpenPopup(std::shared_ptr<QFUnitInstance> hero, QFGoodsType::Type type,
                                           int32_t quantity, bool isFast) {
    Game::Push<MasterUnitRewardPopupState>({std::move(hero), type, quantity, isFast});
}

void MasterUnitRewardPopupState::Start() {
    bCanClose = false;
    Get<UnitIcon>("Popup/Icon").SetUnit(given.master_unit);
    SetText("Popup/Text_UnitName", given.master_unit->GetName());
    SetTextById("Popup/Text_MasterLV", "MasterUnitRewardPopupState_AchieveLevel",
                GeneralData::GetGeneralData().unit_basic_max_lv);
    ShowReward();
    BindTap("Popup/Button", &MasterUnitRewardPopupState::OnClose);
    BindTap("Popup/Button_Stop/Button_Exit", &MasterUnitRewardPopupState::OnClose);
    StartRoutine(Routine::From([this]() -> Routine {
        co_await Seconds(1);
        bCanClose = true;
    }));
    UpdateButton();
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_HERO_MARSTER_REWARD);
    QFSound::PlaySE("General_PopUp_Good");
}

void MasterUnitRewardPopupState::ShowReward() const {
    using enum QFGoodsType::Type;
    const bool hasIcon =
        std::ranges::count(std::array{CRYSTAL, GOLD, ACTION_POINT, FRIEND_POINT}, given.reward_type) > 0;
    Get<GoodsLine>("Popup/RewardFrame").Show(given.reward_type, given.reward_quantity);
    SetActive("Popup/RewardFrame/Icon", hasIcon);
}

void MasterUnitRewardPopupState::UpdateButton() {
    constexpr float kFirst = 3, kNext = 1;
    const bool isTimed = ClosesByItself();
    SetActive("Popup/Button", !isTimed);
    SetActive("Popup/Button_Stop", isTimed);
    if (!isTimed) return;
    StartRoutine(Routine::From([this]() -> Routine {
        co_await Until(Undisturbed(given.fast_reward_ani ? kNext : kFirst, this, BattleSpeed::IsRepeating));
        if (BattleSpeed::IsRepeating()) Close(false);
    }));
}

// The first tap only ends the repetition, if there is one that would have closed it.
void MasterUnitRewardPopupState::OnClose() {
    if (!bCanClose) return;
    const bool wasTimed = ClosesByItself();
    if (BattleSpeed::IsRepeating()) BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    wasTimed ? UpdateButton() : Close(false);
}

}  // namespace gh
