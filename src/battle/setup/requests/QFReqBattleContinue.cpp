/*
 * Sends the stage to continue and handles the answer: the goods are read first, then the server's
 * count of continues is compared with the local one, and the battle goes into REBIRTH.
 * BattleContinueState sends the request and afterwards looks at the battle's state to see whether
 * it worked.
 */
#include "battle/setup/requests/QFReqBattleContinue.h"

#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "net/replies/GoodsState.h"

namespace gh {

void QFReqBattleContinue::MakePacket(JSONObject& json, int32_t stageId) {
    json.AddField("stage_id", stageId);
}

void QFReqBattleContinue::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);

    if (const JSONRef count = json["continue_count"]; !count.IsNull()) {
        BattleInfo& info = BattleInfo::Instance();
        // With a local count of 2, a reply of 3 lets the squad rise; 2 or 4 is stored but leaves
        // the battle as it is. The 64-bit sum cannot overflow at the largest count.
        info.continue_packet = count.Int32() != int64_t{info.continue_count} + 1;
        info.continue_count = count.Int32();
        if (info.continue_packet) return;
    }
    if (Battle* battle = Battle::Instance()) battle->SetState(BATTLE_STATE::REBIRTH);
}

}  // namespace gh
