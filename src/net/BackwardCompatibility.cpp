#include "net/BackwardCompatibility.h"

#include "app/Game.h"
#include "net/NetworkErrorAlertPopupState.h"

namespace gh {
namespace {

void SendToTitle(std::string_view reasonKey) {
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_notice", reasonKey, "txt_confirm",
                                                     [] { Game::LogoutSeq(false, false); });
}

}  // namespace

void BackwardCompatibility::Init() {
    clientBits.ramify_bit = ramify_bit;
    clientBits.Load();
}

JSONObject BackwardCompatibility::ClientBitsJson() const {
    return JSONObject::Array({clientBits.ramify_bit, clientBits.restart_bit, clientBits.normal_bit, coexist_bit});
}

void BackwardCompatibility::SetServerBits(JSONRef apiver) {
    serverBits.SetBits(apiver[0].Int32(), apiver[1].Int32(), apiver[2].Int32());
    coexist_bit = apiver[3].Int32();
}

bool BackwardCompatibility::CheckCompatibility() {
    if (serverBits.CompareTo(clientBits) == 0) return true;
    if (CoexistOrder() == COEXIST_ORDER::UNIQUENESS && clientBits.ramify_bit < serverBits.ramify_bit) {
        AdoptServerBits();
        isMustUpdateLatestApp = true;
        SendToTitle("txt_diff_ramify_bit");
        return false;
    }
    if (clientBits.restart_bit < serverBits.restart_bit) {
        AdoptServerBits();
        SendToTitle("txt_diff_restart_bit");
        return false;
    }
    if (clientBits.normal_bit < serverBits.normal_bit) AdoptServerBits();
    return true;
}

void BackwardCompatibility::AdoptServerBits() {
    clientBits.Mirror(serverBits);
    clientBits.Save();
}

}  // namespace gh
