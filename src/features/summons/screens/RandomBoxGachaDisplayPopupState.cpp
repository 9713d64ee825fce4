#include "features/summons/screens/RandomBoxGachaDisplayPopupState.h"

#include "app/Game.h"

namespace gh {
namespace {

const PopupClass<RandomBoxGachaDisplayPopupState> registered("Popup_RandomBoxGachaDisplay");

constexpr float DiffPosX = 70;  // Of several icons from the middle.

}  // namespace

RandomBoxGachaDisplayPopupState::RandomBoxGachaDisplayPopupState()
    : RevealPopupState({.stage = "JewelGachaDisplay",
                        .openingClip = "RandomBoxGacha_on",
                        .oneMoreButton = {},
                        .nextButton = {},
                        .skipButton = {},
                        .progress = {},
                        .tickets = {}}) {}

void RandomBoxGachaDisplayPopupState::Add(int32_t type, int32_t rscId, int32_t amount) {
    Game::Popup<RandomBoxGachaDisplayPopupState>().rewardList.emplace_back(static_cast<QFGoodsType::Type>(type), amount,
                                                                           rscId);
}

void RandomBoxGachaDisplayPopupState::ShowGain() {
    std::string names;
    GameObject& icons = Stage().Get("05Item/Reward");
    for (size_t i = 0; i < rewardList.size(); ++i) {
        const auto& [type, amount, rscId] =
            std::tie(rewardList[i].GoodsType, rewardList[i].GoodsQty, rewardList[i].GoodsRSCID);
        if (i > 0) names += ", ";
        names += QFGoodsTypeInstance::GetCountedName(type, amount, rscId);
        GameObject* icon =
            QFGoodsTypeInstance::CreateGoodsIconSprite(type, QFGoodsTypeInstance::ITEM_UISIZE_TYPE_SMALLLARGE, rscId);
        if (!icon) continue;
        icon->SetParent(&icons);
        icon->localPosition = {rewardList.size() == 1 ? 0 : i % 2 == 0 ? -DiffPosX : DiffPosX, 0, 0};
    }
    Stage().SetText("07RewardName/Text", names);
    Stage().SetActive("07RewardName/Mailbox", true);
}

void RandomBoxGachaDisplayPopupState::End() {
    rewardList.clear();
}

}  // namespace gh
