#include "features/exploration/requests/QFReqExploreState.h"

#include "features/exploration/ExploreDB.h"
#include "net/replies/Reading.h"
#include "net/replies/SmallStates.h"

namespace gh {

void QFReqExploreState::ReqExploreState(JSONRef json, QFNetResult&) {
    if (json.IsNull()) return;
    ExploreDB& cache = ExploreDB::Instance();
    ExploreSet& explorations = cache.exploreSet;
    explorations.Init();
    cache.SetExist(ExploreDB::SubDB::Base);
    const JSONRef areas = json["explore_state_list"];
    explorations.explore_server_count = areas.Count();
    for (const JSONRef area : CommonPacket::Elements(areas)) {
        // The server may have areas that this client does not know yet.
        if (explorations.Find(area["explore_rsc_id"].Int32())) CommonPacket::ParserSub__explore_item(area);
    }
    for (const JSONRef place : CommonPacket::Elements(json["explore_unit_list"])) {
        const int32_t position = place["unit_index"].Int32();
        ExploreDeck* deck = explorations.Find(place["explore_rsc_id"].Int32());
        if (deck && position >= 0 && position < ExploreDeck::memberMax)
            deck->AddMemeber(position, place["unit_id"].Int64());
    }
    explorations.BackupDeck();
    cache.NotifyViewObserver(ExploreDB::SubDB::Base);
}

}  // namespace gh
