#include "battle/result/scenes/BoxScene.h"

#include <algorithm>

#include "battle/loop/HudObjects.h"
#include "battle/result/BattleResult.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/QFEquipmentInstance.h"

namespace gh {

void BoxScene::ShowBoxes(const ResultPanel& panel, int boxCount, const TreasureBoxes::Boxes& chosen) {
    for (int box = 1; box <= boxCount; ++box)
        panel.SetActive(Format("01Reward/Box/Box_{0:D2}", box), std::ranges::find(chosen, box) != chosen.end());
}

void BoxScene::KeepFindsForChat(const BattleResultReward& reward) {
    for (const auto& entry : reward.RewardItems()) {
        const auto piece = entry.FindEquipment();
        QFChatUI* chat = piece && piece->IsNotifyChat() ? QFChatUI::Instance() : nullptr;
        if (!chat) continue;
        const auto copy = std::make_shared<QFEquipmentInstance>();
        copy->Copy(*piece);
        chat->RegistNotify(copy, QFChatUI::GotType::DungeonReward);
    }
}

void BoxScene::SetScoredScene(BattleResult& result, const TreasureBoxes::Boxes& chosen,
                              std::string_view replayOperation) {
    const ResultPanel& panel = result.panel;
    const bool hasBox = !result.reward.RewardItems().empty();
    panel.ShowTitle();
    ShowBoxes(panel, 4, hasBox ? chosen : TreasureBoxes::Boxes{});
    Hud::SetActive(panel.FindOptional("07Touch"), hasBox);
    panel.SetActive("02EF", hasBox);
    if (hasBox && panel.FindOptional("01Reward/Text_Reward"))
        panel.SetTextById("01Reward/Text_Reward", "Common_Reward");
    result.rewardRow.SetRewardItemsForBox(result.reward, -50);

    panel.SetActive(ResultButtonBar::kBar, !hasBox);
    panel.Bind(ResultButtonBar::kExit, "BattleEndButton");
    panel.Bind(ResultButtonBar::kReplay, replayOperation);
    panel.Enable(ResultButtonBar::kExit, !hasBox);
    panel.Enable(ResultButtonBar::kReplay, !hasBox);
}

void BoxScene::ShowScore(const ResultPanel& panel, std::string_view group, std::string_view titleKey, int32_t number) {
    const ObjectPart line(panel.Find(group));
    line.SetTextById("Text_Title", titleKey);
    line.SetText("Text_Number", std::to_string(number));
}

void BoxScene::ShowTries(const ResultPanel& panel, int32_t left, int32_t most) {
    panel.SetText("09Challenge/Text_Challenge_Num", Format("{0}/{1}", left, most));
    Hud::Center(panel.Find("09Challenge"));
}

}  // namespace gh
