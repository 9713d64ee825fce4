#include "features/runes/requests/QFReqArtifactState.h"

#include "app/Game.h"
#include "core/SaturatingAdd.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/runes/ArtifactInfo.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"

namespace gh {
namespace {

int32_t ShortenedInterval(int32_t seconds, int32_t effect) {
    return static_cast<int32_t>(seconds - int64_t{seconds} * effect / 10000);
}

void ApplyArtifactToPlayer(Artifact::ArtifactType type) {
    using enum Artifact::ArtifactType;
    UserStat& stat = UserStat::MyStat();
    const auto& general = *Game::RSC().general;
    const int32_t effect = Game::artifact().GetCurrentEffect(type);
    if (type == RepeatBattleUp) stat.AutoPlayPDefaultLimit = SaturatingAdd(general.limit_auto_start, effect);
    if (type == BattleReduce) stat.BPPlusTime = ShortenedInterval(general.add_time_battle_point, effect);
    if (type == EnergyReduce) stat.EnergyPlusTime = ShortenedInterval(general.add_time_action_point, effect);
}

}  // namespace

void QFReqArtifactState::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReqArtifactState(json, netResult);
}

void QFReqArtifactState::ReqArtifactState(JSONRef json, QFNetResult&) {
    if (json.IsNull()) return;
    const JSONRef list = json["artifact_state_list"];
    if (!list->IsArray()) return;
    for (const JSONRef artifact : CommonPacket::Elements(list)) ReadLevel(artifact);
    // The points may grow at another pace now.
    QFNetwork::RequestPacketByUnLock<QFReqGoodsState>();
}

void QFReqArtifactState::ReadLevel(JSONRef artifact) {
    const auto type = artifact["artifact_id"].Enum<Artifact::ArtifactType>();
    Game::artifact().SetCurrentArtifactLevel(type, artifact["artifact_level"].Int32());
    ApplyArtifactToPlayer(type);
}

}  // namespace gh
