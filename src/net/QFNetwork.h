#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <string_view>
#include <utility>

#include "engine/scene/Component.h"
#include "engine/text/DateTime.h"
#include "net/QFNetResult.h"
#include "net/RequestKind.h"
#include "net/ServerType.h"

namespace gh {

enum class NETWORK_STATE : int32_t { NOTREACHABLE, CELLULAR_3G, WIFI };

// The client's only road to the game server. Requests wait in a queue and go out one at a time; a success goes to the
// request's class, any other code to the error policy, and then the caller's callback runs. It also keeps the session
// and the server's clock. One component of the common scene, which steps the queue and hosts the exchanges.
class QFNetwork : public Component {
public:
    static QFNetwork& Instance();

    // --- Asking. The arguments are those of the request's MakePacket. Unless "UnLock", the player's input waits.

    template <class T, class... Arguments>
        requires RequestOf<T, Arguments...>
    static QFNetResultPtr RequestPacket(Arguments&&... arguments) {
        return RequestPacketByServerId<T>(SERVER_TYPE::DEFAULT_SERVER, std::forward<Arguments>(arguments)...);
    }
    template <class T, class... Arguments>
        requires RequestOf<T, Arguments...>
    static QFNetResultPtr RequestPacketByUnLock(Arguments&&... arguments) {
        return RequestPacketByUnLockServerId<T>(SERVER_TYPE::DEFAULT_SERVER, std::forward<Arguments>(arguments)...);
    }
    template <class T, class... Arguments>
        requires RequestOf<T, Arguments...>
    static QFNetResultPtr RequestPacketByServerId(SERVER_TYPE server_id, Arguments&&... arguments) {
        return UploadStringInBackground(Envelope<T>(std::forward<Arguments>(arguments)...), true, server_id);
    }
    template <class T, class... Arguments>
        requires RequestOf<T, Arguments...>
    static QFNetResultPtr RequestPacketByUnLockServerId(SERVER_TYPE server_id, Arguments&&... arguments) {
        return UploadStringInBackground(Envelope<T>(std::forward<Arguments>(arguments)...), false, server_id);
    }
    // When its exchange fails, no dialog opens: the caller finds isTimeOutPacketProcess set.
    template <class T, class... Arguments>
        requires RequestOf<T, Arguments...>
    static QFNetResultPtr RequestPacketByTimeOut(Arguments&&... arguments) {
        return UploadStringInBackgroundTimeOut(Envelope<T>(std::forward<Arguments>(arguments)...));
    }

    // --- Asking by name (RequestName<T>(), or the "api" of a reply). An unknown name raises an ArgumentError.

    // Only for a request that needs no arguments.
    static QFNetResultPtr RequestPacket(std::string_view protocol);
    // With request data that was made before.
    static QFNetResultPtr RequestPacketByRetryPacket(std::string_view protocol, JSONObject retryData,
                                                     SERVER_TYPE server_id, bool isLocked = true);
    // Asks what became of `netPacket`, with its data; a success is read as the reply of `receivePacket`.
    static QFNetResultPtr RequestPacketByTimeOutCheck(std::string_view protocol, std::string_view receivePacket,
                                                      const QFNetResult& netPacket);

    // --- The queue

    static inline std::deque<QFNetResultPtr> PacketQueue;  // The request in flight stands first.
    static inline QFNetResultPtr ProcessingPacket;
    static inline QFNetResultPtr FailedPacket;  // Waits for the player's choice in the error dialog.

    static int LockCount();
    static bool IsExistPacketQueue(std::string_view packet_api);
    template <class T>
    static bool IsExistPacketQueue() {
        return IsExistPacketQueue(RequestName<T>());
    }
    static bool IsExistNetErrorAlertPopup();
    static NETWORK_STATE NetworkState();
    // For the logout: forgets the waiting, running and failed requests, without their callbacks, and frees the input.
    static void ClearQueue();
    // Ends a running battle or game start, and then the session: what a dialog about a lost session leads to.
    static void BreakOffAndLogout(bool autoLogin, bool platformLogout);

    // --- For a held request: queues it once more, or lets it end as refused.
    static void SendAgain(const QFNetResultPtr& held);
    static void EndHeld(QFNetResult& held);

