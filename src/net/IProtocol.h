#pragma once

#include <concepts>
#include <utility>

#include "engine/text/JSONObject.h"

namespace gh {

class QFNetResult;

// Base of the request classes. A request is one class without state, named as the server knows it:
//
//     struct QFReqRunePowerup : IProtocol {
//         static void MakePacket(JSONObject& json, int64_t runeId) { json.AddField("rune_id", runeId); }
//         void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
//     };
//
// with a sample of its reply data in content/replies/QFReqRunePowerup.json. Code that asks for it,
// QFNetwork::RequestPacket<QFReqRunePowerup>(runeId), also enters it in the registry (RequestKind.h).
class IProtocol {
public:
    virtual ~IProtocol() = default;

    // Fills the request data. A request that sends some declares its own, with the parameters that it needs.
    static void MakePacket(JSONObject& /*json*/) {}

    // Reads the reply data of a success. An error in here fails the request.
    virtual void ReceivePacket(JSONRef /*json*/, QFNetResult& /*netResult*/) {}
};

// A request class that can be asked for with these arguments.
template <class T, class... Arguments>
concept RequestOf = std::derived_from<T, IProtocol> && requires(JSONObject& json, Arguments&&... arguments) {
    T::MakePacket(json, std::forward<Arguments>(arguments)...);
};

}  // namespace gh
