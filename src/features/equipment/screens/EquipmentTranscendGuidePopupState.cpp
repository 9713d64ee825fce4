/*
 * Fills the guide with a made-up first step, "++1" and "+5%", and puts the same 5 into the line on
 * the failure bonus, so it needs no real piece.
 */
#include "features/equipment/screens/EquipmentTranscendGuidePopupState.h"

namespace gh {
namespace {

const PopupClass<EquipmentTranscendGuidePopupState> registered("Popup_EquipTranscend_Tuto");

}  // namespace

void EquipmentTranscendGuidePopupState::Start() {
    constexpr int32_t kExample = 5;
    const std::string bonus = "04Image/02Left/04BonusText/";
    SetText(bonus + "TextPlus", "++1 " + LocalizedText::Get("EquipTranscendUIPopupState_Transcend"));
    SetText(bonus + "Text_Num", Format("+{0}%", kExample));
    SetTextById(bonus + "Fail_Bonus_Text", "EquipTranscendUIPopupState_AddBonusWhenFailed", kExample);
}

}  // namespace gh
