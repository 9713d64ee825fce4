#include "features/heroes/UnitDB.h"

namespace gh {

UnitDB::UnitDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateUnitDB)});
}

void UnitDB::Init() {
    AbstractDB::Init();
    newUnitSet.clear();
    newUnitSetForCollection.clear();
    unitInstanceDic.Clear();
    unitLogDic.Clear();
}

}  // namespace gh
