#include "app/Game.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

const ClientModel pets("pets", [] {
    auto told = JSONObject::Object({{"leaders", Game::petManager().MyRepresentPet.GetCurrentRepresentPet()}});
    for (const auto& pet : Game::petManager().MyPetDB.GetOwnPetInstanceArray()) {
        told.AddField(std::to_string(pet->id), pet->GetJsonChatData()).AddField("spare", pet->ExceedCount());
    }
    return told;
});

}  // namespace
}  // namespace gh
