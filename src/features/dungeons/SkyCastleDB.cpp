#include "features/dungeons/SkyCastleDB.h"

namespace gh {

SkyCastleDB::SkyCastleDB() {
    AddSubDB({.bUpdateImmediately = true});
}

}  // namespace gh
