#include "features/growth/screens/PowerUpPopupState.h"

#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/SpriteText.h"
#include "features/heroes/UnitIcon.h"
#include "ui/Undisturbed.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<PowerUpPopupState> registered("Popup_PowerUp");

}  // namespace

void PowerUpPopupState::Start() {
    isAnswered_ = false;
    BindClick("BT_3Button/BT03_one", [this] { Execute(Answer::One); });
    BindClick("BT_3Button/BT02_YES", [this] { Execute(Answer::All); });
    BindClick("BT_2Button/BT02_one", &PowerUpPopupState::OnAutoStopButton);

    const bool isRepeated = given.automatic && given.automatic->isRepeated;
    SetTextById("01Title/Text_Title",
                given.automatic ? "PowerUpPopupState_TitleHeroAutoPowerUp" : "Common_HeroPowerUp");
    Get<CurrencyText>("InfoText/Text_Money")
        .SetCostRange(QFGoodsType::Type::GOLD, given.mingoldCost, given.maxgoldCost);
    ShowMaterials();
    ShowCountdown(isRepeated);
    if (isRepeated) countdown_ = StartRoutine(CountDown());
}

// A run that has ended without an answer is over, also by the back key.
void PowerUpPopupState::End() {
    if (!isAnswered_ && given.onCancel) given.onCancel();
}

// --- The materials

// By hand there are only the chosen ones. The rules show each of their slots, and why one is empty.
void PowerUpPopupState::ShowMaterials() const {
    for (int32_t slot = 1; slot <= std::ssize(given.materials); ++slot) {
        const std::string path = Format("HeroFrame/{0}", slot);
        const auto& hero = given.materials[slot - 1];
        SetActive(path, hero || given.automatic);
        auto& icon = Get<UnitIcon>(path + "/HeroIcon");
        icon.SetUnit(hero);
        icon.MarkUsing(hero && hero->IsPartyMember());
        SetActive(path + "/Text_Number", given.automatic.has_value());
        if (given.automatic) ShowRule(slot);
    }
}

void PowerUpPopupState::ShowRule(int32_t slot) const {
    const std::string path = Format("HeroFrame/{0}", slot);
    const int32_t usedSlot = given.automatic->lastSlotNumber;
    const int32_t quality = given.automatic->rules.slotSettingList[slot - 1].quality;
    const bool isEmpty = !given.materials[slot - 1];
    SetText(path + "/Text_Number", std::to_string(usedSlot > 0 ? usedSlot : slot));
    SetText(path + "/HeroGrade", isEmpty ? std::string(quality, '1') : "");
    SetActive(path + "/Text", isEmpty);
    SetTextById(path + "/Text", quality > 0 ? "PowerupTabPanel_NotExistUnit" : "Common_NoneSetting");
}

// --- The answer

void PowerUpPopupState::ShowCountdown(bool isCounting) const {
    SetActive("BT_2Button", isCounting);
    SetActive("BT_3Button", !isCounting);
    const bool isByLastSlot = isCounting && given.automatic->lastSlotNumber > 0;
    SetTextById("InfoText/Text_Really", isByLastSlot      ? "PowerUpPopupState_AskHeroPowerUpConfirmUseLastSlot"
                                        : given.automatic ? "PowerUpPopupState_AskHeroAutoPowerUp"
                                                          : "PowerUpPopupState_AskHeroPowerUpConfirm");
}

Routine PowerUpPopupState::CountDown() {
    co_await Until(Undisturbed(3, this, {}, Find<SpriteText>("BT_2Button/BT02_one/Count/Text_Button_Replay")));
    Execute(Answer::Repeat);
}

void PowerUpPopupState::OnAutoStopButton() {
    countdown_.Stop();
    ShowCountdown(false);
}

void PowerUpPopupState::Execute(Answer answer) {
    isAnswered_ = true;
    CloseAndRun([execute = given.onExcutePowerup, answer] { execute(answer); });
}

}  // namespace gh
