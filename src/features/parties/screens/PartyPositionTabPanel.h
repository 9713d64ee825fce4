#pragma once

#include <cstdint>

#include "ui/AbstractTabPanel.h"

namespace gh {

class PartyDeck;
class QFUnitInstance;
class UnitScrollList;
struct UnitIconInfo;

// The part of TeamManageTabPanel that holds the deck and listens to the hall's list. Hiding it saves the party.
class PartyPositionTabPanel : public AbstractTabPanel {
public:
    using AbstractTabPanel::init;
    void init(AbstractTabPanel& owner) override;
    void open() override;
    void update() override;
    void hide() override;
    void destroy() override;

    UnitScrollList* UnitList() const;

private:
    void ClearFilter();
    void PartyDefaultTapDelegate(UnitIconInfo& entry);
    bool Admit(const QFUnitInstance& hero);
    void PartyDefaultFilterUnitList(UnitIconInfo& entry);

    Ref<PartyDeck> partyDeck;
    int64_t m_selectedUnit = 0;  // The hero who was put in last.
};

}  // namespace gh
