/*
 * Opens the info popup for a boss and fills its skill icons through a BossSkills member, in place
 * of the skill display of UnitInfoPopupState. ShowSkills binds and fills that member, and End
 * releases it.
 */
#include "features/worldboss/screens/BossUnitInfoPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"

namespace gh {
namespace {

const PopupClass<BossUnitInfoPopupState> registered("Popup_UnitInfoUI_4skills");

}  // namespace

void BossUnitInfoPopupState::OpenPopup(Hero boss, PopupPosition position, bool hideStats, CloseAction onClose) {
    OpenPopup_Buy(std::move(boss), position, hideStats, std::move(onClose), {});
}

void BossUnitInfoPopupState::OpenPopup_Buy(Hero boss, PopupPosition position, bool hideStats, CloseAction onClose,
                                           CloseAction onBuy) {
    // Without a boss no popup opens, and neither onClose nor onBuy is called.
    if (boss)
        Game::Push<BossUnitInfoPopupState>(
            {std::move(boss), position, hideStats, /*bAwakenSkillOpen=*/true, std::move(onClose), std::move(onBuy)});
}

void BossUnitInfoPopupState::ShowSkills() {
    // Bind has to come first, as it tells bossSkills_ where the icons and the info box lie.
    bossSkills_.Bind(*RootObj(),
                     {"Popup/02Text/04SkillIcon/", "Popup/02Text/05AwakenIcon/", 132, "Popup/SkillInfoBox"});
    bossSkills_.Show(given.m_unit);
    SetActive("Popup/02Text/05Awaken_Title", given.m_unit->RealAwakenedSkillCount() > 0);
}

void BossUnitInfoPopupState::End() {
    bossSkills_.Release();
}

}  // namespace gh
