#include "player/requests/QFReqWriteAppstoreReview.h"

#include "player/UserStat.h"

namespace gh {

void QFReqWriteAppstoreReview::ReceivePacket(JSONRef, QFNetResult&) {
    UserStat::MyStat().SetAppStoreReView(1);
}

}  // namespace gh
