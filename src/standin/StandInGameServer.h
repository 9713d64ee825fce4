#pragma once

#include <concepts>
#include <cstdint>
#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/io/HttpStandIn.h"
#include "engine/text/JSONObject.h"
#include "standin/PlainSpeech.h"
#include "standin/StandInState.h"

namespace gh {

class StandInAccounts;
struct GhRSC;
namespace StandIn {
class People;
class Player;
}  // namespace StandIn

// A game server for a machine that has none, with the real envelope and cipher. It answers a request by its
// StandInReply from the player's record, or with its sample from content/replies/. It holds one session, which the
// login opens, and refuses what does not belong to it. No other program can reach it: it stands within the client,
// beside the network.
class StandInGameServer {
public:
    // What can go wrong between the server's work and the client.
    enum class Mishap {
        Drop,      // The connection breaks without a word.
        CutShort,  // It breaks in the middle of the reply.
        Silence,   // No reply ever comes.
        Overload,  // A proxy answers with status 503.
        Empty,     // The body is empty.
        Rubbish,   // The body is no cipher text.
        Babble,    // The body deciphers, but not to JSON.
    };

    struct SeenRequest {
        std::string api;
        JSONObject envelope;
        int32_t retcode = 0;

        JSONRef Data() const [[clang::lifetimebound]] { return envelope["reqdata"]; }
    };

    // Takes the packet key from the key file.
    StandInGameServer();
    ~StandInGameServer();

    static std::string Address() { return "https://game.invalid/gateway.php"; }
    void PointClientHere();  // Makes this the gateway of all servers for the run.
    // Gives each of the public servers an address, and so players, of its own.
    void TellServersApart();
    HttpAnswer Serve(const HttpCall& call);  // One exchange.

    // --- The session

    // As the login does, for the player without a platform id. Answers the session id; the numbering starts after 0.
    std::string OpenSession();
    void ExpireSession();

    // --- Telling it what to do

    // The next request of that name gets this code, and no rule runs. Several wait in their order.
    void FailNext(std::string_view api, int32_t retcode);
    void GoOnRefusing(std::string_view api, int32_t retcode);  // Until WorkAsUsual.
    // The next request of that name gets exactly this data.
    void ReplyNext(std::string_view api, JSONObject retdata);
    // From now on in place of the request's file.
    void SetSample(std::string_view api, JSONObject retdata);
    // The next request, whatever its name, is worked on as usual, and then this happens. A client that asks again as
    // QFNetResult does gets the lost reply.
    void BreakNext(Mishap mishap);
    void SetDelay(float seconds);
    void WorkAsUsual();  // Forgets refusals, replies and mishaps that nobody has met yet, and the delay.
    void SetVersionBits(JSONObject apiver);
    // From now on it tells no more than it must (PlainSpeech.h). Not for a line on which replies get lost: the client
    // would not hear of its goods then.
    void SpeakPlainly(uint32_t seed);

    // Reads or changes the player who logged in last, as a rule does.
    void WithPlayer(const std::function<void(StandIn::Player&)>& change);
    void WithAccounts(const std::function<void(StandInAccounts&)>& change);
    int64_t Now();  // In the player's time.
    // Reads or changes another record that the rules work on.
    template <class T, std::invocable<T&> Change>
    auto WithState(Change change) {
        return change(state_.Of<T>());
    }

    // --- What it saw, oldest first. Only the newest few thousand are kept.

    std::vector<SeenRequest> Seen() const;
    std::vector<SeenRequest> TakeSeen();

private:
    struct Reply {
        int32_t retcode = 100;
        JSONObject retdata = JSONObject::Object();
        bool isLasting = false;
    };
    struct Done {
        std::string api;
        int32_t firstSeq = 0;
        JSONObject retdata;
    };

    std::string AnswerEnvelope(JSONObject envelope, std::string_view server);
    Reply Work(const std::string& api, JSONRef envelope, std::string_view server);
    int32_t CheckSession(std::string_view api, JSONRef envelope);
    std::optional<Reply> TakeScripted(std::string_view api);
    void Transact(bool isLoggedIn, const std::function<void(StandIn::Player&)>& change);
    JSONObject Compose(const std::string& api, JSONRef envelope, StandIn::Player& player);
    JSONObject SingleReply(const std::string& api, JSONRef envelope, StandIn::Player& player);
    std::optional<JSONObject> Sample(const std::string& api) const;
    std::string NewSession();
    HttpAnswer Spoil(HttpAnswer answer, Mishap mishap);

    const std::string key_;
    const std::filesystem::path sampleFolder_;
    const std::shared_ptr<const GhRSC> tables_;
    const std::unique_ptr<StandInAccounts> accounts_;
    const std::unique_ptr<StandIn::People> people_;

    std::string sid_;  // empty without a session
    int32_t lastSeq_ = 0;
    Done lastDone_;  // One request is under way at a time, so only the newest can have lost its reply.
    StandInState state_;

    JSONObject apiver_;
    float delay_ = 0;
    std::multimap<std::string, Reply, std::less<>> scripted_;
    std::map<std::string, JSONObject, std::less<>> samples_;
    std::deque<Mishap> mishaps_;
    std::deque<SeenRequest> seen_;
    std::optional<StandIn::PlainSpeech> plainSpeech_;
    std::optional<HttpStandIn> line_;
};

}  // namespace gh
