// What the end of a battle in the sky castle brings.

#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/requests/BattleFinishRequests.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/DungeonRows.h"
#include "features/dungeons/SkyCastleDB.h"
#include "net/RequestKind.h"

namespace gh {

namespace {
const RegisteredRequest<QFReqBattleFinishFortress> fortressFinish;
}

// The cleared floors come with the next state.
void QFReqBattleFinishFortress::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    using namespace BattleReplies;
    const Reply reply{json, netResult};
    Battle& battle = Battlefield::Running();
    // Set before the check for giving up, so the castle's state is marked for an update after an
    // abandoned battle as well.
    SkyCastleDB::Instance().SetNeedUpdate(SkyCastleDB::SubDB::State);
    battle.result.winner = json["winner"].Int32();
    if (IsGivenUp(reply)) return battle.BattleEnd();
    const Stage& stage = Battle::CurrentStage();
    // ClearStage still tells how things stood before this battle, because nothing here updates it.
    // The flag is therefore raised by a first win on a stage that DungeonClearStage() accepts, and
    // not by repeating it.
    if (battle.result.IsWon() && !stage.ClearStage && stage.DungeonClearStage())
        SkyCastleDB::Instance().data.IsNewArriveLevel = true;
    Reward(reply);
    battle.SetState(BATTLE_STATE::JUDGE);
    Goods(reply);
}

}  // namespace gh
