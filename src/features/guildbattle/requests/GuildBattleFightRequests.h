#pragma once

#include <cstdint>
#include <string_view>

#include "battle/loop/BattleStates.h"
#include "battle/setup/requests/BattleRequest.h"
#include "net/IProtocol.h"

// An attack on the base in BattleInfo, and a practice battle.
namespace gh {

struct QFReqBattleStartGuild : BattleStartRequest {
    // With the player's three attack parties. The heroes whom a mate lends stand in none of them, but in the list that
    // Party::ExcludeGuildDispatchUnitAddJson makes.
    static void MakePacket(JSONObject& json, int32_t stageId, int64_t lenderId, const JSONObject& lentHeroes);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The fight goes on against the next of the defender's parties.
struct QFReqBattleGuildWaveOpen : IProtocol {
    static void MakePacket(JSONObject& json, int32_t wave);  // From 1.
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqBattleFinishGuild : BattleFinishRequest {
    static void MakePacket(JSONObject& json, BATTLE_RESULT_STATE result, int32_t waveIndex);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
    static std::string_view GetKeyByWaveIndex(int32_t winner);  // How far a fight without a flag has come.
};

// --- Practice

// The mate's defence, for the party screen, which then opens.
struct QFReqBattleVirtualGuildState : IProtocol {
    static void MakePacket(JSONObject& json, int64_t mateId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqBattleStartVirtualGuild : BattleStartRequest {
    static void MakePacket(JSONObject& json, int64_t mateId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
