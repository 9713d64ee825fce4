#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "battle/loop/BattleStates.h"
#include "battle/setup/requests/BattleRequest.h"
#include "features/equipment/requests/QFReqEquipmentPowerup.h"
#include "features/runes/requests/QFReqRunePowerup.h"
#include "features/worldboss/requests/BossBattleRequests.h"
#include "net/IProtocol.h"

// Requests with which developers change what a player has. Where a reply says nothing, the client shows the change once
// the screen that it concerns is asked for anew.
namespace gh {

class QFGoodsTypeInstance;
class QFPetInstance;
class QFUnitInstance;

// --- The player

// Sets the amount of goods; type 0 sets the player's level.
struct QFReqCheatSetUser : IProtocol {
    static void MakePacket(JSONObject& json, int32_t type, int32_t value, int32_t rscId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Goods by mail.
struct QFReqCheatSendMessage : IProtocol {
    static void MakePacket(JSONObject& json, int32_t goodsType, int32_t rscId, int32_t count);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Pairs of an achievement and its count.
struct QFReqCheatSetAchievementCount : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<std::pair<int32_t, int32_t>>& counts);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Of the arena, or of a world boss.
struct QFReqCheatSetScore : IProtocol {
    enum Kind : int32_t { ARENA = 7, WORLD_BOSS = 11 };

    static void MakePacket(JSONObject& json, int32_t kind, int32_t score, int32_t bossIndex);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqCheatSetGuildLevel : IProtocol {
    static void MakePacket(JSONObject& json, int32_t guildId, int32_t level);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// An attack on the player's arena defence.
struct QFReqCheatAddPVPLog : IProtocol {
    static void MakePacket(JSONObject& json, int32_t opponent) { json.AddField("pvp_user_id", opponent); }
};

// --- Events

struct QFReqCheatEventBeLegendPoint : IProtocol {
    static void MakePacket(JSONObject& json, int32_t point) { json.AddField("point", point); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// These put heroes and pets into a book.
struct QFReqCheatEventCollectHeroPeriod : IProtocol {
    static void MakePacket(JSONObject& json, int64_t event, const std::vector<QFGoodsTypeInstance>& goods);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqCheatEventCollectHeroRegular : IProtocol {
    static void MakePacket(JSONObject& json, int32_t collection, const std::vector<QFGoodsTypeInstance>& goods);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- Stages

struct CheatStageClear : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId) { json.AddField("stage_id", stageId); }
};
struct QFReqCheatStageClearNormalStage : CheatStageClear {};
struct QFReqCheatStageClearEquipment : CheatStageClear {};
struct QFReqCheatStageClearJewel : CheatStageClear {};
struct QFReqCheatStageClearTower : CheatStageClear {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqCheatStageClearNormalDungeon : IProtocol {
    static void MakePacket(JSONObject& json, int32_t dungeonId) { json.AddField("dungeon_id", dungeonId); }
};

// The day's tries in the dungeons begin anew.
struct QFReqCheatBattleCount : IProtocol {};

// The heroes come back after so many seconds.
struct QFReqCheatExploreClose : IProtocol {
    static void MakePacket(JSONObject& json, int32_t area, int32_t seconds);
};

// A world boss on any day, and without a try.
struct QFReqCheatBattleStartBoss : BattleStartRequest {
    static void MakePacket(JSONObject& json, int32_t stageId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqCheatBattleFinishBoss : QFReqBattleFinishBoss {
    static void MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- Heroes and gear. Power-ups cost nothing and succeed.

struct QFReqCheatUnitCreate : IProtocol {
    static void MakePacket(JSONObject& json, const QFUnitInstance* hero);
};
struct QFReqCheatUnitRuneSpaceOpen : IProtocol {
    static void MakePacket(JSONObject& json, int64_t heroId) { json.AddField("unit_id", heroId); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqCheatEquipmentPowerup : QFReqEquipmentPowerup {
    static void MakePacket(JSONObject& json, int64_t equipmentId, int32_t stoneChecked);
};
struct QFReqCheatJewelPowerup : IProtocol {
    static void MakePacket(JSONObject& json, int64_t baseId, const std::vector<int64_t>& materialIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqCheatRunePowerup : QFReqRunePowerup {
    static void MakePacket(JSONObject& json, int64_t runeId, const std::vector<int64_t>& materialIds);
};

// --- Pets

struct QFReqCheatPetCreate : IProtocol {
    static void MakePacket(JSONObject& json, const QFPetInstance& pet);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqCheatPetUpdate : IProtocol {
    static void MakePacket(JSONObject& json, const QFPetInstance& pet);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqCheatPetDelete : IProtocol {
    static void MakePacket(JSONObject& json, const QFPetInstance& pet);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
