/*
 * Answers the game's calls to the Java plugins for user consent, push, promotions, offerwall and
 * game service. Most of these report by numeric code: the game first names a receiver in a setup
 * call, CodeSender remembers it, and later handlers send their codes there. Consent, push settings
 * and the game service login live in the phone's memory and are saved as soon as they change here.
 */
#include <memory>
#include <string>

#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "engine/text/JSONObject.h"
#include "platform/plugins/GameCenterPlugIn.h"
#include "platform/plugins/ICinnabarPlugin.h"
#include "platform/plugins/JavaNames.h"
#include "platform/plugins/VlmActiveUserPlugin.h"
#include "platform/plugins/VlmOfferwallPlugin.h"
#include "standin/StandInPhone.h"
#include "standin/phone/PhoneModules.h"

namespace gh::PhoneModules {
namespace {

using Receiver = StandInPhone::Receiver;

// Sends codes to the receiver that a call has named: an object at that argument, and a method at the next unless the
// module has a fixed one.
class CodeSender {
public:
    // Registers the setup call at once, but the receiver is known only when the game makes that
    // call, so it must come before the first code is sent. With argument 0 and no fixed method,
    // the object is read at 0 and the method at 1.
    CodeSender(StandInPhone& phone, std::string_view target, std::string_view call, size_t argument,
               std::string method = {})
        : phone_(phone) {
        phone.Do(target, call, [to = to_, argument, method](auto& call) {
            *to = {call.Text(argument), method.empty() ? call.Text(argument + 1) : method};
        });
    }

