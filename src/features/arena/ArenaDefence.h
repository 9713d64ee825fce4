#pragma once

#include <functional>
#include <vector>

#include "features/parties/PartySet.h"

namespace gh {

// The three parties that defend the player in the arena: the same heroes in three formations.
class ArenaDefence {
public:
    using Type = PartySet::ServerParty::Type;
    using Rule = ArenaInfo::RuleEventType;
    using Parties = std::vector<Party>;

    static constexpr Type kTypes[] = {Type::Arena_Defence1, Type::Arena_Defence2, Type::Arena_Defence3};

    static Party& Get(Type type = Type::Arena_Defence1);
    static bool IsEmpty() { return Get().MemberCount() == 0; }
    // The rule of the moment leaves the player nobody to defend with. The parties stay as they are until it ends.
    static bool IsDeserted();
    // The limit on mythology heroes holds between the events too. A party that is empty breaks the other rules.
    static bool Breaks(Rule rule);

    // --- Changing them. The server hears of it by Save, which puts the parties of before back after a refusal.

    static Parties Copy();
    // Those whom the rule bars go, and an emptied party gets the first hero whom it allows. Answers false if there is
    // none, and then changes nothing.
    static bool Repair(Rule rule);
    static void LetRepresentativeStandIn();  // Wherever nobody stands.
    static void Save(Parties before, std::function<void(bool isSaved)> then = {});
};

}  // namespace gh
