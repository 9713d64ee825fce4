#include "features/summons/SummonLimit.h"

#include <limits>

#include "app/Game.h"
#include "net/QFServerManager.h"
#include "ui/ScreenPart.h"

namespace gh {
namespace {

const VoradSummonLimit* FindLimit(SummonLimit::Action action, int32_t rscId) {
    if (!QFServerManager::IsChinaServer()) return nullptr;
    const VoradSummonLimit* limit = Game::RSC().vorad_summon_limit->GetLimitInfo(action, rscId);
    return limit && limit->limit_count > 0 ? limit : nullptr;
}

}  // namespace

bool SummonLimit::IsReached(Action action, int32_t rscId, int32_t wanted) {
    return Left(action, rscId) < wanted;
}

int32_t SummonLimit::Left(Action action, int32_t rscId) {
    const VoradSummonLimit* limit = FindLimit(action, rscId);
    return limit ? limit->limit_count - limit->count : std::numeric_limits<int32_t>::max();
}

void SummonLimit::Show(const ScreenPart& screen, std::string_view line, Action action, int32_t rscId) {
    const VoradSummonLimit* limit = FindLimit(action, rscId);
    screen.SetActive(line, limit != nullptr);
    if (limit) screen.SetTextById(line, "Common_LimitInfo_ForVorad", limit->count, limit->limit_count);
}

}  // namespace gh
