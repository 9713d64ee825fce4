#include "FaultyLine.h"

#include "engine/base/Time.h"
#include "engine/text/Format.h"
#include "net/OnlyAsks.h"
#include "net/RequestRules.h"
#include "net/ServerReturnCodes.h"
#include "standin/StandInServers.h"
#include "standin/player/Refusal.h"
#include "support/HostileReply.h"

namespace gh {
namespace {

using GameMishap = StandInGameServer::Mishap;
using ContentMishap = StandInContentServer::Mishap;

constexpr std::pair<GameMishap, std::string_view> kLostReplies[] = {
    {GameMishap::Drop, "dropped"},        {GameMishap::CutShort, "cut short"}, {GameMishap::Silence, "never sent"},
    {GameMishap::Overload, "status 503"}, {GameMishap::Empty, "empty"},        {GameMishap::Rubbish, "no cipher text"},
    {GameMishap::Babble, "no JSON"}};

constexpr int kRepliesPerLie = 30;

// What a server may say to any request.
constexpr int32_t kRefusals[] = {StandIn::kCannotSave,
                                 StandIn::kBadRequest,
                                 ServerReturnCodes::FAILURE_INNER_NETWORK_ERROR,
                                 ServerReturnCodes::FAILURE_NOT_EXIST_USER_GAME,
                                 ServerReturnCodes::SESSION_EXPIRE,
                                 ServerReturnCodes::SESSION_MISSMATCH};

// To one of a battle also these, some of which the client takes without a word.
constexpr int32_t kBattleRefusals[] = {StandIn::kBadRequest,
                                       ServerReturnCodes::FAILURE_BATTLE_SESSION_EXPIRE,
                                       ServerReturnCodes::FAILURE_BATTLE_IS_NOT_STARTED,
                                       ServerReturnCodes::FAILURE_ACHIEVE_MUST_UPDATE_DAY,
                                       ServerReturnCodes::FAILURE_NOT_ENOUGH_CRYSTAL,
                                       ServerReturnCodes::FAILURE_CHINA_HAVE_TO_UPDATE};

// Some say what must be asked first, and some of those come again after it.
constexpr int32_t kLastingRefusals[] = {StandIn::kBadRequest,
                                        ServerReturnCodes::FAILURE_INNER_NETWORK_ERROR,
                                        ServerReturnCodes::FAILURE_ACHIEVE_MUST_UPDATE_DAY,
                                        ServerReturnCodes::FAILURE_GUILD_NOT_GUILD_MEMBER,
                                        ServerReturnCodes::FAILURE_GUILD_MISSION_MUST_UPDATE_MISSION_GUILD,
                                        ServerReturnCodes::FAILURE_GUILD_BATTLE_MUST_UPDATE_BATTLE_GUILD_DAY};

// A review that is rated twice, and a hero bought for guild points while the hall is full.
constexpr int32_t kLeftToServer[] = {ServerReturnCodes::FAILURE_BOARD_REVIEW_ALREADY_RECOMMEND,
                                     ServerReturnCodes::FAILURE_UNIT_SLOT_ALREADY_FULL};

}  // namespace

FaultyLine::FaultyLine(StandInServers& servers, Dice& dice, Teller tell)
    : servers_(servers),
      dice_(dice),
      tell_(std::move(tell)),
      game_(servers.game.Address(), std::bind_front(&FaultyLine::AskGameServer, this)),
      content_(servers.content.Address() + "/", std::bind_front(&FaultyLine::AskContentServer, this)) {}

HttpAnswer FaultyLine::AskGameServer(const HttpCall& call) {
    const std::string api = HostileReply::RequestOf(call);
    if (lasting_ && (!isFaulty || Time::ExactRealtime() > lasting_->ends)) {
        servers_.game.WorkAsUsual();
        lasting_.reset();
    }
    if (lasting_ && api == lasting_->api) ++lasting_->times;
    HttpAnswer answer = GoesWrong() ? Spoil(call, api) : Delayed(servers_.game.Serve(call));
    if (lies && answer.fault == HttpAnswer::Fault::None && dice_.OneIn(kRepliesPerLie)) answer = Lie(std::move(answer));
    for (const auto& request : servers_.game.TakeSeen()) {
        tell_(Format("{0} gets {1}", request.api, request.retcode));
        if (request.retcode != ServerReturnCodes::SUCCESS)
            hasRefusedAsWanted_ = std::ranges::count(kLeftToServer, request.retcode) > 0;
        const bool isOfPlayer = RequestRules::NeedsSession(request.api) && !OnlyAsks(request.api);
        if (isOfPlayer && request.retcode == ServerReturnCodes::SUCCESS) ++deeds_;
    }
    return answer;
}

HttpAnswer FaultyLine::AskContentServer(const HttpCall& call) {
    if (GoesWrong()) {
        const std::string file = std::filesystem::path(call.Path()).filename();
        tell_("the download of " + file + " goes wrong");
        using enum ContentMishap;
        servers_.content.BreakNext(file, dice_.Pick({Truncate, Corrupt, Stall, Fail}));
    }
    return servers_.content.Serve(call);
}

HttpAnswer FaultyLine::Spoil(const HttpCall& call, const std::string& api) {
    enum class Trouble { NeverArrives, Late, Refused, RefusedForLong, ReplyLost };
    using enum Trouble;
    switch (dice_.Pick({NeverArrives, Late, Refused, RefusedForLong, ReplyLost})) {
        case NeverArrives: tell_(api + " never arrives"); return Delayed({.fault = HttpAnswer::Fault::Drop});
        case Late: {
            HttpAnswer answer = servers_.game.Serve(call);
            answer.delay = static_cast<float>(dice_.Between(2, 40));
            tell_(Format("the reply takes {0} s", answer.delay));
            return answer;
        }
        case Refused: {
            const bool isOfBattle = RequestRules::IsOfBattle(api);
            servers_.game.FailNext(api, isOfBattle ? dice_.Pick(kBattleRefusals) : dice_.Pick(kRefusals));
            break;
        }
        case RefusedForLong: RefuseForLong(api); break;
        case ReplyLost: {
            const auto [mishap, words] = dice_.Pick(kLostReplies);
            tell_(Format("the reply is {0}", words));
            hasWithheld_ |= mishap == GameMishap::Babble;
            servers_.game.BreakNext(mishap);
        }
    }
    return Delayed(servers_.game.Serve(call));
}

void FaultyLine::RefuseForLong(const std::string& api) {
    if (lasting_ || !RequestRules::NeedsSession(api)) return;
    const int minutes = dice_.Between(1, 10);
    lasting_ = {.api = api, .code = dice_.Pick(kLastingRefusals), .ends = Time::ExactRealtime() + minutes * 60};
    tell_(Format("{0} is refused with {1} for {2} minutes", api, lasting_->code, minutes));
    servers_.game.GoOnRefusing(api, lasting_->code);
    hasRefusedForLong_ = true;
}

std::string FaultyLine::AskedInVain() const {
    constexpr int kTooOften = 100;
    return lasting_ && lasting_->times > kTooOften ? lasting_->api : "";
}

HttpAnswer FaultyLine::Lie(HttpAnswer answer) {
    hasLied_ = true;
    tell_("the reply makes no sense");
    return HostileReply::Changed(std::move(answer), [this](JSONObject data) {
        return dice_.OneIn(2) ? HostileReply::WithFault(std::move(data), dice_)
                              : HostileReply::WithOddValues(std::move(data), dice_);
    });
}

HttpAnswer FaultyLine::Delayed(HttpAnswer answer) {
    answer.delay = dice_.Pick({0.f, 0.03f, 0.1f, 0.4f});
    return answer;
}

bool FaultyLine::GoesWrong() {
    return isFaulty && dice_.OneIn(10);
}

}  // namespace gh
