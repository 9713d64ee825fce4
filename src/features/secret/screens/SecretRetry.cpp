#include "features/secret/screens/SecretRetry.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/secret/SecretDungeonInfo.h"
#include "features/secret/requests/QFReqSecretStageRun.h"
#include "features/secret/screens/SecretDungeonNoticePopupState.h"
#include "features/secret/screens/SecretDungeonRetryConfirmPopupState.h"
#include "features/shop/GameUIShop.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

std::string_view WhyNotAgain(const SecretDungeonInfo& dungeon) {
    if (dungeon.myInfo->AttackCount() >= Game::RSC().general->secret_dungeon_limit_max)
        return "PartySelectUIPopupState_BossCannotPlay";
    if (dungeon.IsCleared()) return "SecretDungeonNoticePopupState_CannotEnterByCleared";
    if (dungeon.IsExpired()) return "SecretDungeonNoticePopupState_CannotEnterByExpired";
    return {};
}

bool CanPayForAttack(const SecretDungeonTurn& turn) {
    using enum QFGoodsType::Type;
    const UserStat& player = UserStat::MyStat();
    const auto type = QFGoodsType::Type{turn.goods_type};
    if (type == CRYSTAL && player.Crystal() < turn.goods_amount) {
        GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
        return false;
    }
    if (type == DIAMOND && player.Diamond() < turn.goods_amount) {
        GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreDiamond");
        return false;
    }
    if (type == ACTION_POINT && player.Energy() < turn.goods_amount) {
        GameUI::OfferShop("Common_GuideNeedEnergy", GameUI::OpenShop_EnergyTap_Button);
        return false;
    }
    return true;
}

}  // namespace

void SecretRetry::Ask(const SecretDungeonInfo& dungeon, std::function<void()> refused, std::function<void()> accepted) {
    if (!dungeon.myInfo) return;
    if (const std::string_view why = WhyNotAgain(dungeon); !why.empty())
        return SecretDungeonNoticePopupState::Open(why, std::move(refused));
    const SecretDungeonTurn* turn = dungeon.NextTurn();
    if (turn && CanPayForAttack(*turn))
        SecretDungeonRetryConfirmPopupState::Open(*turn, dungeon.myInfo->AttackCount() + 1, std::move(accepted));
}

void SecretRetry::Attack(std::shared_ptr<SecretDungeonInfo> dungeon) {
    const auto& party = dungeon->myInfo->DungeonParty();
    QFNetwork::RequestPacket<QFReqSecretStageRun>(
        dungeon->owner_id, dungeon->stage_id,
        SecretAttack{.abilities = party ? party->GetPartyAbilityInfo() : JSONObject::Array()});
}

}  // namespace gh
