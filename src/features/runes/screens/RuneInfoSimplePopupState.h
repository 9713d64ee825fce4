#pragma once

#include <array>
#include <functional>
#include <memory>

#include "features/runes/screens/RuneStatBtn.h"
#include "ui/SubMiniPopup.h"

namespace gh {

// A quick look at a rune beside a list of runes. It describes one option at its level, and greyed at the levels that it
// can still reach.
//
//     RuneInfoSimplePopupState::OnOpen(Get(""), "Popup_RuneInfoUI_Short", quickView,
//                                      {.rune = rune, .state = EQUIP, .onOk = ..., .onClose = ...});
class RuneInfoSimplePopupState : public SubMiniPopup {
public:
    enum class INFO_STATE { INFO, EQUIP, UNEQUIP };  // It informs, or asks whether to choose or to give back the rune.
    using STAT_STATE = RuneStatBtn::STAT_STATE;
    using Rune = std::shared_ptr<QFRuneInstance>;

    struct Opening {
        Rune rune;
        INFO_STATE state = INFO_STATE::INFO;
        STAT_STATE stat = STAT_STATE::POTENTIAL;  // Of a rune without potential, the blessing.
        std::function<void(const Rune&)> onOk = {};
        std::function<void(const Rune&)> onClose = {};  // However it is hidden, also after onOk.
    };

    static void OnOpen(GameObject& anchor, std::string_view templateName, Ref<RuneInfoSimplePopupState>& kept,
                       Opening opening);

    bool IsShown() const { return Object().ActiveInHierarchy(); }

    void Init() override;
    void SetPosition() override;
    void SetUI() override;
    void Hide() override;
    void Clear() override;

private:
    void OnOk();

    Opening opening_;
    std::array<RuneStatBtn, 3> m_runeStatBtns;
};

}  // namespace gh
