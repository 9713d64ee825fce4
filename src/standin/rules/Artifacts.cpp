// Raising artifacts.

#include "data/schema/ArtifactRows.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

const StandInReply raiseArtifact("QFReqArtifactLevelup", [](StandInExchange& exchange) {
    const auto type = static_cast<int32_t>(exchange.Id("artifact_id"));
    const Artifact* artifact = exchange.tables.artifact->tDic.Find(Artifact::ArtifactType{type});
    Require(artifact, Code::FAILURE_ARTIFACT_WRONG_ARTIFACT_ID);
    int32_t& level = exchange.player.artifacts[type];
    Require(level < artifact->GetLevelMax(), Code::FAILURE_ARTIFACT_ALREADY_MAX_LEVEL);
    ++level;
    exchange.player.Spend({HONORS_POINT, artifact->tData.At(level).cost});
    exchange.Answer("artifact_level_up_info", JSONObject::Object({{"artifact_id", type}, {"artifact_level", level}}))
        .AnswerGoods();
});

}  // namespace
}  // namespace gh::StandIn