    // The error policy: what the player sees when the server answers with another code than success.
    static void HandlerFromServerError(std::string_view api, int32_t errCode, JSONRef response, QFNetResult& netPacket);

    // --- The session

    static inline std::string server_sid;
    static inline std::string session_expired_sid;  // Requests that carry it are dropped unsent.
    static inline int32_t server_Sequence = 0;      // The last number handed out.
    static inline int32_t sent_Sequence = 0;        // How many requests of this session are finished.

    static void BeginSession(std::string sid, int32_t seq);  // For the login's reply.
    static bool IsSessionLost();                             // Every request is dropped until the next login.

    // --- The server's clock, in seconds since 1970. It runs in real time from the last successful reply.

    static void Set_Server_time(int32_t time);
    static int64_t UtcCurrentServerTime();
    static int64_t EstimatedCurrentServerTime();  // In the server's zone: the game's "now".
    static int64_t LocalServerTimeWithTimeZone();
    static DateTime UtcCurrentServerDateTime();
    static DateTime EstimatedCurrentServerDateTime();
    static DateTime LocalServerDateTimeWithTimeZone();

    // --- Web pages. They are the settings "review-page" and "shop-policy-page", and files below "summon-rate-pages".

    static std::string AppStoreReviewURL();
    static std::string ShopPolicyURL();
    static std::string SummonRateInKoreanURL() { return SummonRateURL("ko"); }
    static std::string SummonRateInEnglishURL() { return SummonRateURL("en"); }
    static std::string SummonRateInJapaneseURL() { return SummonRateURL("ja"); }
    static std::string SummonRateInChineseURL() { return SummonRateURL("zh-hans"); }
    static std::string SummonRateInTaiwanURL() { return SummonRateURL("zh-hant"); }
    static std::string SummonRateInGermanyURL() { return SummonRateURL("de"); }
    static std::string SummonRateInFranceURL() { return SummonRateURL("fr"); }
    static std::string SummonRateInRusianURL() { return SummonRateURL("ru"); }
    static std::string SummonRateInSpainURL() { return SummonRateURL("es"); }
    static std::string SummonRateInPortugalURL() { return SummonRateURL("pt"); }
    static std::string SummonRateInIndonesianURL() { return SummonRateURL("id"); }
    static std::string SummonRateInThaiURL() { return SummonRateURL("th"); }

    // --- What the start-up learns and keeps here

    int32_t update_code = 0;
    std::string latest_version_url;
    std::string CDN_contents_root_url;
    std::string CDN_rsc_url;
    RoutineHandle checkSecurityRoutine;

    // Asks the server for the player's country and ends when a server has been chosen.
    Routine CheckSecurityCoroutine();

    void Update() override;
    void OnDestroy() override;

private:
    friend class QFNetResult;

    // The data is made first, so that an error in it uses up no sequence number.
    template <class T, class... Arguments>
    static JSONObject::Owned Envelope(Arguments&&... arguments) {
        auto reqdata = MakeReqData();
        T::MakePacket(*reqdata, std::forward<Arguments>(arguments)...);
        return MakePacket(RequestName<T>(), std::move(reqdata));
    }
    static JSONObject::Owned MakeReqData();
    static JSONObject::Owned MakePacket(std::string_view api, JSONObject::Owned reqdata);

    static QFNetResultPtr UploadStringInBackground(JSONObject::Owned json, bool bLock, SERVER_TYPE server_id);
    static QFNetResultPtr UploadStringInBackgroundTimeOut(JSONObject::Owned json);
    static QFNetResultPtr UploadStringInBackgroundTimeOutCheck(std::string_view receivePacket, JSONObject::Owned json);

    static void StartNextRequest();
    static void FinishRequest(QFNetResult& request);
    static void DealWith__ReceivePacket(QFNetResult& netResult);
    static bool TellCaller(QFNetResult& request);
    static bool RemoveFirstPacketInQueue(const QFNetResult& request);
    static void ForgetRequests();
    static void UnlockUnlessHeld();
    static void AskWhetherToRetry();
    static void GiveUpFailedPacket();
    static std::string SummonRateURL(std::string_view language);
};

}  // namespace gh
