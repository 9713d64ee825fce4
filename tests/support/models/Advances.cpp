/*
 * Tells how far the heroes have come with their advance conditions and how much of each soul the
 * player holds, both in one object.
 */
#include "app/Game.h"
#include "features/growth/AdvancesConditionDB.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "player/UserStat.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

const ClientModel advances("advances", [] {
    auto told = JSONObject::Object();
    for (const int32_t hero : Game::advancesConditionDB().AdvancesConditionRscIds())
        told.AddField(std::to_string(hero),
                      Game::advancesConditionDB().GetAdvancesConditionInstanceByRscId(hero)->CurrentStep);
    // The prefix keeps souls apart from heroes: hero 7 has the key "7", soul 7 the key "soul 7".
    for (const int32_t soul : AdvancesSoulInfo::GetAdvancesSoulRscIds())
        told.AddField("soul " + std::to_string(soul),
                      UserStat::MyStat().advances_soul_info->GetAdvancesSoulAmount(soul));
    return told;
});

}  // namespace
}  // namespace gh
