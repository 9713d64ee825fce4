#include "features/jewels/screens/JewelPowerUpPage.h"

#include "battle/targeting/AwakenedSkillSys.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/OptionText.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/items/TakingOff.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/QFReqJewelPowerup.h"
#include "features/jewels/screens/JewelBatchPowerUpPopupState.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

constexpr JewelManagePage::Words kWords{"Common_JewelPowerUp",
                                        "Common_Jewel_PowerUp",
                                        "JewelManagementPopupState_ChangeTargetJewel",
                                        "JewelManagementPopupState_NeedTargetJewel",
                                        "JewelManagementPopupState_NoJewelToPowerUp",
                                        "Common_EmptyMaterialForPowerUp"};

constexpr std::string_view kBatch = "JewelUI/02Right_Jewel/06PowerUp_Many_Button";

std::string AtNextLevel(const QFJewelInstance& jewel) {
    QFJewelInstance next;
    next.rsc_id = jewel.rsc_id;
    next.powerup_lv = jewel.powerup_lv + 1;
    return OptionText(next.option());
}

// The steps of its legend effect, by the number of such jewels.
std::string TellSteps(const QFJewelInstance& jewel) {
    const LegendEffect* effect = jewel.GetLegendEffect();
    std::string text;
    for (int32_t count = 0; const int32_t id : effect ? effect->awakenSkillList : std::vector<int32_t>()) {
        const AwakenedSkill* skill = id != 0 ? AwakenedSkillSys::GetRSC(id) : nullptr;
        if (!skill) break;
        text += count == 0 ? LocalizedText::Get("Common_LegendJewelInfo", skill->field_name) : "";
        text += "\n" + LocalizedText::Get("Common_Amount", ++count) + " " + skill->field_comment;
    }
    return text;
}

}  // namespace

JewelPowerUpPage::JewelPowerUpPage(JewelManagePopupState& popup) : JewelManagePage(popup, kWords) {}

void JewelPowerUpPage::Show() {
    HelpPopupState::SetHelpBtn(popup_.RootObj(), "JewelUI/HelpButton", HelpPopupState::MenuIndex::Jewel_PowerUp);
    popup_.SetActive(kBatch, true);
    popup_.BindClick(kBatch, [this] {
        if (!popup_.IsAni()) JewelBatchPowerUpPopupState::OnOpen();
    });
}

// --- What can be chosen

bool JewelPowerUpPage::IsTarget(const QFJewelInstance& jewel) const {
    return jewel.morePowerUp() && RowOf(jewel).Color() != Jewel::JEWEL_COLOR::RAINBOW;
}

bool JewelPowerUpPage::IsMaterial(const QFJewelInstance& jewel) const {
    return Target()->morePowerUp() && Target()->TakesAsMaterial(jewel);
}

bool JewelPowerUpPage::TakesMaterials() const {
    return Target()->morePowerUp();
}

// --- What it would bring

void JewelPowerUpPage::Update() {
    const QFJewelInstance* target = Target();
    popup_.CloseFor(kBatch, target ? LocalizedText::Get("JewelManagementPopupState_TipDisSelectedTargetJewel") : "");
    popup_.SetActive("JewelUI/01Left/03Target", target && !target->morePowerUp());
    ShowWork(QFGoodsType::Type::GOLD, target && target->morePowerUp() ? target->powerupCost() : 0, WhyNot());
    if (!target)
        AskForTarget();
    else if (target->morePowerUp())
        ShowChange(OptionText(target->option()), AtNextLevel(*target));
    else
        ShowHighestLevel();
}

void JewelPowerUpPage::ShowHighestLevel() const {
    ShowResult(LocalizedText::Get("Common_CompletedPowerUp"),
               OptionText(Target()->option()) + (Target()->IsLegend() ? "\n" + TellSteps(*Target()) : ""));
}

std::string JewelPowerUpPage::WhyNot() const {
    const QFJewelInstance* target = Target();
    if (!target) return LocalizedText::Get("JewelManagementPopupState_TipSelectedTargetJewel");
    if (!target->morePowerUp()) return LocalizedText::Get("JewelManagementPopupState_CannotPowerUpJewel");
    if (popup_.MissingMaterials() == 0) return "";
    return LocalizedText::Get("JewelManagementPopupState_NoEnoughJewelForPowerUp", target->powerup_lv,
                              target->ShapeName(), popup_.MissingMaterials());
}

// --- Doing it

void JewelPowerUpPage::OnWork() {
    if (!TakingOff::HasGold(Target()->powerupCost())) return;
    QFReqJewelPowerup::powerUpType = QFReqJewelPowerup::JEWEL_POWERUP_TYPE::NORMAL;
    popup_.Work([this] { return QFNetwork::RequestPacket<QFReqJewelPowerup>(Target()->id, popup_.MaterialIds()); });
}

void JewelPowerUpPage::EffectPlayOnPowerupEnded(int32_t /*level*/, int32_t skillGroup) {
    if (!Target()) return;
    const int32_t color = RowOf(*Target()).color_type;
    popup_.PlayResult("JewelPowerUP_Success", Format(skillGroup != 0 ? "enchant_{0}_legend" : "enchant_{0}", color),
                      [this] {
                          PlayOnSheet();
                          QFChatUI* chat = Target()->IsLegend() ? QFChatUI::Instance() : nullptr;
                          if (chat) chat->SendNotify(popup_.TargetJewel(), QFChatUI::GotType::JewelEnchance);
                      });
}

}  // namespace gh
