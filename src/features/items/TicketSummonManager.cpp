#include "features/items/TicketSummonManager.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/result/RewardReports.h"
#include "core/SaturatingAdd.h"
#include "features/achievements/AchievementManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/growth/screens/AdvancesSoulExchangeDisplayPopupState.h"
#include "features/guild/GuildMissionManager.h"
#include "features/items/QFTicketManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "features/summons/screens/EquipGachaDisplayPopupState.h"
#include "features/summons/screens/JewelGachaDisplayPopupState.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

const AtLogout registered([] { Game::ticketSummonManager().Clear(); });

}  // namespace

// --- Filling

void TicketSummonManager::SetInfo(int32_t ticketRscId, int32_t unitMazePoint) {
    m_ticket_rscId = ticketRscId;
    m_unitMazePoint = unitMazePoint;
}

void TicketSummonManager::AddItem(const Gain& gain) {
    Add(gain);
    if (dynamic_cast<const QFUnitInstance*>(gain.get())) {
        // After fragments, the button for one more offers fragments again.
        if (ClassUpUIPopupState::oneMore.ticketFragmentID == 0) ClassUpUIPopupState::setTicketInfo(m_ticket_rscId);
        KeepForChat(gain);
    } else if (const auto* piece = dynamic_cast<const QFEquipmentInstance*>(gain.get())) {
        RewardReports::ReportRarity(*piece);
    }
}

void TicketSummonManager::Clear() {
    GainSequence::Clear();
    SetInfo(0, 0);
}

// --- Showing

void TicketSummonManager::Show(const Gain& gain) {
    if (const auto hero = std::dynamic_pointer_cast<QFUnitInstance>(gain)) {
        ShowHero(hero);
    } else if (dynamic_cast<const QFEquipmentInstance*>(gain.get())) {
        ShowThing<EquipGachaDisplayPopupState>(gain, EQUIPMENT_TICKET);
    } else if (dynamic_cast<const QFJewelInstance*>(gain.get())) {
        ShowThing<JewelGachaDisplayPopupState>(gain, JEWEL_TICKET);
    } else if (dynamic_cast<const QFRuneInstance*>(gain.get())) {
        ShowThing<JewelGachaDisplayPopupState>(gain, RUNE_TICKET);
    } else {
        ShowThing<AdvancesSoulExchangeDisplayPopupState>(gain, ADVANCES_SOUL_TICKET);
    }
}

void TicketSummonManager::ShowHero(const std::shared_ptr<QFUnitInstance>& hero) {
    const int32_t points = hero->UnitMazePoint();
    m_unitMazePoint = SaturatingAdd(m_unitMazePoint, points);
    ClassUpUIPopupState::PlayGachaSuccess(
        {hero, IsSeries() ? GachaType::TicketSeries : GachaType::Ticket, m_unitMazePoint, points});
    AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::SUMMON_UNIT, 1);
}

template <class Display>
void TicketSummonManager::ShowThing(const Gain& gain, QFGoodsType::Type ticket) {
    KeepForChat(gain);
    if (IsSeries()) QFSound::PlaySE("request08");  // For a single one, whoever has used the ticket plays it.
    Game::Push<Display>(
        {gain, this, {ticket, QFTicketManager::GetTicketCount(ticket, m_ticket_rscId), m_ticket_rscId}});
}

// --- The guild missions

// Their display reports those that the player sees.
void TicketSummonManager::CheckGuildMission() {
    for (const Gain& gain : Rest()) {
        if (auto* hero = dynamic_cast<QFUnitInstance*>(gain.get())) ReportHero(*hero);
    }
}

void TicketSummonManager::ReportHero(QFUnitInstance& hero) const {
    using enum QFGuild::CONDITION_TYPE;
    const bool byFragments = ClassUpUIPopupState::oneMore.ticketFragmentID != 0;
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_HERO,
                                    {hero,
                                     {MENU_INDEX, QFGuild::MENU_INDEX_VALUE::HERO_TICKET_SUMMON},
                                     {RSC_ID, m_ticket_rscId},
                                     {GOODS_CONSUME_TYPE, byFragments ? UNIT_TICKET_FRAGMENT : UNIT_TICKET}});
}

}  // namespace gh
