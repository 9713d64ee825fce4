#pragma once

#include <any>
#include <functional>

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;
class AbstractTabPanel;
class UnitScrollList;

// The hero hall.
class HeroPubUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::HERO_PUB_UI_POPUP_STATE;

    // What a screen of the hall does once its request has succeeded.
    std::function<void(const std::any&)> callbackAction;

    AbstractTabPanel* CurrentTabPanel() const {
        Pending("HeroPubUIPopupState::CurrentTabPanel");
        return nullptr;
    }
    bool IsMiniPopupOn() const {
        Pending("HeroPubUIPopupState::IsMiniPopupOn");
        return false;
    }
    bool IsEquipAndSaleModeOn() const {
        Pending("HeroPubUIPopupState::IsEquipAndSaleModeOn");
        return false;
    }
    void SetUnitRefleshImmediately() { Pending("HeroPubUIPopupState::SetUnitRefleshImmediately"); }
    void UpdateList(bool resetPosition) { Pending("HeroPubUIPopupState::UpdateList", resetPosition); }
    void ResetDefaultTabAndFilterDelegate() { Pending("HeroPubUIPopupState::ResetDefaultTabAndFilterDelegate"); }

    static inline int32_t top_tab_index = 0, sub_tab_index = 0;  // The tabs that it opens with.
    void SetSelectedUnit(std::shared_ptr<QFUnitInstance> hero) {
        Pending("HeroPubUIPopupState::SetSelectedUnit", hero);
    }
    void Init(GameObject* pooledRoot) { Pending("HeroPubUIPopupState::Init", pooledRoot); }
    enum class TAB_PANEL_TYPE { TEAM_PANEL = 1, HERO_PANEL, POWERUP_PANEL };
    void UpdateTipText(TAB_PANEL_TYPE tab, int32_t subIndex) {
        Pending("HeroPubUIPopupState::UpdateTipText", tab, subIndex);
    }
    UnitScrollList* UnitList() const {
        Pending("HeroPubUIPopupState::UnitList");
        return nullptr;
    }
};

inline const ResetAtRunEnd resetHeroPubTabs(HeroPubUIPopupState::top_tab_index, HeroPubUIPopupState::sub_tab_index);
inline const PopupClass<HeroPubUIPopupState> kHeroPubUIPopupClass;

}  // namespace gh
