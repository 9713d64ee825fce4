/*
 * Tells two things from the same collection manager, split by category. Units, pets and events
 * make up one model, which lists just what has been rewarded. Summon missions make up the other,
 * which shows unrewarded entries too, wish by wish.
 */
#include "app/Game.h"
#include "features/collection/CollectionInfoInstance.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

using Category = CollectionManager::COLLECTION_CATEGORY;

// Whether one is complete is told only in the village.
const ClientModel collections("collections", [] {
    auto told = JSONObject::Object();
    for (const Category category : {Category::UNIT, Category::PET, Category::EVENT}) {
        for (const auto& entry : Game::collectionManager().GetCollectionInfoByCollectionCategory(category)) {
            // An entry that fails either check is left out, so a missing id means no reward taken
            // yet.
            if (entry->IsProgress() && entry->IsRewarded()) AddThing(told, entry->GetData()->id, "rewarded");
        }
    }
    return told;
});

const ClientModel summonMissions("summon missions", [] {
    auto told = JSONObject::Object();
    for (const auto& entry : Game::collectionManager().GetCollectionInfoByCollectionCategory(Category::SUMMON)) {
        auto wishes = JSONObject::Array();
        for (const auto& wish : *entry->GetCollectInfoList()) {
            // A wish names a row if it has one, otherwise an attribute: rsc_id 120 tells 120,
            // while rsc_id 0 with attribute 3 tells 3.
            wishes.Add(JSONObject::Object({{"asks for", wish.rsc_id > 0 ? wish.rsc_id : wish.attribute},
                                           {"is met", wish.IsAchieveSummonMission()}}));
        }
        AddThing(told, entry->GetMissionID(),
                 JSONObject::Object({{"rewarded", entry->IsSummonMissionRewarded()}, {"wishes", wishes}}));
    }
    return told;
});

}  // namespace
}  // namespace gh
