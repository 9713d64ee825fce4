#include "features/heroes/requests/QFReqUnitList.h"

#include "net/replies/Heroes.h"
#include "player/UserStat.h"

namespace gh {

void QFReqUnitList::ReqUnitList(JSONRef json, QFNetResult&) {
    CommonPacket::ParserSub__unit_instance_list_array(json["unit_list"], UserStat::MyStat().Userid,
                                                      CommonPacket::GearSources::OfPlayer());
}

}  // namespace gh
