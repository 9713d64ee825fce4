// The account: its login, its name, its owner, and what the client stores with it.

#include <optional>
#include <utility>

#include "data/schema/GeneralRows.h"
#include "standin/StandInAccounts.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Arena.h"

namespace gh::StandIn {
namespace {

const StandInReply login("QFReqLogin", [](StandInExchange& exchange) {
    // Comes before the answer is built, so that the user block shows the record as this leaves it.
    LoseLeftMatch(exchange.player);
    exchange.Answer("local_timezone", dayZone).Answer("user", UserBlock(exchange.player));
});

const StandInReply chooseNickname("QFReqNicknameSetting", [](StandInExchange& exchange) {
    const std::string& wish = exchange.Text("nickname");
    const int32_t reward = exchange.tables.general->reward_set_nickname;
    Require(!wish.empty());
    // A name must be free among the accounts and also among the people of the exchange.
    Require(!exchange.accounts.IsNameTaken(wish) && !exchange.people.Find(wish),
            Code::FAILURE_NICKNAME_SETTING_ALREADY_EXIST);
    exchange.player.nickname = wish;
    exchange.player.Grant({CRYSTAL, reward});
    exchange.Answer("nickname", wish).Answer("reward_crystal", reward).AnswerGoods();
});

const StandInReply review("QFReqWriteAppstoreReview",
                          [](StandInExchange& exchange) { exchange.player.reviewed = true; });

const StandInReply resetAccount("QFReqInitializeUser", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    // A record that was never reset has 0 here, so its first reset passes.
    Require(player.last_reset + exchange.tables.general->reset_account_refresh_term <= player.now,
            Code::FAILURE_RAMAIN_RESET_COOL_TIME);
    player.StartOver(exchange.accounts.Beginner(player.now));
    // Set after StartOver, which puts a beginner's record in place. Set before, the time would be
    // lost with the old record and the waiting time would not hold.
    player.last_reset = player.now;
});

// --- Guests and members

// What the player sees of an account when choosing between two.
JSONObject AccountSummary(const Player& player) {
    return JSONObject::Object({{"user_level", player.Level()},
                               {"gold", player.Amount(GOLD)},
                               {"crystal_free", player.Amount(CRYSTAL)},
                               {"crystal_cash", 0},
                               {"total_unit_count", player.heroes.size()}});
}

const StandInReply guestExists("QFReqVaneGuestExistCheck", [](StandInExchange& exchange) {
    exchange.Answer("guest_exist", exchange.accounts.Knows(exchange.Id("guest_uid")) ? 1 : 0);
});

const StandInReply memberExists("QFReqVanePRZCheck", [](StandInExchange& exchange) {
    const Player& guest = exchange.player;
    const PlayerRecord* member = exchange.accounts.Find(exchange.Id("candidate_uid"));
    if (member && member->user_id == guest.user_id) member = nullptr;  // The phone has not heard that they are one.
    // The guest's summary is sent in either case; the member's follows only if there is such an
    // account.
    exchange.Answer("exist", member ? 1 : 0).Answer("guest_user_data", AccountSummary(guest));
    if (!member) return;
    // Works on a copy of the member's record. What has grown since its last use shows in the
    // summary, while the stored record stays as it is.
    exchange.Answer("ambrel_user_data", AccountSummary(Player(*member, guest.tables, guest.now)))
        .Answer("is_rewarded", 1);
});

// A guest who takes the game along is given a present, but none for asking again.
const StandInReply promote("QFReqVanePRZRegist", [](StandInExchange& exchange) {
    const int64_t guest = exchange.Id("guest_uid"), member = exchange.Id("candidate_uid"),
                  kept = exchange.Id("use_uid");
    // The account to keep has to be one of the two named; a third id is refused.
    Require(kept == guest || kept == member);
    // The present goes to a guest whose own progress is kept. If the platform uid is already the
    // member's, the request is a repeated one and brings no second letter. The comparison stands
    // before Promote, which is given both ids.
    if (kept == guest && exchange.accounts.CurrentPlatformUid() != member) {
        exchange.player.Mail({.goods = {CRYSTAL, exchange.tables.general->reward_join_ambrel_account},
                              .kind = PostMessage::AmbrelPRZReward});
    }
    exchange.accounts.Promote(guest, member, kept);
});

// --- What the client stores comes back as it was stored

struct ClientData {
    // The key under which Player::Of files this in the record's features. Changing it would leave
    // what is already stored unread.
    static constexpr std::string_view kName = "client_data";

    // Empty until the client has stored settings, which readPush tells apart from stored ones.
    std::optional<JSONObject> push;
    std::map<std::string, std::string> texts;

    void Fields(auto&& f) { f("push", push), f("texts", texts); }
};

const StandInReply storePush("QFReqPushSetting", [](StandInExchange& exchange) {
    Require(exchange.reqdata->IsObject());
    // Replaces the former settings as a whole, and the reply repeats what is now stored.
    exchange.retdata = exchange.player.Of<ClientData>().push.emplace(*exchange.reqdata);
});

const StandInReply readPush("QFReqPushSettingInfo", [](StandInExchange& exchange) {
    // Without stored settings the reply's data is left untouched.
    if (const auto& push = exchange.player.Of<ClientData>().push) exchange.retdata = *push;
});

const StandInReply storeTexts("QFReqClientSaveUpdate", [](StandInExchange& exchange) {
    // Merges by key: a text sent again overwrites the old one, and keys that the request does not
    // name keep theirs.
    for (const auto [key, text] : exchange.reqdata["save_data_list"].Members())
        exchange.player.Of<ClientData>().texts[key] = text.Str();
});

const StandInReply readTexts("QFReqClientSaveState", [](StandInExchange& exchange) {
    // Sends all the stored texts, not just those of the last request.
    exchange.Answer("save_data_list", ToJSON(exchange.player.Of<ClientData>().texts));
});

}  // namespace
}  // namespace gh::StandIn
