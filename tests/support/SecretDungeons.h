#pragma once

#include <memory>

#include "features/secret/SecretDungeonInfo.h"

namespace gh {

// One that nobody has attacked, for what only needs the party screen to be open:
//     SecretPartySelectPopupState::Open(SampleSecretDungeon());
inline std::shared_ptr<SecretDungeonInfo> SampleSecretDungeon() {
    auto dungeon = std::make_shared<SecretDungeonInfo>();
    dungeon->SetByJson(JSONObject::Object({{"unit_rsc_id", 10009}}));
    return dungeon;
}

}  // namespace gh
