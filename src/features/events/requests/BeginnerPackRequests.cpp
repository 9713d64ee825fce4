#include "features/events/requests/BeginnerPackRequests.h"

#include <utility>
#include <vector>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guides/screens/LevelUpRewardPopupState.h"
#include "features/guides/screens/StarterRewardGetPopupState.h"
#include "features/guides/screens/SupportBeginnerPanel.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/replies/CommonPacket.h"
#include "net/replies/Reading.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {
namespace {

// What the player has taken is noted on the static rows.
const AtLogout forgetTakenPacks(
    [] {
        if (!Game::ghRSC || !Game::RSC().beginner_pack) return;
        for (auto& row : Game::RSC().beginner_pack->dic) row.value.bGet = false;
    },
    SupportBeginnerPanel::pack_server_count);

}  // namespace

void QFReqSupportBeginnerPackState::ReqSupportBeginnerPackState(JSONRef json, QFNetResult&) {
    const JSONRef progress = json["beginner_pack_progress"];
    for (const JSONRef entry : CommonPacket::ElementsWith("beginner_pack_rsc_id", progress)) {
        if (BeginnerPack* pack = Game::RSC().beginner_pack->dic.Find(entry["beginner_pack_rsc_id"].Int32()))
            pack->bGet = CommonPacket::Flag(entry["beginner_pack_done"]);
    }
    SupportBeginnerPanel::pack_server_count = progress.Count();
}

void QFReqSupportBeginnerPackAction::ReceivePacket(JSONRef json, QFNetResult&) {
    BeginnerPack* pack = Game::RSC().beginner_pack->dic.Find(json["pack_rsc_id"].Int32());
    if (!pack) return;
    pack->bGet = true;
    if (pack->level == GuideQuestManager::kPackLevel)
        GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::REWARD_BEGINNER_PACK_LEVEL3, 1);
    CommonPacket::ReadGoodsState(json);
    std::vector<QFGoodsTypeInstance> goods;
    CommonPacket::ParserSub__goods_itemlist(goods, json["pack_reward_info"], /*isSummonMission=*/false);
    Game::Push<StarterRewardGetPopupState>({pack, std::move(goods)});
    LevelUpRewardPopupState::RefreshIfOpen();
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::MisionnCollection, 0);
}

}  // namespace gh