    // The code travels as decimal text.
    void operator()(int32_t code) const { phone_.Answer(*to_, std::to_string(code)); }

private:
    // A reference, so the phone must outlive the sender and its copies.
    StandInPhone& phone_;
    // Handlers capture copies of the sender. The shared pointer lets the setup call fill in the
    // receiver for each of them, and a repeated setup call redirects them together.
    std::shared_ptr<Receiver> to_ = std::make_shared<Receiver>();
};

// Nests the view in a list under "origin", where "count" must match the length of that list. The
// show type is written as text, not as a number.
std::string CustomViewInfo(int32_t showType) {
    const auto view = JSONObject::Object({{"showtype", std::to_string(showType)}});
    const auto origin = JSONObject::Object({{"count", 1}, {"webview", JSONObject::Array({view})}});
    const std::string url = Format("https://events.glimmerhold.invalid/{0}", showType);
    return JSONObject::Object({{"customviewinfo", JSONObject::Object({{"url", url}, {"origin", origin}})}}).Print();
}

}  // namespace

void AddActiveUser(StandInPhone& phone) {
    using Module = VlmActiveUserPluginInterface;
    const std::string_view module = JavaNames::kActiveUser;
    // Two receivers for one module: the answer about the terms and the state of the active user go
    // to separate callbacks.
    const CodeSender agreement(phone, module, "setTesselUserAgreeCallback", 0);
    const CodeSender activity(phone, module, "setTesselActiveUserCallback", 0);

    phone.On(JavaNames::kServerState, "LIVE_SERVER", [](auto& call) { return AndroidObject(call.method); });
    phone.Return(module, "getDID", "3000001");
    // The order matters: ask for consent, wait for it, show the notice, and report once the notice
    // is done. The agreement code goes out before the activity code. Taking the notice out with
    // exchange means that a second start does not show the same text again.
    phone.Do(module, "start", [&phone, agreement, activity](auto&) {
        phone.AskForConsent();
        phone.AfterConsent([&phone, agreement, activity] {
            phone.Tell(std::exchange(phone.notice, {}), [agreement, activity] {
                agreement(Module::USER_AGREE_SUCCESS);
                activity(Module::ACTIVE_USER_GETDID_SUCCESS);
            });
        });
    });
    // The call is copied into the waiting function, because its receiver is needed after consent,
    // when the handler has long returned.
    phone.Do(module, "showTesselNoticePopup", [&phone](auto& call) {
        phone.AfterConsent([&phone, call] { phone.Answer({call.Text(0), call.Text(1)}, "0"); });
    });
    phone.Do(module, "showUserAgreeTerms", [&phone, agreement](auto&) {
        phone.ShowPage("the terms of service", [agreement] { agreement(Module::USER_AGREE_TERMS_CLOSE); });
    });
    // Withdraws just the consent; accounts and push settings stay. Saving at once makes the next
    // run begin without consent too.
    phone.Do(module, "resetUserAgree", [&phone](auto&) {
        phone.memory.hasAgreed = false;
        phone.memory.Save();
    });
}

// A notification is due when the game is not running, so the log is all that is seen of it.
void AddPush(StandInPhone& phone) {
    const std::string_view module = JavaNames::kPush;
    // The instance bears the module's own name, so calls on it reach the handlers registered
    // below.
    phone.Return(module, "getInstance", AndroidObject(JavaNames::kPush));
    phone.Return(module, "getRegistrationId", "stand-in-push-token");
    phone.Return(module, "setUID", true);
    phone.On(module, "getAgreeNotice", [&phone](auto&) { return phone.memory.agreeNotice; });
    phone.On(module, "getAgreeNight", [&phone](auto&) { return phone.memory.agreeNight; });
    // Argument 0 is the consent to notices, argument 1 that to notices at night. The two getters
    // above read the same fields, so they see the change immediately.
    phone.Do(module, "setAgree", [&phone](const AndroidCall& call) {
        phone.memory.agreeNotice = call.Argument<int32_t>(0);
        phone.memory.agreeNight = call.Argument<int32_t>(1);
        phone.memory.Save();
    });
    phone.Do(module, "registerLocalpush", [](const AndroidCall& call) {
        // The message is the third argument; a shorter call is passed over rather than read beyond
        // its end.
        if (call.arguments.size() > 2) Log::Info(Format("The phone will tell the player: {0}", call.Text(2)));
    });
}

// There is never any news, so a page opens only when the player asks for it.
void AddPromotions(StandInPhone& phone) {
    using Module = ICinnabarPlugin;
    const std::string_view module = JavaNames::kPromotion;
    // The setup call names only the object, so the method is fixed here.
    const CodeSender report(phone, module, "setTesselCallBack", 0, "setCinnabarCallback");

    phone.Do(module, "cinnabarGetBadge", [report](auto&) { report(Module::CINNABAR_BADGE_FOR_NONE); });
    phone.Do(module, "cinnabarShowEx", [&phone, report](const AndroidCall& call) {
        // A request for events ends without a page and without a code. Other types report open
        // before the page and close after it.
        if (call.Argument<int32_t>(1) == Module::CINNABAR_SHOW_EVENT) return;
        report(Module::CINNABAR_FORCED_OPEN);
        phone.ShowPage("notices and events", [report] { report(Module::CINNABAR_FORCED_CLOSE); });
    });
    // This call brings its own receiver object at argument 2, so it does not use the sender above.
    // The answer is a code, a tab and then the JSON for the show type at argument 1.
    phone.Do(module, "cinnabarGetCustomViewInfoTessel", [&phone](const AndroidCall& call) {
        phone.Answer({call.Text(2), "setCinnabarCallbackWithData"}, "0\t" + CustomViewInfo(call.Argument<int32_t>(1)));
    });
}

void AddOfferwall(StandInPhone& phone) {
    using Module = VlmOfferwallPlugin;
    const std::string_view module = JavaNames::kOfferwall;
    // Here the object is the third argument of the setup call, and the method is fixed.
    const CodeSender report(phone, module, "initializeBridge", 2, "offerwallCallbackBridge");

    phone.Return(module, "getOfferwallState", Module::OFFERWALL_ACTIVATION);
    phone.Do(module, "showEx", [&phone, report](auto&) {
        report(Module::OFFERWALL_OPEN);
        phone.ShowPage("the offerwall", [report] { report(Module::OFFERWALL_CLOSE); });
    });
}

// It signs the player in without asking, and lists no achievements and no quests.
void AddGameService(StandInPhone& phone) {
    using Module = GameCenterPlugIn;
    constexpr std::string_view module = "gameService";
    const CodeSender report(phone, module, "InitGooglePlayGameService", 0);
    // Shared by both directions, so that signing in and signing out are each saved.
    const auto sign = [&phone](bool in) {
        phone.memory.isInGameService = in;
        phone.memory.Save();
    };

    phone.Return(JavaNames::kMainActivity, JavaNames::kGameServiceField, AndroidObject(std::string(module)));
    phone.On(module, "IsSign", [&phone](auto&) { return phone.memory.isInGameService; });
    phone.Do(module, "OnSignOut", [sign](auto&) { sign(false); });
    phone.Do(module, "OnSignIn", [&phone, sign, report](auto&) {
        // Stored before the report, so a receiver that asks IsSign in reply gets the new state.
        // Offline, an attempt also clears an earlier login.
        sign(phone.isOnline);
        report(phone.isOnline ? Module::PGS_LOGIN_SUCCESS : Module::PGS_LOGIN_FAIL);
    });
    // Loading succeeds with nothing in it: both lists report success, and the questions below then
    // answer "not found" for whatever id is asked.
    phone.Do(module, "onLoadPGSData", [report](auto&) {
        report(Module::PGS_LOAD_ACH_SUCCESS);
        report(Module::PGS_LOAD_QUEST_SUCCESS);
    });
    for (const char* question : {"GetAchievementState", "GetAchievementType"})
        phone.Return(module, question, Module::PGS_ACH_NOT_FOUND);
    for (const char* question : {"GetQuestState", "GetQuestMilestoneState"})
        phone.Return(module, question, Module::PGS_QUEST_NOT_FOUND);
    // These three pages have no closing callback, so the game gets no code when they are left.
    phone.Do(module, "ShowLeaderBoard", [&phone](auto&) { phone.ShowPage("the leaderboard"); });
    phone.Do(module, "ShowAchievement", [&phone](auto&) { phone.ShowPage("the achievements"); });
    phone.Do(module, "ShowQuests", [&phone](auto&) { phone.ShowPage("its own tasks"); });
}

}  // namespace gh::PhoneModules
