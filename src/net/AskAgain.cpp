#include "net/AskAgain.h"

#include <map>
#include <string>

#include "app/AtLogout.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Routine.h"

namespace gh {
namespace {

// When a request was last answered, in the server's zone.
struct AnswerTimes {
    std::map<std::string, int64_t, std::less<>> byRequest;
};

const AtLogout registered([] { PerRun<AnswerTimes>() = {}; });

bool IsUnderWay(std::string_view api) {
    const QFNetResultPtr& failed = QFNetwork::FailedPacket;
    return QFNetwork::IsExistPacketQueue(api) || (failed && failed->RequestJSONData()["api"].Str() == api);
}

Routine NoteAnswer(QFNetResultPtr request) {
    std::string api = request->RequestJSONData()["api"].Str();
    co_await request->Finished();
    PerRun<AnswerTimes>().byRequest[std::move(api)] = QFNetwork::EstimatedCurrentServerTime();
}

}  // namespace

void AskAgain::Arm(std::string_view id, int64_t time, Question question, Options options) {
    const int64_t now = RefreshInstanceManager::Now(options.zone);
    const auto type = options.type;
    const auto zone = options.zone;
    const auto onDue = [question, options = std::move(options)](const RefreshInstanceManager::Timer&) {
        if (options.onPassed) options.onPassed();
        if (!IsUnderWay(question.api)) question.send()->onAnswer = options.onAnswer;
    };
    RefreshInstanceManager::UpdateInstance(id, time > now ? time : now + kPause, onDue, type, zone);
}

// A time that was over when the last answer came has led to that answer, and another request would lead to the same.
bool AskAgain::MayAsk(std::string_view api, int64_t time) {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    if (time > now || IsUnderWay(api)) return false;
    const auto& answers = PerRun<AnswerTimes>().byRequest;
    const auto answer = answers.find(api);
    return answer == answers.end() || time > answer->second || now >= answer->second + kPause;
}

QFNetResultPtr AskAgain::Watched(QFNetResultPtr request) {
    request->deed = 0;
    QFNetwork::Instance().StartRoutine(NoteAnswer(request));
    return request;
}

}  // namespace gh
