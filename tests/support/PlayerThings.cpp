/*
 * Takes weak references to what the client holds of the player's, and later reports the objects
 * that are still alive. The list owns nothing, so keeping it over a logout cannot itself prolong a
 * life; whatever can still be locked has another owner.
 */
#include "support/PlayerThings.h"

#include <gtest/gtest.h>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/QFElementSO.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "player/UserStat.h"

namespace gh {

std::vector<std::weak_ptr<const QFElementSO>> ThingsOfThePlayer() {
    std::vector<std::weak_ptr<const QFElementSO>> things;
    const auto note = [&](const auto& store) {
        for (const auto& entry : store) things.push_back(entry.Value);
    };
    // The five stores below are asked by user id, so this must run while the player is still
    // logged in. The pets come without an id.
    const int64_t player = UserStat::MyStat().Userid;
    note(*UnitManager::GetUnitDic(player));
    note(*EquipmentManager::GetEquipmentDic(player));
    note(*JewelManager::GetJewelDic(player));
    note(*RuneManager::GetRuneDic(player));
    note(*CardManager::GetCardDic(player));
    for (const auto& pet : Game::petManager().MyPetDB.GetOwnPetInstanceArray()) things.push_back(pet);
    return things;
}

void ExpectForgotten(const std::vector<std::weak_ptr<const QFElementSO>>& things) {
    for (const auto& thing : things) {
        // lock() gives null once the last owner is gone. ADD_FAILURE does not end the loop, so
        // each survivor is named.
        if (const auto left = thing.lock())
            ADD_FAILURE() << "something of kind " << left->rsc_id << " outlives the account";
    }
}

}  // namespace gh
