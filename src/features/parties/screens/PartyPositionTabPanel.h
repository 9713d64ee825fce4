#pragma once

#include "ui/AbstractTabPanel.h"

namespace gh {

class PartyDeck;
class UnitScrollList;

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
    void BindHeroes();

    Ref<PartyDeck> partyDeck;
};

}  // namespace gh
