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

void VillageUnitTapPanel::open() {
    AbstractTabPanel::open();
    ClearUnitIcon();
    for (int32_t index = 0; index < Game::RSC().general->unit_boss_count; ++index) {
        const ObjectPart slot(Find(Format("01Right_HeroLeader/LeaderDeck/02LeaderSlot/{0}", index + 1)));
        unitIconList.emplace_back().Init(slot, {this, [this, index] { RemoveUnit(index); }});
    }
    update();
    Game::Popup<HeroPubUIPopupState>().UpdateTipText(HeroPubUIPopupState::TAB_PANEL_TYPE::TEAM_PANEL, 0);
}

void VillageUnitTapPanel::update() {
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    hall.UpdateList();
    if (UnitScrollList* heroes = hall.UnitList()) {
        heroes->SetIconInfoTapDelegate([self = Ref(this)](UnitIconInfo& entry) {
            if (self && entry.m_unit) self->SetVillageUnit(*entry.m_unit);
        });
        heroes->ResetIconInfoFilterDelegate(FilterVillageUnitList);
    }
    for (int32_t index = 0; index < std::ssize(unitIconList); ++index)
        unitIconList[index].SetUI(PlayerInfo::villageUnit.GetUnitIdByIndex(index));
}

void VillageUnitTapPanel::hide() {
    AbstractTabPanel::hide();
    ClearUnitIcon();
    PlayerInfo::villageUnit.SendUnitSetting({}, false);
}

void VillageUnitTapPanel::destroy() {
    AbstractTabPanel::destroy();
    ClearUnitIcon();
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

void VillageUnitTapPanel::RemoveUnit(int32_t index) {
    PlayerInfo::villageUnit.RemoveUnit(PlayerInfo::villageUnit.GetUnitIdByIndex(index));
    update();
}

void VillageUnitTapPanel::ClearUnitIcon() {
    for (VillageUnitIcon& slot : unitIconList) slot.Clear();
    unitIconList.clear();
}

// --- A slot

void VillageUnitTapPanel::VillageUnitIcon::Init(const ObjectPart& slot, Action onTap) {
    icon = slot.Find<UnitIcon>("HeroIcon");
    btn = slot.Find<Button>("Btn_Frame");
    slot.BindClick("Btn_Frame", std::move(onTap));
}

void VillageUnitTapPanel::VillageUnitIcon::SetUI(int64_t unitId) const {
    if (!icon || !btn) return;
    const auto hero = UnitManager::GetUnit(unitId, UserStat::MyStat().Userid);
    btn->SetControlIsEnabled(hero != nullptr);
    if (!hero) return icon->Clear();
    icon->SetUnit(hero);
    icon->SetSize(140, 140);
}

void VillageUnitTapPanel::VillageUnitIcon::Clear() {
    if (icon) {
        icon->ReleaseObject();
        icon->Clear();
    }
    *this = {};
}

}  // namespace gh
