/*
 * Keeps the ids of the heroes placed in the village and a backup to compare with and return to. A
 * reply or a screen adds heroes through the same checks, and SendUnitSetting shows the new list at
 * once, then keeps or undoes it by the server's answer. Ids are tested against the owner's heroes
 * at each use, because a hero can vanish while its id is still listed.
 */
#include "lobby/VillageUnitManager.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/heroes/UnitManager.h"
#include "net/QFNetwork.h"
#include "player/requests/QFReqUnitBossSetting.h"
#include "ui/GameUI.h"

namespace gh {

void VillageUnitManager::SetJsonToData(JSONRef reply, int64_t userId) {
    m_townPartyUnitIds.clear();
    const JSONRef placed = reply["unit_boss_list"];
    if (placed.IsNull()) return;
    // The owner must be set before the loop, as AddUnit turns down every hero while m_user_id is
    // 0.
    m_user_id = userId;
    for (const JSONRef entry : placed) AddUnit(entry["unit_id"].Int64(), false);
}

JSONObject VillageUnitManager::GetJson() const {
    auto ids = JSONObject::Array();
    for (const int64_t unitId : m_townPartyUnitIds) {
        if (IsOwned(unitId)) ids.Add(unitId);
    }
    return ids;
}

void VillageUnitManager::AddUnit(int64_t unitId, bool isFromScreen) {
    // A hero not owned or already placed is passed over without a toast, even from a screen. This
    // also guards WhyNoRoomFor, which dereferences the unit.
    if (!IsOwned(unitId) || IsInVillageUnit(unitId)) return;
    const std::string_view refusal = WhyNoRoomFor(unitId);
    if (refusal.empty()) return m_townPartyUnitIds.push_back(unitId);
    if (isFromScreen) GameUI::ToastPopupMessegeWithTextID(refusal);
}

void VillageUnitManager::RemoveUnit(int64_t unitId) {
    // Heroes that are gone leave along with the one named. Without an owner all would count as
    // gone, so the list is then left alone.
    if (m_user_id > 0) std::erase_if(m_townPartyUnitIds, [&](int64_t id) { return id == unitId || !IsOwned(id); });
}

bool VillageUnitManager::IsInVillageUnit(int64_t unitId) const {
    return unitId > 0 && std::ranges::count(m_townPartyUnitIds, unitId) > 0;
}

int64_t VillageUnitManager::GetUnitIdByIndex(int32_t index) const {
    return index >= 0 && index < UnitCount() && IsOwned(m_townPartyUnitIds[index]) ? m_townPartyUnitIds[index] : 0;
}

bool VillageUnitManager::IsValidUnit() {
    const size_t gone = std::erase_if(m_townPartyUnitIds, [&](int64_t id) { return !IsOwned(id); });
    // Taken after the purge, so a later rollback cannot bring the dropped heroes back.
    BackUpUnitSetting();
    return gone == 0;
}

void VillageUnitManager::SendUnitSetting(std::function<void()> onStored, bool isForced) {
    if (!isForced && m_townPartyUnitIds == m_backupTownPartyUnitIds) {
        if (onStored) onStored();
        return;
    }
    const auto show = [this] {
        if (Game::GameState == Game::PLAY_STATE) LoadVillageUnitActors(*this);
    };
    show();
    QFNetwork::RequestPacket<QFReqUnitBossSetting>(BOSS_SETTING_TYPE::TOWN_PARTY, int64_t{0})->delSuccessCallback =
        [=, this](QFNetResult& result) {
            // This callback also receives failures: the old list returns, the actors are rebuilt
            // from it, and onStored is not called.
            if (!result.isSucces) {
                RollBackUnitSetting();
                return show();
            }
            BackUpUnitSetting();
            if (onStored) onStored();
        };
}

bool VillageUnitManager::IsOwned(int64_t unitId) const {
    return unitId > 0 && m_user_id > 0 && UnitManager::IsExist(unitId, m_user_id);
}

// The village takes only so many heroes, and one of each kind.
std::string_view VillageUnitManager::WhyNoRoomFor(int64_t unitId) const {
    const int32_t kind = UnitManager::GetUnit(unitId, m_user_id)->rsc_id;
    const auto isOfKind = [&](int64_t id) {
        return IsOwned(id) && UnitManager::GetUnit(id, m_user_id)->rsc_id == kind;
    };
    // Kind is tested before room, so a full village still names the duplicate as the reason.
    if (std::ranges::any_of(m_townPartyUnitIds, isOfKind)) return "VillageUnitTapPanel_EqualUnit";
    return UnitCount() < Game::RSC().general->unit_boss_count ? "" : "VillageUnitTapPanel_LimitCount";
}

}  // namespace gh
