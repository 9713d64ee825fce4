#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "features/runes/QFRuneSpace.h"
#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;
struct UnitIconInfo;

struct RuneSpaceOpening {
    std::shared_ptr<QFUnitInstance> hero;
};

// Opens a hero's second rune space by the sacrifice of other heroes, at once or one after another.
class RuneSpaceOpenPopupState : public PopupWith<RuneSpaceOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_SPACE_POPUP_STATE;
    using Hero = std::shared_ptr<QFUnitInstance>;

    static void OnOpen(int64_t heroId);  // Only for a hero whose space waits for somebody.

    void SetUnitOpen(bool isOpen, const std::vector<int32_t>& materialUnitRscIds);  // What a reply has used up.
    const std::vector<Hero>& Chosen() const { return m_selectedUnitList; }

    void Start() override;
    void OnTop() override { SetUI(); }
    void OnPressBackKey() override { Close(); }
    void End() override;

private:
    // A condition, with the hero who fulfils it.
    struct RuneSpaceUnitUI : ScreenComponent<> {
        enum class RUNE_SPACE_UNIT_STATE { COMPLETED_UNIT, CONDITION_UNIT, OWN_UNIT, OWN_UNIT_SELECT };

        void Show(int32_t idx) { m_idx = idx; }
        void SetUI(const Hero& hero, RUNE_SPACE_UNIT_STATE state) const;
        void SetEffect();

        int32_t m_idx = 0;
    };

    const QFRuneSpace& Space() const;
    std::vector<Hero> Candidates() const;
    Hero ChosenOf(int32_t rscId) const;

    void SetUnitInfo() const;
    void SetUI();
    void SetUnitSlotUI(const RuneSpaceUnitUI& slot) const;
    void SetUnitScrollList();
    void UnitListBaseFilter(UnitIconInfo& entry) const;
    void OnUnitSlot(UnitIconInfo& entry);
    void OnAutoSelect();
    void Choose(const Hero& hero);  // In place of another one of its kind.

    void OnOpenRuneSpace();
    void OnExcuteOpenRuneSpace();
    Routine UnitSlotOpen(std::vector<int32_t> materialUnitRscIds);

    std::vector<Hero> m_currentUnitList, m_selectedUnitList;
};

}  // namespace gh
