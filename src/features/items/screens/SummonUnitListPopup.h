#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

struct TicketInfo;
struct UnitIconInfo;

// Lets the player choose the hero whom a scroll of choice is to summon, and change the choice. It is a part of the
// storehouse's panel about scrolls, whose button for the use is closed meanwhile.
class SummonUnitListPopup : public ScreenComponent<> {
public:
    void UpdateUI(int32_t ticketRscId);
    void SetUI();  // After the choice has changed.
    void Hide();   // Forgets what was being chosen.

private:
    const TicketInfo* Choice() const;
    bool IsChoosing() const;  // And not just showing the chosen hero.
    void SetChanging(bool isChanging);
    void UpdateList();
    void MarkEntry(UnitIconInfo& entry) const;

    void OnUnitSlot(const UnitIconInfo& entry);
    void OnSelect();
    void OnChangeView();

    int32_t m_ticketRscID = 0, m_selectUnitRscID = 0;
    int64_t m_listedCount = 0;
    bool m_bResetTargetUnit = false;
};

}  // namespace gh
