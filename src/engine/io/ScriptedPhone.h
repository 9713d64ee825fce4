#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/io/Android.h"

namespace gh {

// A phone that answers from a table and remembers what it was asked.
//     auto& phone = ScriptedPhone::Install();
//     phone.Answer("checkNetworkState", 2);
class ScriptedPhone : public Phone {
public:
    using Handler = std::function<AndroidValue(const AndroidCall&)>;

    // Makes one the phone of this run. What its table lacks goes to `behind`, or is answered with nothing.
    static ScriptedPhone& Install(std::shared_ptr<Phone> behind = nullptr);

    // For this method of any object, or of one; the latter goes first. A later entry replaces an earlier one.
    void Answer(std::string method, AndroidValue value);
    void On(std::string method, Handler handler) { On("", std::move(method), std::move(handler)); }
    void On(std::string target, std::string method, Handler handler);

    const std::vector<AndroidCall>& Calls() const { return calls_; }
    std::vector<AndroidCall> CallsOf(std::string_view method) const;
    void ForgetCalls() { calls_.clear(); }

    AndroidValue Call(const AndroidCall& call) override;

private:
    std::map<std::pair<std::string, std::string>, Handler> handlers_;  // by target and method
    std::shared_ptr<Phone> behind_;
    std::vector<AndroidCall> calls_;
};

}  // namespace gh
