#include "cheat/screens/CheatArenaPopupState.h"

#include <algorithm>
#include <charconv>

#include "cheat/requests/CheatRequests.h"
#include "engine/controls/TextField.h"
#include "engine/text/Strings.h"
#include "features/arena/requests/QFReqPVPMatchLogList.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<CheatArenaPopupState> registered("Cheat/Popup_CheatArena");

constexpr std::string_view kLineField = "Popup867x378/Input_Frame/Text_Field";

std::optional<int32_t> AsNumber(std::string_view text) {
    int32_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

void SendLine(std::string_view line) {
    if (const auto opponent = AsNumber(line)) {
        QFNetwork::RequestPacket<QFReqCheatAddPVPLog>(*opponent);
        return;
    }
    const size_t end = std::min(line.find(' '), line.size());
    const std::string_view data = Strings::Trim(line.substr(end));
    const auto json = data.empty() ? JSONObject::Object() : JSONObject::TryParse(data);
    if (!json || !json->IsObject()) return GameUI::ToastPopupMessege("The data is no JSON object.");
    try {
        QFNetwork::RequestPacketByRetryPacket(line.substr(0, end), *json, SERVER_TYPE::DEFAULT_SERVER);
    } catch (const ArgumentError& unknown) {
        GameUI::ToastPopupMessege(unknown.what());
    }
}

}  // namespace

void CheatArenaPopupState::Start() {
    auto& field = Get<TextField>(kLineField);
    field.onFocus.Set(this, [](TextField& focused) { focused.SetText(""); });
    BindClick("Popup867x378/Confirm_Button", &CheatArenaPopupState::OnConfirmButton);
    BindClick("Popup867x378/Cancel_Button", &CheatArenaPopupState::OnCancelButton);
}

void CheatArenaPopupState::OnConfirmButton() {
    const std::string line(Strings::Trim(Get<TextField>(kLineField).Text()));
    if (!line.empty()) SendLine(line);
}

// The arena shows what was made up.
void CheatArenaPopupState::OnCancelButton() {
    QFNetwork::RequestPacketByUnLock<QFReqPVPMatchLogList>();
    Close(/*immediately=*/false);
}

}  // namespace gh
