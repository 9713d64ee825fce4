#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "features/runes/QFRuneInstance.h"
#include "features/runes/RunePowerUpPlan.h"
#include "features/runes/screens/RuneInfoSimplePopupState.h"
#include "ui/PopupState.h"

namespace gh {

class JSONRef;
struct ItemIconInfo;

// Feeds up to six runes to a rune, which may rise by several levels at once.
class RunePowerUpPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_POWER_UP_POPUP_STATE;

    // What reaching one level has brought.
    struct RunePowerUpInfo {
        int32_t powerUpLv = 0;
        QFRuneInstance::RUNE_OPTION optionType = QFRuneInstance::RUNE_OPTION::NONE;  // The one that was raised.
        bool qualityUp = false;
        int32_t baseRscId = 0, newRscId = 0;  // The rune may change its kind with its quality.

        void SetInfo(int32_t level, JSONRef json);
    };

    static void OnOpen(int64_t runeId);  // With 0 the player chooses the rune first.

    void Start() override;
    void OnTop() override;
    void OnPressBackKey() override;
    void End() override;

    const RunePowerUpPlan& Plan() const { return m_plan; }

    // --- What the reply has brought (RunePowerUpPlayback.cpp)

    void StartPowerUpAniAndEffect(const std::shared_ptr<QFRuneInstance>& before, std::vector<RunePowerUpInfo> levels);

private:
    using Rune = std::shared_ptr<QFRuneInstance>;
    using INFO_STATE = RuneInfoSimplePopupState::INFO_STATE;

    void SetAni(bool busy);  // Nothing answers then, the shop in the goods bar included.
    void OnClose();

    // --- The choice

    void CommonUpdate();   // Draws what depends on it,
    void SetScrollList();  // and lists what can be chosen.
    void ShowSlots() const;
    void ShowCost() const;
    void SetProgressBar() const;
    void ShowGauge(int32_t level, double experience, Color color) const;
    void SetInfoText() const;
    void Tell(std::string_view first, std::string_view second = {}) const;
    void SetButton() const;
    std::string_view WhyNot() const;
    std::vector<Rune> ListRunes() const;
    void ItemListBaseFilter(ItemIconInfo& entry);
    void OnItemSlot(ItemIconInfo& entry);
    void OnSlot(size_t place);
    // Shows the rune first, if the player wants that, and asks.
    void Confirm(const Rune& rune, INFO_STATE question, std::function<void()> act);
    void MarkShownRune(const QFRuneInstance* rune) const;
    void SetTargetRune(const Rune& rune);  // Or none, which also gives back the materials.
    void AddMaterialRune(const Rune& rune);
    void RemoveMaterialRune(const Rune& rune);
    void OnMaterialsChanged();
    void OnRuneInfo(bool on);
    void OnBlessStone(bool on);

    // --- The work

    void OnPowerUp();
    Routine StartPowerUp();

    // --- RunePowerUpPlayback.cpp

    Routine Play(Rune before, std::vector<RunePowerUpInfo> levels);
    Routine FillGauge(int32_t level, int32_t from, int32_t to);
    void UseUpMaterials();
    void ReachLevel(QFRuneInstance& rune, const RunePowerUpInfo& reached, bool isLast);
    void RaiseQuality(QFRuneInstance& rune, int32_t newRscId);
    void ShowResult(const Rune& rune, int32_t blessings, int32_t curses, bool hasRisen);
    void PlayEffect(std::string_view name, size_t place = 0);  // On a slot.
    void ClearEffects();
    void CommonRunePowerUpEffClose();

    int64_t m_targetRuneId = 0;
    RunePowerUpPlan m_plan;
    bool m_isAni = false, m_blessStoneCheck = false;
    bool m_isPlaying = false;  // The presentation has taken over from the request.
    Ref<RuneInfoSimplePopupState> m_runeInfoPopup;
    std::vector<Ref<GameObject>> m_effects;
};

}  // namespace gh
