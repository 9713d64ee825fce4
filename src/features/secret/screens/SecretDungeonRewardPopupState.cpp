#include "features/secret/screens/SecretDungeonRewardPopupState.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GainedGoods.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonRewardPopupState> registered("SecretDungeon/Popup_SecretDungeon_RewardPopup");

}  // namespace

void SecretDungeonRewardPopupState::Open(std::vector<QFGoodsTypeInstance> goods_list, int32_t contributer) {
    Game::Push<SecretDungeonRewardPopupState>({std::move(goods_list), contributer});
}

// The button comes once the popup has unfolded.
void SecretDungeonRewardPopupState::Start() {
    auto& rewards = Records<GainedGoods>("Popup/Rewards");
    rewards.Decorate([this](const GainedGoods& gain, const QFGoodsTypeInstance& goods) { ShowBonus(gain, goods); });
    rewards.Show(given.goods_list);
    BindTap("Popup/Confirm_Button", &SecretDungeonRewardPopupState::OnClose);
    SetActive("Popup/Confirm_Button", false);
    StartRoutine(Routine::From([this]() -> Routine {
        co_await Until([this] { return !Get<Animation>("Popup").IsPlaying(); });
        SetActive("Popup/Confirm_Button", true);
    }));
}

// Every further participant has raised the gold, which the amount contains already.
void SecretDungeonRewardPopupState::ShowBonus(const ScreenPart& gain, const QFGoodsTypeInstance& goods) const {
    const bool hasBonus = goods.GoodsType == QFGoodsType::Type::GOLD && given.contributer >= 2;
    gain.SetText("Text_Bonus",
                 hasBonus ? Format("{0} +{1}%", LocalizedText::Get("Common_Bonus_ForVorad"),
                                   Game::RSC().general->secret_dungeon_clear_gold_bonus * (given.contributer - 1))
                          : "");
}

void SecretDungeonRewardPopupState::OnClose() {
    QFSound::StopSE();
    Close(/*immediately=*/false);
}

}  // namespace gh
