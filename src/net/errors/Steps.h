#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "net/QFNetwork.h"
#include "net/ServerReturnCodes.h"
#include "net/errors/RuleList.h"
#include "ui/PopupState.h"

// The words in which the rules of the ErrorPolicy are written. Keys and names must be literals: the rules keep them.
namespace gh::ServerErrors {

using enum ServerReturnCodes::Code;
using enum SUB_GAME_STATE;

inline void Nothing() {}

// --- Telling the player

std::string MessageOf(int32_t code);
// Opens a dialog, whose button does this. When the player has heard of the error before, it is done without one; but
// what takes a screen from the player is told each time.
void TellOnce(ServerError error, const Step& button, const std::function<void(std::function<void()>)>& open);

// The code's message. Its button runs the request's list in ErrorPolicy::afterDialog.
void ErrorDialog(const ServerError& error);
void ErrorDialogSaying(const std::string& message, const ServerError& error);
// The code's message, with a button that does this instead.
Step DialogThen(Step button);
// The same with the title text of that key for a message.
Step DialogThen(std::string_view titleTextKey, Step button);

Step Toast(std::string_view key);

// --- Asking the server

// Queues a request, and goes on when it has been answered.
class Sending {
public:
    using Ask = std::function<QFNetResultPtr(const ServerError&)>;

    explicit Sending(Ask ask) : ask_(std::move(ask)) {}

    Sending OnSuccess(auto... steps) const { return {ask_, Do(steps...), onFailure_}; }
    Sending OnFailure(auto... steps) const { return {ask_, onSuccess_, Do(steps...)}; }
    Sending Then(auto... steps) const { return OnSuccess(steps...).OnFailure(steps...); }

    void operator()(const ServerError& error) const;

private:
    Sending(Ask ask, Step onSuccess, Step onFailure);

    Ask ask_;
    Step onSuccess_ = Nothing;
    Step onFailure_ = Nothing;
};

template <class Request>
Sending Send(auto... arguments) {
    return Sending([=](const ServerError&) { return QFNetwork::RequestPacket<Request>(arguments...); });
}

// Has the cache fetch that part of itself again when it is next needed.
template <class Cache>
Step MarkStale(typename Cache::SubDB part) {
    return [part] { Cache::Instance().SetNeedUpdate(part); };
}

// --- Screens. A popup that is not open is left alone.

Step Close(std::same_as<SUB_GAME_STATE> auto... popups) {
    return [=] { (Game::PopSubGameState(popups, false), ...); };
}
void CloseTopPopup();

template <class Popup>
Popup* Opened() {
    return Game::IsStackedSubGameState(Popup::kId) ? &Game::Popup<Popup>() : nullptr;
}
template <class Popup>
Step Call(void (Popup::*operation)()) {
    return [operation] {
        if (Popup* popup = Opened<Popup>()) (popup->*operation)();
    };
}

// --- Choosing. A condition is tested when its step's turn comes.

using Condition = std::function<bool()>;

Step If(Condition condition, Step then, Step otherwise = Nothing);
Step Unless(Condition condition, Step step);

Condition IsIn(GAME_STATE state);
// Whether any of them is.
Condition IsOpen(std::same_as<SUB_GAME_STATE> auto... popups) {
    return [=] { return (Game::IsStackedSubGameState(popups) || ...); };
}
Condition IsOnTop(SUB_GAME_STATE popup);

// --- Steps that several features' rules share

void CancelTitleLogin();
void Logout();  // To the title, without logging in again.
// A second try may be refused just because the first was carried out: the hero is sold, the crystals are spent. Only a
// new login tells.
void LogInAgainAfterLostReply(ServerError error);

}  // namespace gh::ServerErrors
