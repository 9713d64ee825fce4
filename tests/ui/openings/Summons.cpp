#include "../SampleOpening.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/items/TicketSummonManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/shop/ShopManager.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "features/summons/screens/ContinualGachaResultPopupState.h"
#include "features/summons/screens/FragmentSummonDisplayPopupState.h"
#include "features/summons/screens/RandomBoxGachaDisplayPopupState.h"
#include "features/summons/screens/UnitTicketChangeResultPopupState.h"
#include "features/summons/screens/UnitdetailinfoState.h"

namespace gh {
namespace {

const SampleOpening chest(Game::EQUIP_GACHA_DISPLAY_POPUP_STATE, [] {
    TicketSummonManager& summons = Game::ticketSummonManager();
    summons.Clear();
    summons.SetInfo(1, 0);
    summons.AddItem(EquipmentManager::GetEquipment(1010, kAnyOwner));
    summons.StartAction();
});

const SampleOpening jewel(Game::JEWEL_GACHA_DISPLAY_POPUP_STATE, [] {
    TicketSummonManager& summons = Game::ticketSummonManager();
    summons.Clear();
    summons.SetInfo(1, 0);
    summons.AddItem(JewelManager::GetJewel(2003, kAnyOwner));
    summons.StartAction();
});

void PresentScrolls(int count) {
    std::vector<QFGoodsTypeInstance> scrolls;
    for (int i = 0; i < count; ++i) {
        const auto scroll = std::make_shared<QFUnitTicketInstance>();
        scroll->rsc_id = 1 + i % 3;
        scrolls.emplace_back(QFGoodsType::Type::UNIT_TICKET, 1, scroll->rsc_id).GoodsElement = scroll;
    }
    Game::shopManager().Init(scrolls, nullptr, 0);
    Game::shopManager().NextAction();
}

const SampleOpening scroll(Game::UNIT_TICKET_CHNAGE_GACHA_DISPLAY_POPUP_STATE, [] { PresentScrolls(1); });

const SampleOpening scrolls(Game::UNIT_TICKET_CHANGE_RESULT_POPUP_STATE, [] {
    PresentScrolls(5);
    Game::PopSubGameState(true);
    Game::Push<UnitTicketChangeResultPopupState>({Game::shopManager().NewItemList()});
});

const SampleOpening fragmentHero(Game::FRAGMENT_SUMMON_DISPLAY_POPUP_STATE,
                                 [] { FragmentSummonDisplayPopupState::OpenPopup(107); });

const SampleOpening randomBox(Game::RANDOMBOX_GACHA_DISPLAY_POPUP_STATE, [] {
    RandomBoxGachaDisplayPopupState::Add(2, 0, 50000);
    RandomBoxGachaDisplayPopupState::Add(32, 2, 3);
    Game::Push<RandomBoxGachaDisplayPopupState>();
});

const SampleOpening newHero(Game::CLASS_UP_UI_POPUP_STATE, [] {
    ClassUpUIPopupState::PlayGachaSuccess({UnitManager::GetUnit(107, kAnyOwner), GachaType::Ticket, 300, 200});
});

const SampleOpening presentedHero(Game::UNIT_DETAIL_INFO_STATE, [] {
    ClassUpUIPopupState::setTicketInfo(1);
    UnitdetailinfoState::OpenPopup({.unit = UnitManager::GetUnit(112, kAnyOwner),
                                    .changedValues = {{"atk", 12}, {"critical", 2}},
                                    .unitMazePoint = 300,
                                    .addUnitMazePoint = 200,
                                    .isByTicket = true});
});

const SampleOpening results(Game::CONTINUAL_GACHA_RESULT_POPUP_STATE, [] {
    std::vector<GainSequence::Gain> gains;
    for (const int64_t id : {107, 109, 141, 142, 144, 145}) gains.push_back(UnitManager::GetUnit(id, kAnyOwner));
    for (const int64_t id : {1010, 1015}) gains.push_back(EquipmentManager::GetEquipment(id, kAnyOwner));
    for (const int64_t id : {2003, 2008}) gains.push_back(JewelManager::GetJewel(id, kAnyOwner));
    gains.push_back(RuneManager::GetRune(3002, kAnyOwner));
    ContinualGachaResultPopupState::OpenPopup(gains);
});

}  // namespace
}  // namespace gh
