#include "standin/StandInPhone.h"

#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/text/Format.h"
#include "engine/text/JSONObject.h"
#include "standin/phone/PhoneModules.h"
#include "standin/phone/PhoneScreen.h"
#include "ui/TitleText.h"

namespace gh {

std::shared_ptr<StandInPhone> StandInPhone::Install(Player player) {
    const auto phone = std::make_shared<StandInPhone>(player);
    Android::SetPhone(phone);
    return phone;
}

StandInPhone::StandInPhone(Player player) : memory(PhoneMemory::Load()), player_(player) {
    using namespace PhoneModules;
    for (const auto add : {AddActivity, AddKeyboard, AddWebView, AddAccountPlatform, AddActiveUser, AddPush,
                           AddPromotions, AddOfferwall, AddGameService})
        add(*this);
}

AndroidValue StandInPhone::Call(const AndroidCall& call) {
    const auto target = handlers_.find(call.target);
    if (target == handlers_.end()) return {};
    const auto handler = target->second.find(call.method);
    return handler == target->second.end() ? AndroidValue() : handler->second(call);
}

void StandInPhone::AnswerNext(std::string_view topic, std::string text) {
    orders_.emplace(topic, Order{.text = std::move(text)});
}

void StandInPhone::FailNext(std::string_view type, int32_t errorCode) {
    AnswerNext(type, JSONObject::Object({{"type", type}, {"error_code", errorCode}}).Print());
}

void StandInPhone::BreakNext(std::string_view topic, Mishap mishap) {
    orders_.emplace(topic, Order{.mishap = mishap});
}

void StandInPhone::DeliverLateAnswers() {
    for (const auto& [to, text] : std::exchange(late_, {})) Android::SendMessage(to.object, to.method, text);
}

StandInPhone::Order StandInPhone::TakeOrder(std::string_view topic) {
    const auto [first, last] = orders_.equal_range(topic);
    return first == last ? Order() : std::move(orders_.extract(first).mapped());
}

void StandInPhone::On(std::string_view target, std::string_view method, Handler handler) {
    handlers_[std::string(target)][std::string(method)] = std::move(handler);
}

void StandInPhone::Do(std::string_view target, std::string_view method,
                      std::function<void(const AndroidCall&)> action) {
    On(target, method, [action = std::move(action)](const AndroidCall& call) {
        action(call);
        return AndroidValue();
    });
}

void StandInPhone::Return(std::string_view target, std::string_view method, AndroidValue value) {
    On(target, method, [value = std::move(value)](const AndroidCall&) { return value; });
}

void StandInPhone::Answer(const Receiver& to, std::string_view topic, const std::function<std::string()>& work) {
    const Order order = TakeOrder(topic);
    std::string text = order.text ? *order.text : work();

    if (order.mishap == Mishap::Never) return;
    if (order.mishap == Mishap::Late) return late_.push_back({to, std::move(text)});
    if (order.mishap == Mishap::Broken) text.resize(text.size() / 2);
    if (order.mishap == Mishap::Twice) Android::SendMessage(to.object, to.method, text);
    Android::SendMessage(to.object, to.method, std::move(text));
}

void StandInPhone::Answer(const Receiver& to, std::string text) {
    Answer(to, to.method, [&] { return text; });
}

void StandInPhone::Ask(std::string_view textKey, std::function<void(bool yes)> then) const {
    if (player_ == Player::Agreeing) return then(true);
    PhoneScreen::Ask(TitleText::Get(textKey), std::move(then));
}

void StandInPhone::ShowPage(std::string_view name, std::function<void()> closed) const {
    Log::Info(Format("The phone shows {0}", name));
    Tell(TitleText::Get("StandInPhone_Page", name), std::move(closed));
}

void StandInPhone::Tell(std::string text, std::function<void()> closed) const {
    if (player_ == Player::Present && !text.empty())
        PhoneScreen::Tell(std::move(text), std::move(closed));
    else if (closed)
        closed();
}

void StandInPhone::AfterConsent(std::function<void()> action) {
    behindTerms_ ? behindTerms_->push_back(std::move(action)) : action();
}

void StandInPhone::AskForConsent() {
    if (memory.hasAgreed || behindTerms_) return;
    behindTerms_.emplace();
    Ask("StandInPhone_Terms", [this](bool yes) {
        if (!yes) return Application::Quit();
        memory.hasAgreed = true;
        memory.Save();
        const auto waiting = std::exchange(behindTerms_, std::nullopt);
        for (const auto& action : *waiting) action();
    });
}

}  // namespace gh
