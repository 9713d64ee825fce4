#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "features/guildbattle/GuildBattleStates.h"
#include "ui/ScreenPart.h"

namespace gh {

class Party;
class PartyDeck;
class PartySlot;
class QFUnitInstance;
class UnitScrollList;
struct UnitIconInfo;

// The parties of three, four and five heroes with which a player attacks or defends in a guild battle, and perhaps
// those to lend. One is shown at a time, and a list of heroes beside them fills it. The style `.guild-decks` brings
// their decks.
//
//     auto& decks = Get("Decks").GetOrAddComponent<GuildBattleDecks>();
//     decks.changed = [this] { SetUI(); };
//     decks.Init(GuildBattleDecks::Side::ATTACK, GuildBattleParties::OfAttack(), Get("Tabs"));
class GuildBattleDecks : public ScreenComponent<> {
public:
    enum class Side { ATTACK, DEFENCE };
    using Type = QFGuild::DEFENCE_TYPE;  // Those that attack have the numbers of those that defend.

    static constexpr int32_t kLeast = 3;
    static constexpr int32_t LimitOf(Type type) {
        return type == Type::DEFENCE_DISPATCH ? kLeast : kLeast + static_cast<int32_t>(type);
    }
    static constexpr int32_t MaxDeckUnitCount() { return 3 * kLeast + 3; }

    std::function<void()> changed;                           // Draws the decks and the heroes anew: SetUI, ShowHeroes.
    std::function<bool()> mayChange;                         // Asked before every change. It tells the player why not.
    std::function<bool(const QFUnitInstance&)> isElsewhere;  // Such heroes cannot be chosen.

    // Each tab shows whether its party is full.
    void Init(Side side, const std::vector<Party*>& parties, GameObject& tabs);
    void End(bool dropsUnsaved = false);

    Type CurrentType() const { return shown_; }
    void Show(Type type);
    void SetUI();  // Draws the party that is shown, and the tabs.
    void ControlIsEnabled(bool on) const;

    // --- The list of heroes

    // Heroes whom a guild mate lends. They come first.
    void Borrow(int64_t userId, std::vector<int64_t> unitIds);
    int64_t GetDispatchUserId() const;  // Whose heroes stand in the parties, or 0.
    void ShowHeroes(UnitScrollList& list);

    // --- Questions

    int32_t DeckUnitCount() const;  // Without those to lend.
    int32_t CountOf(Type type) const;
    bool Holds(const QFUnitInstance& hero) const;
    std::string WhatIsShort() const;  // The first party that is not full, in a sentence.

private:
    using Hero = std::shared_ptr<QFUnitInstance>;

    std::string NameOf(size_t index) const;  // "ATTACK_3VS3"
    PartyDeck& DeckAt(size_t index) const;
    PartyDeck& ShownDeck() const { return DeckAt(static_cast<size_t>(shown_)); }
    void MarkTabs() const;
    void OnSlot(PartySlot& slot, int64_t unitId);
    void OnPet() const;

    bool IsLent(const QFUnitInstance& hero) const;
    bool IsElsewhere(const QFUnitInstance& hero) const { return isElsewhere && isElsewhere(hero); }
    void Mark(UnitIconInfo& entry) const;
    void OnHero(UnitIconInfo& entry);
    bool TakeOut(const QFUnitInstance& hero);
    std::string WhyNot(const QFUnitInstance& hero) const;  // None, if the party that is shown takes the hero.

    Side side_ = Side::ATTACK;
    std::vector<Party*> parties_;
    ObjectPart tabs_;
    Type shown_ = Type::DEFENCE_3VS3;
    int64_t chosen_ = 0;  // The hero who was tapped last.
    int64_t lender_ = 0;
    std::vector<int64_t> lent_;
};

}  // namespace gh
