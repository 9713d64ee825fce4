#pragma once

#include <cstdint>
#include <functional>

#include "features/arena/ArenaDefence.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class PartyDeck;
class UnitScrollList;

// The arena's tab for the parties that defend the player. Whoever joins or leaves one does so in all three; only the
// formations differ. The changes are saved when the player leaves the tab.
class ArenaDefencePartyPanel : public AbstractTabPanel {
public:
    enum class DefenceDeckType : int32_t { DefenceDeck1, DefenceDeck2, DefenceDeck3, DefenceDeckCount };

    static int32_t EditPartyMemberCount() { return ArenaDefence::Get().MemberCount(); }
    // First the parties are brought in line with the special rule. The callback runs whatever the outcome, as long as
    // the arena is open.
    void SendPartySetting(std::function<void()> callback);

    void init(PopupState& owner) override;
    void open() override;
    void update() override;
    void hide() override;
    void UpdatePartyDB() override;

private:
    PartyDeck& Deck() const;
    UnitScrollList& Heroes() const;
    void BuildHeroes();
    void SelectPartyDeck(DefenceDeckType deck);
    void OnChanged();
    void UpdateList() const;
    void SetControlIsEnabled(bool enabled) const;
    void OnAddSlotButton() const;

    DefenceDeckType currentType = DefenceDeckType::DefenceDeck1;
};

}  // namespace gh
