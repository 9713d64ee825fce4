#include "features/items/requests/QFReqFragmentList.h"

#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {

void QFReqFragmentList::ReqFragmentList(JSONRef json, QFNetResult&) {
    for (const JSONRef fragment : CommonPacket::Elements(json["fragment_list"])) {
        if (fragment.Count() == 0) continue;
        UserStat::MyStat().SetFragment(fragment["fragment_type"].Enum<QFGoodsType::Type>(),
                                       fragment["fragment_rsc_id"].Int32(), fragment["fragment_count"].Int32());
    }
}

}  // namespace gh
