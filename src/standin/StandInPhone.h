#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/io/Android.h"
#include "standin/phone/PhoneMemory.h"

namespace gh {

// A phone for a machine that is none: the game's activity and the publisher's modules, each a file in phone/. It
// remembers the player's consent and accounts in the data folder.
//
// Its answers can be told what to do, by topic: the type of an answer of the account platform ("guest/auth",
// "dialog"), or else the method that receives it ("ActiveUserCallback"). To see the calls or to change what one
// returns, put a ScriptedPhone in front.
class StandInPhone : public Phone {
public:
    enum class Player {
        Present,   // The phone's own screens are shown as dialogs.
        Agreeing,  // Nobody is asked, and every answer is yes.
    };

    enum class Mishap {
        Late,  // It is held until DeliverLateAnswers.
        Twice,
        Broken,  // Its second half is missing.
        Never,
    };

    // Makes one the phone of this run, after the data folder has been named.
    static std::shared_ptr<StandInPhone> Install(Player player);
    explicit StandInPhone(Player player);

    AndroidValue Call(const AndroidCall& call) override;

    // --- Its circumstances

    bool isOnline = true;
    std::string coupon;  // Handed over once.
    std::string notice;  // Shown once, as the game starts.
    PhoneMemory memory;

    // --- Telling it what to do. Several orders for a topic wait in their order.

    // The next answer is this text, and the work behind it is not done.
    void AnswerNext(std::string_view topic, std::string text);
    void FailNext(std::string_view type, int32_t errorCode);
    // The work is done, and then this happens to the answer.
    void BreakNext(std::string_view topic, Mishap mishap);
    void DeliverLateAnswers();

    // --- For its modules

    using Handler = std::function<AndroidValue(const AndroidCall&)>;

    struct Receiver {
        std::string object, method;
    };

    // A call without a handler returns nothing, which is all that most setters need.
    void On(std::string_view target, std::string_view method, Handler handler);
    void Do(std::string_view target, std::string_view method, std::function<void(const AndroidCall&)> action);
    void Return(std::string_view target, std::string_view method, AndroidValue value);

    // Sends the text that `work` makes, unless the topic has other orders.
    void Answer(const Receiver& to, std::string_view topic, const std::function<std::string()>& work);
    void Answer(const Receiver& to, std::string text);

    // A screen of the phone's own: a question with two buttons, or a page that is only closed.
    void Ask(std::string_view textKey, std::function<void(bool yes)> then) const;
    void ShowPage(std::string_view name, std::function<void()> closed = {}) const;
    void Tell(std::string text, std::function<void()> closed) const;

    // The terms cover the game until the player has agreed to them.
    void AfterConsent(std::function<void()> action);
    void AskForConsent();

private:
    struct Order {
        std::optional<std::string> text;
        std::optional<Mishap> mishap;
    };

    Order TakeOrder(std::string_view topic);

    const Player player_;
    std::map<std::string, std::map<std::string, Handler, std::less<>>, std::less<>> handlers_;  // By target and method.
    std::multimap<std::string, Order, std::less<>> orders_;
    std::vector<std::pair<Receiver, std::string>> late_;
    std::optional<std::vector<std::function<void()>>> behindTerms_;  // None while the terms are not shown.
};

}  // namespace gh
