/*
 * Tells which costumes the player owns, each costume's row leading to the id of the owned
 * instance.
 */
#include "app/Game.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/QFCostumeInstance.h"
#include "player/UserStat.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

const ClientModel costumes("costumes", [] {
    auto told = JSONObject::Object();
    // The store is looked up by user id and may be null; the model is then an empty object.
    if (const CostumeDB* store = Game::costumeManager().GetCostumeDBByUserId(UserStat::MyStat().Userid)) {
        for (const auto& costume : store->GetCostumeInstances()) {
            if (costume->IsOwn()) told.AddField(std::to_string(costume->rsc_id), costume->id);
        }
    }
    return told;
});

}  // namespace
}  // namespace gh
