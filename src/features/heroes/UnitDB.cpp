#include "features/heroes/UnitDB.h"

namespace gh {

UnitDB::UnitDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateUnitDB)});
}

}  // namespace gh
