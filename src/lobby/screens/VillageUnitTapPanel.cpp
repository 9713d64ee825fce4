#include "lobby/screens/VillageUnitTapPanel.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/Button.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "lobby/VillageUnitManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {
namespace {

int32_t VillageSlotCount() {
    return Game::RSC().general->unit_boss_count;
}

}  // namespace

void VillageUnitTapPanel::open() {
    AbstractTabPanel::open();
    for (int32_t index = 0; index < VillageSlotCount(); ++index)
        Slot(index).BindClick("Btn_Frame", {this, [this, index] { RemoveUnit(index); }});
    update();
    Game::Popup<HeroPubUIPopupState>().UpdateTipText(HeroPubUIPopupState::TAB_PANEL_TYPE::TEAM_PANEL, 0);
}

void VillageUnitTapPanel::update() {
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    hall.UpdateList(0);
    if (UnitScrollList* heroes = hall.UnitList()) {
        heroes->SetIconInfoTapDelegate([self = Ref(this)](UnitIconInfo& entry) {
            if (self && entry.m_unit) self->SetVillageUnit(*entry.m_unit);
        });
        heroes->ResetIconInfoFilterDelegate(FilterVillageUnitList);
    }
    for (int32_t index = 0; index < VillageSlotCount(); ++index)
        ShowSlot(index, PlayerInfo::villageUnit.GetUnitIdByIndex(index));
}

void VillageUnitTapPanel::hide() {
    AbstractTabPanel::hide();
    for (int32_t index = 0; index < VillageSlotCount(); ++index) ShowSlot(index, 0);
    PlayerInfo::villageUnit.SendUnitSetting({}, false);
}

void VillageUnitTapPanel::SetUIText() {
    SetTextById("01Right_HeroLeader/LeaderDeck/01Title/Text", "VillageUnitTapPanel_TitleText");
}

void VillageUnitTapPanel::SetVillageUnit(const QFUnitInstance& hero) {
    VillageUnitManager& placed = PlayerInfo::villageUnit;
    placed.IsUnit(hero.id) ? placed.RemoveUnit(hero.id) : placed.AddUnit(hero.id, true);
    update();
}

void VillageUnitTapPanel::FilterVillageUnitList(UnitIconInfo& entry) {
    if (!entry.m_unit) return;
    entry.bSelect = entry.bTarget = entry.bMaterial = entry.bLock = entry.bRepresent = entry.bNew = false;
    entry.MarkUsing(false, false, false);
    entry.bBlind = PlayerInfo::villageUnit.IsUnit(entry.m_unit->id);
}

ObjectPart VillageUnitTapPanel::Slot(int32_t index) const {
    return ObjectPart(Find(Format("01Right_HeroLeader/LeaderDeck/02LeaderSlot/{0}", index + 1)));
}

void VillageUnitTapPanel::ShowSlot(int32_t index, int64_t unitId) const {
    auto* icon = Slot(index).Find<UnitIcon>("HeroIcon");
    auto* frame = Slot(index).Find<Button>("Btn_Frame");
    if (!icon || !frame) return;
    const auto hero = UnitManager::GetUnit(unitId, UserStat::MyStat().Userid);
    frame->SetControlIsEnabled(hero != nullptr);
    if (!hero) return icon->Clear();
    icon->SetUnit(hero);
    icon->SetSize(140, 140);
}

void VillageUnitTapPanel::RemoveUnit(int32_t index) {
    PlayerInfo::villageUnit.RemoveUnit(PlayerInfo::villageUnit.GetUnitIdByIndex(index));
    update();
}

}  // namespace gh
