#pragma once

#include <concepts>
#include <span>
#include <string_view>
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

    // What the game can't go on without, such as the hero who was bought. A reply that lacks any of it counts as
    // unreadable, and nothing of it is read; all else may be missing, or null, and then reads as nothing.
    //     static constexpr std::string_view kNeeds[] = {"new_hero", "new_hero.unit_id", "lost_heroes.unit_id"};
    // The last name of each stands in the record that the names before it lead to, if there is one. In a list one such
    // record is enough: the others are passed over.
    static constexpr std::span<const std::string_view> kNeeds{};

    // Reads the reply data of a success. An error in here fails the request.
    virtual void ReceivePacket(JSONRef /*json*/, QFNetResult& /*netResult*/) {}
};

// A request class that can be asked for with these arguments.
template <class T, class... Arguments>
concept RequestOf = std::derived_from<T, IProtocol> && requires(JSONObject& json, Arguments&&... arguments) {
    T::MakePacket(json, std::forward<Arguments>(arguments)...);
};

}  // namespace gh
