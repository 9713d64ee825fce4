#include "../SampleOpening.h"
#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/guides/GuideQuestInstance.h"
#include "features/guides/screens/BeginnerQuestRewardPopupState.h"
#include "features/guides/screens/GuideQuestRewardPopupState.h"
#include "features/guides/screens/StarterRewardGetPopupState.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

const SampleOpening guideReward(GuideQuestRewardPopupState::kId, [] {
    GuideQuestInstance quest;
    quest.rsc_id = 1;
    GuideQuestRewardPopupState::OpenPopup(quest);
});
const SampleOpening beginnerReward(BeginnerQuestRewardPopupState::kId,
                                   [] { BeginnerQuestRewardPopupState::OnOpen({{GOLD, 10000}, {UNIT_TICKET, 1, 2}}); });
const SampleOpening levelReward(StarterRewardGetPopupState::kId, [] {
    const BeginnerPack& pack = Game::RSC().beginner_pack->dic.At(3);
    Game::Push<StarterRewardGetPopupState>({&pack, {{UNIT_TICKET, 1, 2}}});
});

}  // namespace
}  // namespace gh
