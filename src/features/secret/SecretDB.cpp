#include "features/secret/SecretDB.h"

namespace gh {

SecretDB::SecretDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateSecretDB_State)});        // State
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateSecretDB_ListDetail)});   // ListDetail
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateSecretDB_EventState)});   // EventState
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateSecretDB_EventDetail)});  // EventDetail
}

}  // namespace gh
