/*
 * Plays the account platform that the game calls through Java: guests, one member, logins and
 * binds. AddAccountPlatform ties each call to a Work function, which reads or changes the phone's
 * memory and yields the fields of its answer. Answer runs that function, saves the memory, adds
 * type and error code, and sends the text to the receiver named by the call. Some calls first wait
 * for consent or for the player's yes to a login question.
 */
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "engine/text/Format.h"
#include "engine/text/JSONObject.h"
#include "engine/text/Parse.h"
#include "features/social/SocialInfo.h"
#include "platform/plugins/JavaNames.h"
#include "platform/plugins/VlmVane.h"
#include "standin/StandInPhone.h"
#include "standin/phone/PhoneModules.h"

// The account platform knows any number of guests and one member, who has no friends there.
namespace gh::PhoneModules {
namespace {

// The name of the object that the main activity's account field returns, and the target under
// which the calls are registered. Both must be the same, or calls on that object find no handler.
constexpr std::string_view kController = "accountPlatform";
constexpr std::string_view kDeviceId = "5000001", kMemberId = "7000001";

// --- The work behind each type of answer. It yields the answer's own fields.

using Work = JSONObject (*)(PhoneMemory& memory, const JSONObject& parameter);

// An "error_code" set here stays, because Answer adds SUCCESS only where the field is absent.
JSONObject Failure(ErrorCode code) {
    return JSONObject::Object({{"error_code", code}});
}

JSONObject Closed(PhoneMemory&, const JSONObject&) {
    return Failure(ErrorCode::DIALOG_CLOSE);
}

JSONObject Registered(PhoneMemory& memory, const JSONObject&) {
    return JSONObject::Object({{"is_registered", memory.isMember}});
}

// The counter is raised before use and kept in the memory, so a repeated login gets a new session
// key while the uid stays the same.
JSONObject LogIn(PhoneMemory& memory, const JSONObject&) {
    memory.isMember = true;
    const std::string session = Format("stand-in-session-{0}", ++memory.sessionsMade);
    return JSONObject::Object({{"uid", kMemberId}, {"sessionkey", session}, {"did", kDeviceId}});
}

JSONObject LogOut(PhoneMemory& memory, const JSONObject&) {
    memory.isMember = false;
    return {};
}

JSONObject Profile(PhoneMemory& memory, const JSONObject&) {
    if (!memory.isMember) return Failure(ErrorCode::AUTH_FAIL);
    return JSONObject::Object({{"id", "wanderer"},
                               {"name", "Wanderer"},
                               {"picture", ""},
                               {"email", "wanderer@example.invalid"},
                               {"country", "US"}});
}

JSONObject Photos(PhoneMemory&, const JSONObject& parameter) {
    auto users = JSONObject::Array();
    for (const JSONRef uid : parameter["uid_list"])
        users.Add(JSONObject::Object({{"uid", std::to_string(uid.Int64())}, {"picture", ""}}));
    return JSONObject::Object({{"user_list", users}});
}

// The count does not fall when Bind removes a guest, so a uid is not given out twice: the first
// guest gets GUEST_START_UID + 1, the next + 2, whoever has joined the member since.
JSONObject MakeGuest(PhoneMemory& memory, const JSONObject&) {
    memory.guests.push_back(SocialInfo::GUEST_START_UID + ++memory.guestsMade);
    return JSONObject::Object({{"guest_uid", std::to_string(memory.guests.back())}, {"did", kDeviceId}});
}

// A guest that is unknown or already bound is no error: the answer carries SUCCESS with "is_auth"
// false.
JSONObject CheckGuest(PhoneMemory& memory, const JSONObject& parameter) {
    const bool isKnown = std::ranges::count(memory.guests, parameter["guest_uid"].Int64()) > 0;
    return JSONObject::Object({{"is_auth", isKnown}, {"did", kDeviceId}});
}

// Names the member without logging in. Bind accepts this uid as its candidate and does the login
// itself.
JSONObject NameMember(PhoneMemory&, const JSONObject&) {
    return JSONObject::Object({{"uid", kMemberId}, {"did", kDeviceId}});
}

// A bind whose answer was lost may be asked for again.
JSONObject Bind(PhoneMemory& memory, const JSONObject& parameter) {
    // Only the one member can take over a guest. The guest need not be in the list, so a repeated
    // bind removes nothing and ends in a fresh login like the first.
    if (parameter["candidate_uid"].Str() != kMemberId) return Failure(ErrorCode::USER_DENIED);
    std::erase(memory.guests, TryParseNumber<int64_t>(parameter["guest_uid"].Str()));
    return LogIn(memory, parameter);
}

JSONObject NoFriends(PhoneMemory&, const JSONObject&) {
    return JSONObject::Object({{"friend_list", JSONObject::Array()}});
}

JSONObject NoFacebook(PhoneMemory&, const JSONObject&) {
    return Failure(ErrorCode::SOCIAL_AUTH_FAIL);
}

JSONObject Unknown(PhoneMemory&, const JSONObject&) {
    return Failure(ErrorCode::INVALID_URL);
}

// Matches the whole request name. One that is not in the table gets Unknown, so the game still
// receives an answer, with INVALID_URL.
Work WorkFor(std::string_view request) {
    static const std::map<std::string_view, Work> kRequests = {
        {"device/registered", Registered}, {"user/me", Profile},       {"users", Photos},
        {"guest/create", MakeGuest},       {"guest/auth", CheckGuest}, {"friends/game", NoFriends}};
    const auto found = kRequests.find(request);
    return found == kRequests.end() ? Unknown : found->second;
}

// --- Calls. The last two arguments of each name the receiver.

void Answer(StandInPhone& phone, const AndroidCall& call, std::string_view type, Work work,
            const JSONObject& parameter = {}) {
    // The receiver's object and method are counted from the end, since calls differ in what comes
    // before: with four arguments they are at 2 and 3. A call with fewer than two would wrap the
    // unsigned index.
    const size_t count = call.arguments.size();
    phone.Answer({call.Text(count - 2), call.Text(count - 1)}, type, [&] {
        // Offline the work is not run at all, so a failed login or bind leaves the accounts as
        // they were.
        JSONObject answer = phone.isOnline ? work(phone.memory, parameter) : Failure(ErrorCode::SYSTEM_ERROR);
        phone.memory.Save();
        answer.AddField("type", type);
        if (!answer.HasField("error_code")) answer.AddField("error_code", ErrorCode::SUCCESS);
        return answer.Print();
    });
}

// A member who is already logged in is not asked again. A no is answered as a closed dialog, so
// the game is not left waiting.
void AnswerAfterLoginScreen(StandInPhone& phone, const AndroidCall& call, std::string_view type, Work work) {
    if (phone.memory.isMember) return Answer(phone, call, type, work);
    phone.Ask("StandInPhone_LogIn",
              [&phone, call, type, work](bool yes) { Answer(phone, call, type, yes ? work : Closed); });
}

void Request(StandInPhone& phone, const AndroidCall& call) {
    // Holds its own copy of the call, because consent may come long after the handler has
    // returned.
    const auto answer = [&phone, call] {
        Answer(phone, call, call.Text(0), WorkFor(call.Text(0)), JSONObject::Parse(call.Text(1)));
    };
    // The data may load behind the terms, but nobody plays before agreeing to them.
    call.Text(0) == "device/registered" ? answer() : phone.AfterConsent(answer);
}

}  // namespace

void AddAccountPlatform(StandInPhone& phone) {
    phone.Return(JavaNames::kMainActivity, JavaNames::kAccountField, AndroidObject(std::string(kController)));
    phone.Do(kController, "AsyncRequest", [&phone](auto& call) { Request(phone, call); });
    phone.Do(kController, "SocialRequest", [&phone](auto& call) { Answer(phone, call, call.Text(1), NoFacebook); });
    phone.Do(kController, "Logout", [&phone](auto& call) { Answer(phone, call, "logout", LogOut); });
    phone.Do(kController, "Auth", [&phone](auto& call) {
        phone.AfterConsent([&phone, call] { AnswerAfterLoginScreen(phone, call, "auth", LogIn); });
    });
    phone.Do(kController, "GuestAcquireUid",
             [&phone](auto& call) { AnswerAfterLoginScreen(phone, call, "guest/acquire_uid", NameMember); });
    phone.Do(kController, "GuestBind", [&phone](auto& call) {
        // Bind reads its accounts by field name, so the plain arguments are packed into an object
        // like the parameter of a request.
        const auto accounts = JSONObject::Object({{"guest_uid", call.Text(0)}, {"candidate_uid", call.Text(1)}});
        Answer(phone, call, "guest/bind", Bind, accounts);
    });
    phone.Do(kController, "ShowDialog", [&phone](auto& call) {
        phone.ShowPage("Vane: " + call.Text(0), [&phone, call] { Answer(phone, call, "dialog", Closed); });
    });
}

}  // namespace gh::PhoneModules
