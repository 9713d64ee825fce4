#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Ref.h"
#include "engine/scene/Routine.h"
#include "engine/text/JSONObject.h"
#include "net/ServerType.h"

namespace gh {

class HttpRequest;
class QFNetResult;

using QFNetResultPtr = std::shared_ptr<QFNetResult>;
using SuccessCallbackMethod = std::function<void(QFNetResult& result)>;

// One request on its way: its envelope, its exchange with the server, its reply and how it ended.
//
//     const auto request = QFNetwork::RequestPacket<QFReqRunePowerup>(runeId);
//     co_await request->Finished();
//     if (!request->isSucces) co_return;
class QFNetResult : public std::enable_shared_from_this<QFNetResult> {
public:
    static constexpr float indicator_trigger_limit = 5;  // real seconds in flight
    static constexpr float timeout = 30;

    bool IsDone = false;                   // A readable reply has arrived.
    bool isSucces = true;                  // Tells the outcome once the reply has been dispatched.
    bool IsPacketProcessFinished = false;  // The reply has been dispatched and the callback has run.
    int32_t retCode = 100;
    SuccessCallbackMethod delSuccessCallback;              // Runs after a failure too.
    std::function<void()> onAnswer;                        // Runs when it is answered, however late: see Refusals.
    std::map<std::string, std::any, std::less<>> outputs;  // What the reply's reader leaves for the caller.

    bool IsLock = true;                   // Holds the player's input, and shows the delay indicator when it is slow.
    bool isTimeOutRequest = false;        // A failed exchange opens no dialog but sets isTimeOutPacketProcess.
    bool isTimeOutPacketProcess = false;  // It ended without an answer, and without its callback.
    std::string strTimeOutReceive;        // When set, the request class that reads the reply.
    bool isRetried = false;               // The server may have carried out an earlier try, whose reply was lost.
    bool isHeld = false;                  // Refused, but not over: the error policy may still send it again.
    bool isSecondTry = false;             // Sent again at once, by the error policy or the start.
    bool isAskedAgain = false;            // By the game, so the player is not to hear of its refusal.
    SERVER_TYPE server_id;
    int32_t deed = 0;  // The number of what the player has done to ask for it; 0 for what the game asks by itself.

    explicit QFNetResult(JSONObject::Owned managedJson);
    ~QFNetResult();

    // --- For the caller

    // Sets delSuccessCallback to one that is skipped when its owner has been destroyed meanwhile.
    void SetCallback(const Referable& owner, SuccessCallbackMethod callback);
    // What a routine waits for: the request's end, by a reply or as a time-out request without one.
    auto Finished() const {
        return Until(
            [self = shared_from_this()] { return self->IsPacketProcessFinished || self->isTimeOutPacketProcess; });
    }
    // The output of that name and type, or null.
    template <class T>
    const T* Output(std::string_view name) const {
        const auto found = outputs.find(name);
        return found == outputs.end() ? nullptr : std::any_cast<T>(&found->second);
    }

    // The whole envelope and the whole reply. Readers and callbacks see them; after that they are none.
    JSONRef RequestJSONData() const { return JSONRef(m_jsondata.get()); }
    JSONRef ReceivedJSONData() const { return JSONRef(m_resultjsondata.get()); }
    JSONObject GetJsonDataObj() const;  // A copy of the envelope's "reqdata"; an empty object when there is none.

private:
    friend class QFNetwork;

    const std::string& Api() const { return RequestJSONData()["api"].Str(); }
    int32_t Seq() const { return RequestJSONData()["seq"].Int32(); }

    void SendPacket();
    void RefuseUnsent(int32_t code);
    void StartDownload();
    void StopDownload();
    static Routine Download(QFNetResultPtr self);
    bool ReadReply();
    void UpdateTimer();

    void DOWNLOAD_SUCCESS_PROCESS();
    void EndWithoutReply(std::string_view reason);
    void DOWNLOAD_ERROR_PROCESS();
    void FAILED_PACKET_PROCESS();
    void TIMEOUT_CHECK_PACKET_PROCESS();
    void RELEASE_WWW();

    void PrepareSecondTry();
    void Retry();
    void Renumber();
    void EnqueueByFirstOrder();
    void Release();

    RoutineHandle downloadCoroutineRef;
    double sentAt_ = 0;  // Real seconds.
    std::unique_ptr<HttpRequest> www;
    JSONObject::Owned m_jsondata;
    JSONObject::Owned m_resultjsondata;
};

}  // namespace gh
