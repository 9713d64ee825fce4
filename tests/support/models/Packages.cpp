/*
 * Tells how often the player has bought each package and, nested under it, each of its offers.
 */
#include "features/packages/PackageInstance.h"
#include "player/UserStat.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

JSONObject Tell(const PackageInstance& package) {
    auto offers = JSONObject::Object();
    for (const auto& offer : package.subPackageList) {
        // Offers are counted on their own, beside the package's count, and carry the time of their
        // next update.
        AddThing(offers, offer.id, JSONObject::Object({{"bought", offer.count}, {"next time", offer.update_time}}));
    }
    return JSONObject::Object({{"bought", package.purchase_count}, {"offers", offers}});
}

const ClientModel packages("packages", [] { return ById(&UserStat::MyStat().packageDic, Tell); });

}  // namespace
}  // namespace gh
