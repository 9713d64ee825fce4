#include "features/secret/screens/SecretDungeonRewardPopupState.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "ui/QFSound.h"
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
    constexpr int32_t kPlaces = 4;
    for (int32_t number = 1; number <= kPlaces; ++number) {
        const bool isUsed = number <= std::ssize(given.goods_list);
        SetActive(Format("Popup/Rewards/{0}", number), isUsed);
        if (!isUsed) continue;
        const QFGoodsTypeInstance& goods = given.goods_list[number - 1];
        Get<GainedGoods>(Format("Popup/Rewards/{0}", number)).Show(goods);
        ShowBonus(number, goods);
    }
    BindTap("Popup/Confirm_Button", &SecretDungeonRewardPopupState::OnClose);
    SetActive("Popup/Confirm_Button", false);
    StartRoutine(Routine::From([this]() -> Routine {
        co_await Until([this] { return !Get<Animation>("Popup").IsPlaying(); });
        SetActive("Popup/Confirm_Button", true);
    }));
}

// Every further participant has raised the gold, which the amount contains already.
void SecretDungeonRewardPopupState::ShowBonus(int32_t number, const QFGoodsTypeInstance& goods) const {
    const std::string path = Format("Popup/Rewards/{0}/Text_Bonus", number);
    const bool hasBonus = goods.GoodsType == QFGoodsType::Type::GOLD && given.contributer >= 2;
    SetText(path, hasBonus ? Format("{0} +{1}%", LocalizedText::Get("Common_Bonus_ForVorad"),
                                    Game::RSC().general->secret_dungeon_clear_gold_bonus * (given.contributer - 1))
                           : "");
}

void SecretDungeonRewardPopupState::OnClose() {
    QFSound::StopSE();
    Close(/*immediately=*/false);
}

}  // namespace gh
