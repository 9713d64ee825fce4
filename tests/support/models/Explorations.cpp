/*
 * Tells for each exploration deck its state, the heroes in it and when it ends, after first
 * bringing the returns up to date.
 */
#include "features/exploration/Expeditions.h"
#include "features/exploration/ExploreDB.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

const ClientModel explorations("explorations", [] {
    Expeditions::NoteReturns();  // As the screen does when it opens: nothing else looks who is back.
    auto told = JSONObject::Object();
    for (const ExploreDeck& deck : ExploreDB::Instance().exploreSet.exploreDeckList) {
        auto heroes = JSONObject::Array();
        for (const int64_t hero : deck.members) heroes.Add(hero);
        // The time counts only while the deck is out: 5000 is told as 5000 when exploring and as 0
        // in any other state, so a leftover time makes no difference.
        const bool isOut = deck.targetExplore.state == Explore::State::Exploring;
        told.AddField(std::to_string(deck.ExploreID()),
                      JSONObject::Object({{"state", deck.targetExplore.state},
                                          {"ends", isOut ? deck.targetExplore.time : 0},
                                          {"heroes", heroes}}));
    }
    return told;
});

}  // namespace
}  // namespace gh
