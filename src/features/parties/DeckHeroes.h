#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

namespace gh {

class PartyDeck;
class QFUnitInstance;
class UnitScrollList;
struct UnitIconInfo;
template <class Thing>
class InventoryList;

// The player's heroes in a list beside a deck: a tap puts one into the party, or takes him out again. It stands on the
// deck's object. The screen draws the deck anew after each change, and then calls Refresh.
//
//     auto& heroes = DeckHeroes::Of(deck);
//     heroes.changed = [this] { Redraw(); };
//     heroes.Show(list, DeckHeroes::Mine());
class DeckHeroes : public Component {
public:
    using Hero = std::shared_ptr<QFUnitInstance>;

    static DeckHeroes& Of(PartyDeck& deck);
    static std::vector<Hero> Mine();
    static void Sort(InventoryList<QFUnitInstance>& heroes);  // As the player has chosen; who can't fight comes last.

    // --- What the screen adds

    std::function<void()> changed;
    std::function<bool()> mayChoose;                      // Asked before every tap.
    std::function<bool(const QFUnitInstance&)> admits;    // In place of Claim. It tells the player why not.
    std::function<bool(const QFUnitInstance&)> mayLeave;  // Asked before one is taken out. The same.
    std::function<void(UnitIconInfo&)> mark;              // Further marks.

    // --- The list

    void Show(UnitScrollList& list, std::vector<Hero> heroes);  // Sorted.
    void Refresh();                                             // Marks them anew, and listens to their taps.
    void Refresh(UnitScrollList& list);                         // The same for a list that another part has filled.
    int64_t chosen = 0;                                         // The hero who was put in last.

    void PutIn(const QFUnitInstance& hero);  // Unless the deck refuses.
    bool Claim(const QFUnitInstance& hero);  // PartyDeck::ClaimListedHero

private:
    PartyDeck& Deck() const;
    void OnTap(UnitIconInfo& entry);
    void Mark(UnitIconInfo& entry) const;

    Ref<UnitScrollList> list_;
};

}  // namespace gh
