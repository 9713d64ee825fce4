#include "features/exploration/ExploreDB.h"

namespace gh {

ExploreDB::ExploreDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateExploreDB)});
}

}  // namespace gh
