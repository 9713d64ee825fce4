#include "features/exploration/ExploreDB.h"

namespace gh {

ExploreDB::ExploreDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateExploreDB)});
    exploreSet.Init();
}

void ExploreDB::Init() {
    AbstractDB::Init();
    exploreSet.Init();
    for (const ExploreDeck& deck : exploreSet.exploreDeckList) deck.targetExplore.getRewardItem.reset();
}

}  // namespace gh
