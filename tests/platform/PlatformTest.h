#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/io/ScriptedPhone.h"
#include "engine/io/StoredPreferences.h"
#include "platform/ModuleBuilder.h"
#include "standin/StandInPhone.h"
#include "support/NetTest.h"
#include "ui/MessagePopupState.h"

namespace gh {

// The game with a session, and a phone whose calls are noted.
class PlatformTest : public NetTest {
protected:
    using Mishap = StandInPhone::Mishap;
    using Arguments = std::vector<AndroidValue>;

    PlatformTest() { PhoneScript(); }

    static void Build(ModuleBuilder::MODULE_TYPE type) { ModuleBuilder::instance()->buildModule(type, true); }

    // As if the phone had sent it.
    static void Receive(std::string method, std::string text) {
        Android::SendMessage(ModuleBuilder::instance()->Object().name, std::move(method), std::move(text));
        Step();
    }

    // The arguments of the calls of this method. All calls are forgotten afterwards.
    static std::vector<Arguments> TakeCalls(std::string_view method) {
        std::vector<Arguments> calls;
        for (const AndroidCall& call : PhoneScript().CallsOf(method)) calls.push_back(call.arguments);
        PhoneScript().ForgetCalls();
        return calls;
    }

    static std::string Stored(std::string_view key) { return StoredPreferences::GetString(key, "none"); }

    // The text of the one-button dialog on top.
    static std::string Notice() { return TopPopup() == MessagePopupState::kId ? PopupText("Popup/Text_Notice") : ""; }
};

}  // namespace gh
