#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>

#include "engine/text/JSONObject.h"

namespace gh {
class GameObject;
class QFUnitInstance;
}  // namespace gh

namespace gh::UsedUpHeroes {

// Once the player has chosen one: whoever is used up leaves the parties, which is easily forgotten here.
void TellOfParty(const QFUnitInstance& hero);

std::string NameOf(const QFUnitInstance& hero);  // "Odile Marsh Lv.24"
// Where the hall behind a question cannot be seen, its text names the hero, too.
void NameIn(GameObject& text, const QFUnitInstance& hero);

// What a reply says is gone: the heroes, and from its lists "delete_equipment_list" and "delete_jewel_list" what they
// wore. Runes and cards go with their hero, though no reply lists them.
void Remove(std::initializer_list<int64_t> heroes, JSONRef reply);
void Remove(int64_t hero);
void RemoveGear(JSONRef reply);
void RemoveWithGear(int64_t hero);  // For a reply without these lists.

}  // namespace gh::UsedUpHeroes
