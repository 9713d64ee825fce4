#include "net/QFNetErrorCode.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/base/PerRun.h"
#include "ui/TextTable.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

std::optional<TextTable> m_textTable;
const ResetAtRunEnd resetQFNetErrorCode(m_textTable);

}  // namespace

void QFNetErrorCode::Init(TextTable textTable) {
    m_textTable = std::move(textTable);
}

std::string QFNetErrorCode::Message(int32_t key, std::span<const FormatArg> args) {
    // These can come before the game's own texts are loaded.
    constexpr int32_t kTitleCodes[] = {FAILURE_NOT_EXIST_FIXED_EVENT_STATE_INFO,
                                       FAILURE_INSPECT_STATE_BLOCK,
                                       FAILURE_INSPECT_STATE_WORKING,
                                       FAILURE_LOGIN_VERIFY_APP_ID,
                                       FAILURE_LOGIN_VERIFY_VANE_ID,
                                       FAILURE_LOGIN_VERIFY_APP_VERSION};
    const std::string code = std::to_string(key);
    if (key < 1000 || std::ranges::count(kTitleCodes, key) > 0)
        return TitleText::Contains(code) ? TitleText::GetList(code, args) : "";
    return m_textTable && m_textTable->Contains(code) ? m_textTable->GetList(code, args) : "";
}

std::string QFNetErrorCode::PopupTitle(int32_t errCode) {
    // Nothing has gone wrong with these: the player only lacks something.
    constexpr int32_t kNotices[] = {FAILURE_NOT_ENOUGH_CRYSTAL,          FAILURE_NOT_ENOUGH_GOLD,
                                    FAILURE_NOT_ENOUGH_ACTION_POINT,     FAILURE_UNIT_SLOT_ALREADY_FULL,
                                    FAILURE_EQUIPMENT_SLOT_ALREADY_FULL, FAILURE_FRIEND_SLOT_ALREADY_FULL,
                                    FAILURE_RECOMMEND_ALREADY_DEVICE_ID};
    return TitleText::Get(std::ranges::count(kNotices, errCode) > 0 ? "txt_notice" : "txt_error");
}

}  // namespace gh
