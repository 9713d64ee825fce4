#include "features/growth/screens/PowerupAutomaticPopupState.h"

#include <algorithm>
#include <array>
#include <utility>

#include "app/Game.h"
#include "data/GeneralData.h"
#include "engine/controls/Toggle.h"
#include "features/growth/PowerupFailBonus.h"
#include "features/growth/screens/PowerupAutomaticGuide1PopupState.h"
#include "net/QFNetwork.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/requests/QFReqClientSaveState.h"
#include "ui/GameUI.h"

namespace gh {
namespace {
namespace rules {

using Target = UnitPowerupSettingInfo::TargetSetting;
using Slot = UnitPowerupSettingInfo::SlotSetting;

const PopupClass<PowerupAutomaticPopupState> registered("HeroPub/HeroPowerup/Popup_PowerUp_Automatic");

constexpr int32_t kGrades = 6, kSlots = 6;
constexpr std::string_view kTarget = "03Right_Powerup/01Target/Target_Button",
                           kRecommendButton = "03Right_Powerup/03Button/Btn_Cancle";

struct TargetSwitch {
    std::string_view path;
    bool Target::* value;
};
constexpr TargetSwitch kTargetSwitches[] = {
    {"02Option/02Option1/Option01/ToggleBtn", &Target::continue_not_enough_material},
    {"02Option/02Option1/Option02/ToggleBtn", &Target::continue_by_last_quality},
};

struct SlotSwitch {
    std::string_view path;
    bool Slot::* value;
    bool isLevel = false;  // One of these must stay on.
};
constexpr SlotSwitch kSlotSwitches[] = {
    {"02Option/03Option2/Option01-1/ToggleBtn", &Slot::use_lv1, true},
    {"02Option/03Option2/Option01-2/ToggleBtn", &Slot::use_lv2_lv29, true},
    {"02Option/03Option2/Option01-3/ToggleBtn", &Slot::use_lv30, true},
    {"02Option/03Option2/Option02/ToggleBtn", &Slot::except_light_dark_unit},
    {"02Option/03Option2/Option03/ToggleBtn", &Slot::use_poweruped_unit},
    {"02Option/03Option2/Option04/ToggleBtn", &Slot::use_blessed_unit},
};

// The grades of the six materials, by the target's.
constexpr std::array<std::array<int32_t, kSlots>, kGrades> kRecommended = {{
    {1, 1, 1, 1, 1, 1},
    {1, 1, 1, 1, 1, 1},
    {1, 1, 1, 1, 1, 1},
    {2, 2, 1, 1, 1, 1},
    {3, 3, 2, 2, 2, 1},
    {4, 4, 3, 3, 3, 1},
}};

// From the third grade on, light and dark heroes are too rare to be used up unasked.
Slot DefaultSetting(int32_t quality) {
    return {.quality = quality, .except_light_dark_unit = quality > 2};
}

std::string GetQualityString(int32_t quality) {
    return std::string(quality, '1');
}

std::string GradePath(int32_t quality) {
    return Format("02Option/01Grade/{0}", quality);
}

std::string SlotPath(int32_t slot) {
    return Format("03Right_Powerup/02Info/Material_Frame0{0}", slot);
}

// In percent: what the next chance would gain if all of them failed.
int32_t GetFailBonus(const Target& target) {
    int32_t thousandths = 0;
    for (const Slot& slot : target.slotSettingList)
        thousandths += slot.quality > 0 ? PowerupFailBonus(target.Quality, slot.quality) : 0;
    return thousandths / 10;
}

}  // namespace rules
}  // namespace

// --- Opening and closing

void PowerupAutomaticPopupState::Open(PowerupRules rules) {
    Game::Push<PowerupAutomaticPopupState>(std::move(rules));
    if (!UserDataManager::CommonData().IsUnitAutoPowerUpTutorial()) Game::Push<PowerupAutomaticGuide1PopupState>();
}

void PowerupAutomaticPopupState::SetUIText() {
    for (int32_t quality = 1; quality <= rules::kGrades; ++quality)
        SetTextById(rules::GradePath(quality) + "/Text", "Common_Grade", quality);
    SetTextById("02Option/03Option2/Option01-1/Text", "Common_LevelForVorad", 1);
    SetText("02Option/03Option2/Option01-2/Text", Format("{0}~29", LocalizedText::Get("Common_LevelForVorad", 2)));
    SetTextById("02Option/03Option2/Option01-3/Text", "Common_LevelForVorad", 30);
}

void PowerupAutomaticPopupState::Start() {
    currentTarget = given.quality;
    currentSlot = 0;
    for (int32_t quality = 1; quality <= rules::kGrades; ++quality) {
        for (const char* look : {"/List_yellow", "/List_default"})
            BindClick(rules::GradePath(quality) + look, [this, quality] { OnQualityButton(quality); });
    }
    for (int32_t slot = 1; slot <= rules::kSlots; ++slot)
        BindClick(rules::SlotPath(slot), [this, slot] { OnMaterialButton(slot); });
    for (const rules::TargetSwitch& row : rules::kTargetSwitches) {
        Get<Toggle>(row.path).onChange.Set(
            [this, &row](Control& toggle) { CurrentTarget()->*row.value = toggle.As<Toggle>().IsOn(); });
    }
    for (const rules::SlotSwitch& row : rules::kSlotSwitches) {
        Get<Toggle>(row.path).onChange.Set([this, &row](Control& toggle) {
            const bool isOn = toggle.As<Toggle>().IsOn();
            row.isLevel ? OnLevelSwitch(row.value, isOn) : void(CurrentSlot()->*row.value = isOn);
        });
    }
    BindClick(rules::kTarget, [this] { OnMaterialButton(0); });
    BindClick("03Right_Powerup/00Title/HelpButton", [] { Game::Push<PowerupAutomaticGuide1PopupState>(); });
    BindClick("03Right_Powerup/03Button/Btn_OK", [this] { OnApply(); });
    BindClick(rules::kRecommendButton, &PowerupAutomaticPopupState::OnRecommendSetting);
    SetUI();
}

void PowerupAutomaticPopupState::End() {
    QFNetwork::RequestPacketByUnLock<QFReqClientSaveState>()->delSuccessCallback =
        [onReloaded = given.onReloaded](QFNetResult& result) {
            if (result.isSucces && onReloaded) onReloaded();
        };
}

PowerupAutomaticPopupState::Target* PowerupAutomaticPopupState::CurrentTarget() const {
    return UserDataManager::UnitPowerupSetting().GetTarget(currentTarget);
}

PowerupAutomaticPopupState::Slot* PowerupAutomaticPopupState::CurrentSlot() const {
    return CurrentTarget() ? CurrentTarget()->GetSlot(currentSlot) : nullptr;
}

// --- Drawing

void PowerupAutomaticPopupState::SetUI() const {
    ShowGrades();
    ShowTarget();
    ShowSlots();
    ShowSwitches();
}

void PowerupAutomaticPopupState::ShowGrades() const {
    const Slot* slot = CurrentSlot();
    SetTextById("02Option/01Grade/Title/Text", slot ? "PowerupAutomaticPopupState_MaterialQualitySetting"
                                                    : "PowerupAutomaticPopupState_TargetQualitySetting");
    const int32_t chosen = slot ? slot->quality : currentTarget;
    for (int32_t quality = 1; quality <= rules::kGrades; ++quality) {
        SetActive(rules::GradePath(quality) + "/List_yellow", quality == chosen);
        SetActive(rules::GradePath(quality) + "/List_default", quality != chosen);
    }
}

void PowerupAutomaticPopupState::ShowTarget() const {
    const Target* target = CurrentTarget();
    const int32_t bonus = target ? rules::GetFailBonus(*target) : 0;
    const ObjectPart button(Get(rules::kTarget));
    button.SetActive("Light", target && !CurrentSlot());
    button.SetText("HeroGrade", rules::GetQualityString(currentTarget));
    SetText("03Right_Powerup/01Target/Powerup_Text/01Text_plus", bonus > 0 ? Format("+{0}%", bonus) : "");
    SetActive("03Right_Powerup/03Button/Effect_select", target && !target->IsExistData());
}

void PowerupAutomaticPopupState::ShowSlots() const {
    const Target* target = CurrentTarget();
    for (int32_t number = 1; number <= rules::kSlots; ++number) {
        const int32_t quality = target ? target->slotSettingList[number - 1].quality : 0;
        const ObjectPart frame(Get(rules::SlotPath(number)));
        frame.SetActive("Light", target && number == currentSlot);
        frame.SetText("HeroGrade", rules::GetQualityString(quality));
        frame.SetTextById("Text", quality > 0 ? "Common_SelectMaterial" : "Common_NoneSetting");
        frame.SetText("Text_num",
                      quality > 0 ? Format("{0}%", GeneralData::GetUnitPowerupRate(currentTarget, quality)) : "");
    }
}

void PowerupAutomaticPopupState::ShowSwitches() const {
    const Target* target = CurrentTarget();
    const Slot* slot = CurrentSlot();
    CloseFor(rules::kRecommendButton,
             target ? "" : LocalizedText::Get("PowerupAutomaticPopupState_ChoiceTargetBeforeRecommendSetting"));
    SetActive("02Option/Text_Empty", !target);
    SetActive("02Option/02Option1", target && !slot);
    SetActive("02Option/03Option2", slot != nullptr);
    for (const rules::TargetSwitch& row : rules::kTargetSwitches)
        Get<Toggle>(row.path).ShowOn(target && target->*row.value);
    for (const rules::SlotSwitch& row : rules::kSlotSwitches) Get<Toggle>(row.path).ShowOn(slot && slot->*row.value);
}

// --- Choosing

// The chosen grade itself is given up again.
void PowerupAutomaticPopupState::OnQualityButton(int32_t quality) {
    Slot* slot = CurrentSlot();
    if (!slot) {
        currentTarget = quality == currentTarget ? 0 : quality;
    } else if (quality > currentTarget) {
        GameUI::ToastPopupMessegeWithTextID("Common_SelectHeroMoreThanLowerQuality");
    } else if (slot->quality == 0) {
        *slot = rules::DefaultSetting(quality);
    } else {
        slot->quality = quality == slot->quality ? 0 : quality;
    }
    SetUI();
}

// 0 leads back to the target.
void PowerupAutomaticPopupState::OnMaterialButton(int32_t slot) {
    if (!CurrentTarget()) return;
    currentSlot = slot;
    SetUI();
}

void PowerupAutomaticPopupState::OnLevelSwitch(bool Slot::* level, bool isOn) {
    Slot& slot = *CurrentSlot();
    slot.*level = isOn;
    if (slot.use_lv1 || slot.use_lv2_lv29 || slot.use_lv30) return;
    slot.*level = true;
    GameUI::ToastPopupMessegeWithTextID("PowerupAutomaticPopupState_CannotOffByCheckedAtLeastOne");
    ShowSwitches();
}

// --- The buttons

void PowerupAutomaticPopupState::OnApply() const {
    UserDataManager::SaveUserDataSetting();
    if (CurrentTarget() && CurrentTarget()->IsExistData())
        GameUI::ToastPopupMessegeWithTextID("PowerupAutomaticPopupState_ApplyedSetting");
}

void PowerupAutomaticPopupState::OnRecommendSetting() {
    GameUI::OpenMessageTwoButtonPopupWithTextID(
        "PowerupAutomaticPopupState_ConfirmTitle", "PowerupAutomaticPopupState_ConfirmDetail", "Common_No",
        "Common_Yes", [this] {
            Target& target = *CurrentTarget();
            target.continue_not_enough_material = true;
            target.continue_by_last_quality = true;
            std::ranges::transform(rules::kRecommended.at(target.Quality - 1), target.slotSettingList.begin(),
                                   rules::DefaultSetting);
            SetUI();
        });
}

}  // namespace gh
