#include "features/shop/ShopManager.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/SaturatingAdd.h"
#include "data/schema/ShopRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guild/GuildMissionManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "features/summons/screens/EquipGachaDisplayPopupState.h"
#include "features/summons/screens/JewelGachaDisplayPopupState.h"
#include "features/summons/screens/UnitTicketChangeGachaDisplayPopupState.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using Currency = Shop::CurrencyType;
using Place = QFGuild::MENU_INDEX_VALUE;

const AtLogout registered([] { Game::shopManager().Clear(); });

constexpr QFGoodsType::Type kPresented[] = {UNIT_APPOINT, UNIT_TICKET, EQUIPMENT_APPOINT, JEWEL_APPOINT};

bool IsPaidIn(Currency currency) {
    const Shop* good = Game::shopManager().CurrentSelectedGoods();
    return good && good->Currency() == currency;
}

void ReportHero(QFUnitInstance& hero, Place place) {
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_HERO,
                                    {hero, {QFGuild::CONDITION_TYPE::MENU_INDEX, place}});
}

}  // namespace

void ShopManager::Init(const std::vector<QFGoodsTypeInstance>& itemList, const Shop* good, int32_t unitMazePoint) {
    Clear();
    good_ = good;
    unitMazePoint_ = unitMazePoint;
    for (const QFGoodsTypeInstance& item : itemList) {
        if (good && item.GoodsType == UNIT_TICKET) continue;  // Scrolls that were bought just lie in the storehouse.
        if (item.GoodsElement && std::ranges::count(kPresented, item.GoodsType) > 0) Add(item.GoodsElement);
    }
}

void ShopManager::Clear() {
    GainSequence::Clear();
    good_ = nullptr;
    unitMazePoint_ = 0;
}

// --- Showing

void ShopManager::Show(const Gain& gain) {
    if (const auto hero = std::dynamic_pointer_cast<QFUnitInstance>(gain)) {
        ShowHero(hero);
    } else if (dynamic_cast<const QFEquipmentInstance*>(gain.get())) {
        ShowThing<EquipGachaDisplayPopupState>(gain);
    } else if (dynamic_cast<const QFJewelInstance*>(gain.get())) {
        ShowThing<JewelGachaDisplayPopupState>(gain);
    } else {
        ShowThing<UnitTicketChangeGachaDisplayPopupState>(gain);
    }
}

void ShopManager::ShowHero(const std::shared_ptr<QFUnitInstance>& hero) {
    using enum Achievement::PURPOSE_TYPE;
    const int32_t points = hero->UnitMazePoint();
    const bool isByFriendship = IsPaidIn(Currency::FriendPoint);
    unitMazePoint_ = SaturatingAdd(unitMazePoint_, points);
    ClassUpUIPopupState::PlayGachaSuccess(
        {hero, isByFriendship ? GachaType::FriendPoint : GachaType::Shop, unitMazePoint_, points, good_});

    if (isByFriendship) AchievementManager::DoAchievement(UNIT_GOTCHA_BY_FRIEND, 1);
    AchievementManager::DoAchievement(SUMMON_UNIT, 1);
    if (isByFriendship) ReportHero(*hero, Place::HERO_NORMAL_SUMMON);
    if (IsPaidIn(Currency::Crystal)) ReportHero(*hero, Place::HERO_GACHA_SUMMON);
    ReportHero(*hero, Place::SHOP_GOODS_BUY);
    if (QFChatUI* chat = QFChatUI::IsbNotificationUnit(*hero) ? QFChatUI::Instance() : nullptr)
        chat->RegistNotify(hero, QFChatUI::GotType::Gacha);
}

template <class Display>
void ShopManager::ShowThing(const Gain& gain) {
    QFSound::PlaySE("request08");
    Game::Push<Display>({gain, this});
}

// --- The guild missions

void ShopManager::CheckGuildMission() {
    for (const Gain& gain : Rest()) {
        auto* hero = dynamic_cast<QFUnitInstance*>(gain.get());
        if (!hero) continue;
        if (IsPaidIn(Currency::Crystal)) ReportHero(*hero, Place::HERO_GACHA_SUMMON);
        ReportHero(*hero, Place::SHOP_GOODS_BUY);
    }
}

}  // namespace gh
