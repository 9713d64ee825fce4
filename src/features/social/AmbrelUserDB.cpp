#include "features/social/AmbrelUserDB.h"

namespace gh {

AmbrelUserDB::AmbrelUserDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateAmbrelUserDB)});
}

}  // namespace gh
