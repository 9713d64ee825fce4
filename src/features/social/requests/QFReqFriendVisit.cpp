#include "features/social/requests/QFReqFriendVisit.h"

#include "app/Game.h"
#include "core/UtilData.h"
#include "features/pets/QFPetManager.h"
#include "features/social/QFSocial.h"
#include "net/QFNetResult.h"
#include "net/replies/CommonPacket.h"

namespace gh {

void QFReqFriendVisit::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    const int64_t hostId = netResult.RequestJSONData()["reqdata"]["visit_user_id"].Int64();
    const int32_t experience = json["friend_exp"].Int32();
    netResult.outputs[std::string(kExperience)] = experience;

    QFSocial::Instance().Init();
    QFSocial::Instance().friendly_match_available = QFSocial::FriendType::None;
    QFSocial::visit_user_id = hostId;
    QFSocial::visit_user_level = Util::GetUserLevelByTotalExp(experience);
    QFSocial::instance_RepresentUnitID = json["boss_unit_id"].Int64();

    User host;
    host.userid = hostId;
    host.SetHeroesByJSON(json);
    CommonPacket::ParserSub__party_array(json["party"], /*isFriend=*/true);
    CommonPacket::ParserSub__virtual_battle(json["virtual_battle"]);
    Game::petManager().EnemyPetDB.SetJsonToData(json, "pet_list");
    Game::petManager().SetJsonToFriendRepresent(json);
    QFSocial::visit_village_unit().SetJsonToData(json, hostId);
}

}  // namespace gh
