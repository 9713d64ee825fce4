#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "net/QFNetResult.h"

namespace gh {

// What the server has refused, or answered without a word.
//
// A question about what is the player's own stays open: it is asked again quietly, one at a time, after longer and
// longer pauses, until it is answered, alone or in a combined reply, or the session ends. What was known before serves
// until then. Whoever sends such a question writes nothing for that, and what is to happen once the answer is there,
// however late, is QFNetResult::onAnswer.
//
// The rules for an error may lead to the request that was refused, and screens and timers repeat theirs. If that is
// refused once more within the pause, nothing is done about it, and until the pause ends the game itself asks in vain.
// What the player taps for is asked and answered each time. Of anything else the player hears once, unless it closes a
// screen.
class Refusals {
public:
    static Refusals& Instance();

    int32_t NextDeed() { return ++deeds_; }

    bool Note(QFNetResult& request);  // False when what can be done about it has just been done in vain.
    bool IsTold(std::string_view api) const;
    void NoteTold(std::string_view api);
    void End(std::string_view api);  // It is answered.
    void EndPauses();                // For a screen that opens, and needs what it asks for.

    bool Rests(std::string_view api) const;                             // The server is not to be asked for it now.
    std::optional<int32_t> AnswerTo(const QFNetResult& request) const;  // Its code, if it is not to be sent.
    QFNetResultPtr AskNext();                                           // None when nothing is open that can be asked.

private:
    struct Refusal {
        int32_t code = 0, deed = 0;  // These four are those of the request.
        JSONObject reqdata;
        SERVER_TYPE server{};
        double pause = 0, pauseEnds = 0;  // In real seconds.
        bool isVain = false;              // What could be done about it has not helped.
        bool isOpen = false, isTold = false;
        std::vector<std::function<void()>> onAnswer;
    };

    int32_t deeds_ = 0;
    std::map<std::string, Refusal, std::less<>> refusals_;  // By request.
};

}  // namespace gh
