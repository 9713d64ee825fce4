/*
 * Tells the chat about rare gains from secret dungeons. AnnounceHero sends a hero at once, whereas
 * AnnounceLater only registers a hero or scroll until Announce triggers those registered under the
 * same source.
 */
#include "features/secret/SecretGains.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "features/chat/QFChatUI.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFUnitTicketInstance.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {

namespace {

constexpr auto kFromSecret = QFChatUI::GotType::SecretDungeon;

std::shared_ptr<QFUnitInstance> RareHero(const QFGoodsTypeInstance& gain) {
    using enum Unit::PurposeType;
    if (gain.GoodsType != QFGoodsType::Type::UNIT_APPOINT) return nullptr;
    // The gain holds the id of a single hero, who must already be among the player's heroes, or
    // nothing is announced.
    auto hero = UnitManager::GetUnit(gain.GoodsID, UserStat::MyStat().Userid);
    return hero && (hero->Purpose() == HERO_LEGEND || hero->Purpose() == HERO_GOD) ? hero : nullptr;
}

std::shared_ptr<QFUnitTicketInstance> RareScroll(const QFGoodsTypeInstance& gain) {
    constexpr int32_t kRareScrolls[] = {4003, 4027, 4032};
    if (gain.GoodsType != QFGoodsType::Type::UNIT_TICKET || std::ranges::count(kRareScrolls, gain.GoodsRSCID) == 0)
        return nullptr;
    // Made only for the message: it carries the kind of scroll and is not added to the player's
    // items.
    auto ticket = std::make_shared<QFUnitTicketInstance>();
    ticket->rsc_id = gain.GoodsRSCID;
    return ticket;
}

}  // namespace

void SecretGains::AnnounceHero(const QFGoodsTypeInstance& gain) {
    const auto hero = RareHero(gain);
    // The chat is asked for only when there is a hero to tell of, and may itself be missing.
    if (QFChatUI* chat = hero ? QFChatUI::Instance() : nullptr) chat->SendNotify(hero, kFromSecret);
}

void SecretGains::AnnounceLater(const QFGoodsTypeInstance& gain) {
    // A gain has one type, so the scroll is tried only when it is not a rare hero.
    std::shared_ptr<QFElementSO> thing = RareHero(gain);
    if (!thing) thing = RareScroll(gain);
    if (QFChatUI* chat = thing ? QFChatUI::Instance() : nullptr) chat->RegistNotify(thing, kFromSecret);
}

void SecretGains::Announce() {
    if (QFChatUI* chat = QFChatUI::Instance()) chat->TriggerNotifyCoroutine(kFromSecret);
}

}  // namespace gh
