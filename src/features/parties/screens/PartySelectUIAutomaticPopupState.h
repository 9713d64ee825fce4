#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

class Toggle;

// The settings of the automatic change of heroes. Edits hold at once; switching the change on or off also saves them.
class PartySelectUIAutomaticPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PARTY_SELECT_UI_AUTOMATIC_POPUP_STATE;

    void SetUIText() override;
    void Start() override;

private:
    void BindSetting(std::string_view path, bool& setting) const;
    void ExplainOnce();

    void UpdatePosition();
    void UpdateQuality() const;
    void UpdateOrder() const;

    static void OnToggleSlot(int32_t position, Toggle& toggle);
    void OnQuality(int32_t quality) const;
    void OnOrder() const;
    void OnEnable();
    void OnDisable() { SwitchAndClose(false); }
    void SwitchAndClose(bool on);
    void OnClose() { Close(); }
    static void OnHelp();
};

}  // namespace gh
