#include "features/social/requests/QFReqFriendVisit.h"

#include "app/Game.h"
#include "core/UtilData.h"
#include "features/costumes/CostumeManager.h"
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
    host.SetJewelsByJSON(json["jewel_list"]);
    host.SetEquipmentsByJSON(json["equipment_list"]);
    host.SetRunesByJSON(json["rune_list"]);
    host.SetCardsByJSON(json["card_list"]);
    Game::costumeManager().SetJsonToData(json, hostId);
    CommonPacket::ParserSub__unit_instance_list_array(json["unit_list"], hostId,
                                                      CommonPacket::GearSources::OfUser(hostId));
    CommonPacket::ParserSub__party_array(json["party"], /*isFriend=*/true);
    CommonPacket::ParserSub__virtual_battle(json["virtual_battle"]);
    Game::petManager().EnemyPetDB.SetJsonToData(json, "pet_list");
    Game::petManager().SetJsonToFriendRepresent(json);
    QFSocial::visit_village_unit().SetJsonToData(json, hostId);
}

}  // namespace gh
