/*
 * Keeps one day number for each id, so a mark equal to Today holds until the day changes.
 */
#include "player/ShowOnTodayController.h"

#include "core/UtilTime.h"
#include "net/QFNetwork.h"
#include "player/NumberedMembers.h"
#include "player/UserDataManager.h"

namespace gh {

int64_t ShowOnTodayController::Today() {
    return Util::TimeStampToTotalDays(QFNetwork::LocalServerTimeWithTimeZone());
}

int64_t ShowOnTodayController::GetByID(int32_t id) {
    // Adding the id with the value it already has puts it into GetJSON's output; unlike SetByID,
    // this does not save.
    return m_saveData.Add(id, m_saveData[id]);
}

void ShowOnTodayController::SetByID(int32_t id, int64_t value) {
    m_saveData.Add(id, value);
    UserDataManager::Save();
}

void ShowOnTodayController::ClearData() {
    m_saveData.Clear();
    UserDataManager::Save();
}

JSONObject ShowOnTodayController::GetJSON() const {
    return ToNumberedMembers(m_saveData);
}

void ShowOnTodayController::SetByJSON(JSONRef marks) {
    ReadNumberedMembers(marks, m_saveData);
}

}  // namespace gh
