#include "features/social/PostDB.h"

namespace gh {

PostDB::PostDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdatePostDB)});
}

}  // namespace gh
