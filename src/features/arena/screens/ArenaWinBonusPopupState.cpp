#include "features/arena/screens/ArenaWinBonusPopupState.h"

#include "app/Game.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {
namespace {

const PopupClass<ArenaWinBonusPopupState> registered("Popup_ArenaBonus");

std::string Times(int32_t amount) {
    return QFGoodsTypeInstance::GetGoodsAmountDisplay(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, amount);
}

}  // namespace

void ArenaWinBonusPopupState::OpenPopup(int32_t winCount, int32_t amount1, int32_t amount2) {
    Game::Push<ArenaWinBonusPopupState>({winCount, amount1, amount2});
}

void ArenaWinBonusPopupState::Start() {
    constexpr int32_t kFirstBonus = 7;
    const bool isFirst = given.winCount == kFirstBonus;
    SetTextById("Popup867x378/Text_Title", "ArenaWinBonusPopupState_AchievementWins", given.winCount);
    SetActive("Popup867x378/BattlePoint", isFirst);
    SetActive("Popup867x378/BattlePoint2", !isFirst);
    SetText("Popup867x378/BattlePoint/Text_BattlePoint", Times(given.rewardAmount1));
    SetText("Popup867x378/BattlePoint/Text_HonorPoint", Times(given.rewardAmount2));
    SetText("Popup867x378/BattlePoint2/Text_BattlePoint", Times(given.rewardAmount1));
    Present("Popup867x378", "Popup_ArenaBonus");
}

}  // namespace gh
