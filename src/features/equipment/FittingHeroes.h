#pragma once

#include <memory>
#include <vector>

#include "data/schema/HeroRows.h"

namespace gh {

class QFEquipmentInstance;
class QFUnitInstance;
struct UnitIconInfo;

// Whose awakened skills the sockets of a piece suit: among the player's own heroes, or among all that there are. The
// switches that narrow them down are the account's, and shared by all screens that list such heroes.
class FittingHeroes {
public:
    using Hero = std::shared_ptr<QFUnitInstance>;
    using Class = Unit::ClassType;

    void Load();
    void Save() const;  // Writes the preferences only after a change.

    bool IsOn(Class heroClass) const { return classes_[static_cast<int>(heroClass)]; }
    bool Toggle(Class heroClass);  // False for the only one that is still on, which stays so.
    bool onlyOwn = false;

    // The best first. With `fallBack`, onlyOwn goes off when no own hero fits.
    std::vector<Hero> Of(const QFEquipmentInstance& piece, bool fallBack);

    // In such a list, one of whose kind the player has none is dark, and only the player's own show their growth.
    static void Mark(UnitIconInfo& entry);
    static bool IsOwned(const QFUnitInstance& hero);

private:
    std::vector<Hero> Own(const QFEquipmentInstance& piece) const;
    std::vector<Hero> Catalogue(const QFEquipmentInstance& piece) const;

    bool classes_[4] = {true, true, true, true};  // By Class.
};

}  // namespace gh
