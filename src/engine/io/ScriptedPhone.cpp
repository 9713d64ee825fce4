/*
 * Answers phone calls from a table of handlers and records each call before looking it up, so that
 * calls without an entry are remembered too. The lookup tries the exact target, then the empty
 * target that stands for any, then the phone behind.
 */
#include "engine/io/ScriptedPhone.h"

#include <algorithm>
#include <iterator>

namespace gh {

ScriptedPhone& ScriptedPhone::Install(std::shared_ptr<Phone> behind) {
    const auto phone = std::make_shared<ScriptedPhone>();
    phone->behind_ = std::move(behind);
    Android::SetPhone(phone);
    // The reference does not own the phone; it is good only while the pointer given to SetPhone is
    // held.
    return *phone;
}

void ScriptedPhone::Answer(std::string method, AndroidValue value) {
    On(std::move(method), [value = std::move(value)](const AndroidCall&) { return value; });
}

void ScriptedPhone::On(std::string target, std::string method, Handler handler) {
    handlers_[{std::move(target), std::move(method)}] = std::move(handler);
}

std::vector<AndroidCall> ScriptedPhone::CallsOf(std::string_view method) const {
    std::vector<AndroidCall> calls;
    std::ranges::copy_if(calls_, std::back_inserter(calls), [&](const auto& call) { return call.method == method; });
    return calls;
}

AndroidValue ScriptedPhone::Call(const AndroidCall& call) {
    calls_.push_back(call);
    auto found = handlers_.find({call.target, call.method});
    if (found == handlers_.end()) found = handlers_.find({"", call.method});
    if (found == handlers_.end()) return behind_ ? behind_->Call(call) : AndroidValue();
    const Handler handler = found->second;  // It may replace its own entry.
    return handler(call);
}

}  // namespace gh
