#include "features/dungeons/SkyCastleDB.h"

namespace gh {

SkyCastleDB::SkyCastleDB() {
    AddSubDB({.bUpdateImmediately = true});
}

// The areas point into the static data, which the next login may replace.
void SkyCastleDB::Init() {
    AbstractDB::Init();
    data = {};
}

}  // namespace gh
