#pragma once

#include <cstdint>
#include <string_view>

#include "net/IProtocol.h"

// The posts on the guild's board. Each reply tells all of them, as they are then.
namespace gh {

struct QFReqBoardGuildList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqBoardGuildWrite : IProtocol {
    static void MakePacket(JSONObject& json, std::string_view text);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqBoardGuildEdit : IProtocol {
    static void MakePacket(JSONObject& json, int64_t textId, std::string_view text);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqBoardGuildDelete : IProtocol {
    static void MakePacket(JSONObject& json, int64_t textId) { json.AddField("text_id", textId); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
