#include <algorithm>
#include <numeric>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/setup/BattleInfo.h"
#include "core/UtilScene.h"
#include "core/UtilUI.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TowerRows.h"
#include "engine/text/Format.h"
#include "features/parties/PartyDB.h"
#include "features/tower/TowerInfoDB.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {

namespace {

namespace tower {

using enum QFGoodsTypeInstance::ITEM_UISIZE_TYPE;

constexpr int32_t kAllConditionsMet = 4;

// How many of the floor's conditions the player has met: the clear itself, and then one for each weaker party.
int32_t ClearState() {
    const auto mode = TowerInfoDB::GetTowerModeByStageLevel(Battle::CurrentStage().lv);
    return std::max(
        UserStat::MyStat().tower_info->GetTowerClearStateByTowerMode(mode, BattleInfo::Instance().CurrentTowerFloor),
        0);
}

const TowerReward* RewardOfThisFloor() {
    const auto* floors = Game::RSC().tower_reward_info->dic.Find(Battle::CurrentStage().dungeon_id);
    if (!floors) return nullptr;
    const auto floor = std::ranges::find(*floors, Battle::CurrentStage().stage_id, &TowerReward::stage_id);
    return floor == floors->end() ? nullptr : &*floor;
}

// A party without natural six-star heroes can earn two tiers of fragments, one without five-star heroes all three.
int32_t FragmentTiersLeft(int32_t clearState) {
    const int32_t grade = PartyDB::Instance().partySet.CurParty().GetCurrentPartyQuality_Hero();
    return grade == 0 ? 0 : std::clamp(7 - grade - std::max(clearState - 1, 0), 0, 3);
}

struct Prize {
    int32_t type, id, count;
    QFGoodsTypeInstance::ITEM_UISIZE_TYPE size;
};

// The group has one place for a lone prize, and the places "1" and "2" for two.
void Show(GameObject& group, const std::string& place, const Prize* prize, Vector3 at) {
    if (GameObject* earlier = group.FindOptional("rewardIcon" + place)) earlier->DestroyImmediate();
    Hud::SetActive(&group, "Frame" + place, prize);
    Hud::SetActive(&group, "Text_RewardNumber" + place, prize);
    if (!prize) return;
    Util::SetUITextByText(&group, "Text_RewardNumber" + place, Format("x{0}", prize->count));

    const auto type = static_cast<QFGoodsType::Type>(prize->type);
    const bool isPortrait = type == QFGoodsType::Type::UNIT_FRAGMENT || type == QFGoodsType::Type::UNIT_APPOINT_FIXED;
    const auto size = isPortrait && place.empty() ? ITEM_UISIZE_TYPE_THUMBNAIL : prize->size;
    if (GameObject* icon = QFGoodsTypeInstance::CreateGoodsIconSprite(type, size, prize->id)) {
        icon->name = "rewardIcon" + place;
        Util::SetLayer_ChildrenObjects(*icon, Game::battleUILayer);
        Hud::Attach(icon, &group, at);
    }
}

}  // namespace tower

}  // namespace

bool BattleHUD::IsTowerFloorSpent() {
    return tower::ClearState() == tower::kAllConditionsMet;
}

void BattleHUD::SetTowerOfTreasureUpperHUD() {
    const TowerReward* reward = tower::RewardOfThisFloor();
    GameObject* group = Find(BattleHUDKind::Tower, "*/TowerBattleUIGroup_R");
    if (!reward || !group) return;

    const int32_t state = tower::ClearState();
    const int32_t tiers = reward->reward_type_1 != 0 ? tower::FragmentTiersLeft(state) : 0;
    const int32_t byTier[] = {reward->reward_qty_1, reward->reward_qty_2, reward->reward_qty_3};
    const tower::Prize base{reward->reward_type, reward->reward_id, reward->reward_qty, tower::ITEM_UISIZE_TYPE_SMALL};
    const tower::Prize fragments{reward->reward_type_1, reward->reward_id_1, std::accumulate(byTier, byTier + tiers, 0),
                                 tower::ITEM_UISIZE_TYPE_XSMALL};

    const bool both = state == 0 && tiers > 0;
    const tower::Prize* lone = both ? nullptr : state == 0 ? &base : tiers > 0 ? &fragments : nullptr;
    tower::Show(*group, "", lone, {-392, -46, -1});
    tower::Show(*group, "1", both ? &fragments : nullptr, {-339, -44, -1});
    tower::Show(*group, "2", both ? &base : nullptr, {-513, -44, -1});
}

}  // namespace gh
