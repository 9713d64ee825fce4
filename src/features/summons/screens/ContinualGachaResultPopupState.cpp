/*
 * Lists the gains of a series of summons and adds up the summon points they brought. Start binds
 * the button, fills the gauge and hands the gains to the record list, where SummonResultRow draws
 * each one as a hero or as an item. A tap opens the popup that fits the kind of gain. The button
 * and the back key both end in OnCloseBtn, which clears the sequences behind the series.
 */
#include "features/summons/screens/ContinualGachaResultPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentSellAndExtractionExpendPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/items/ItemIcon.h"
#include "features/items/TicketSummonManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelInfoPopupState.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/screens/RuneInfoPopupState.h"
#include "features/shop/ShopManager.h"
#include "features/summons/SummonPointGauge.h"
#include "player/UserStat.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using Gain = GainSequence::Gain;

const PopupClass<ContinualGachaResultPopupState> registered("Popup_Hero11GachaResult");

constexpr int32_t kPlainStars = 3;  // Better heroes shine.

// A sold piece stays in the list of gains, so its id is looked up among the equipment anew at each
// call. For a gain that is not equipment the answer is false.
bool IsSold(const Gain& gain) {
    return dynamic_cast<const QFEquipmentInstance*>(gain.get()) && !EquipmentManager::GetEquipment(gain->id, kAnyOwner);
}

struct SummonResultRow : ScreenComponent<> {
    void Show(const Gain& gain) {
        const auto hero = std::dynamic_pointer_cast<QFUnitInstance>(gain);
        SetActive("Hero", hero != nullptr);
        SetActive("Item", !hero);
        // A hero of 3 stars does not shine, one of 4 does, and items never do.
        SetActive("Shine", hero && hero->quality_now > kPlainStars);
        if (hero) return Get<UnitIcon>("Hero").SetUnit(hero);
        Get<ItemIcon>("Item").SetItem(gain);
        // Worked out at each Show, so that the refresh after a sale darkens the piece.
        Get<ItemIcon>("Item").SetBlind(IsSold(gain));
    }
};

}  // namespace

void ContinualGachaResultPopupState::OpenPopup(std::vector<Gain> gains) {
    Game::Push<ContinualGachaResultPopupState>({std::move(gains)});
}

void ContinualGachaResultPopupState::Start() {
    BindClick("Button_OK", &ContinualGachaResultPopupState::OnCloseBtn);
    ShowSummonPoints();

    auto& list = Records<SummonResultRow>("IconList");
    // The kinds are tried in turn, and the first cast that succeeds decides. A piece that is
    // already sold opens nothing.
    list.OnTap("Touch", [&list](const Gain& gain) {
        if (const auto hero = std::dynamic_pointer_cast<QFUnitInstance>(gain)) {
            UnitInfoPopupState::OpenPopup(hero, PopupPosition::CENTER);
        } else if (const auto jewel = std::dynamic_pointer_cast<QFJewelInstance>(gain)) {
            JewelInfoPopupState::OpenPopup(jewel);
        } else if (const auto rune = std::dynamic_pointer_cast<QFRuneInstance>(gain)) {
            RuneInfoPopupState::OpenPopup(rune);
        } else if (const auto piece = std::dynamic_pointer_cast<QFEquipmentInstance>(gain); piece && !IsSold(gain)) {
            // The list may be gone when the callback runs, so it is held by a Ref and tested
            // first.
            EquipmentSellAndExtractionExpendPopupState::Open(piece, [list = Ref(list)] {
                if (list) list->Refresh();
            });
        }
    });
    list.Show(given.itemList);
}

// Only heroes carry summon points. Two heroes of 10 points each among eight jewels make 20.
void ContinualGachaResultPopupState::ShowSummonPoints() const {
    int32_t added = 0;
    for (const Gain& gain : given.itemList) {
        if (const auto* hero = dynamic_cast<const QFUnitInstance*>(gain.get())) added += hero->UnitMazePoint();
    }
    ShowSummonPointGauge(*this, UserStat::MyStat().Gacha_Unit_Advance(), added);
}

void ContinualGachaResultPopupState::OnCloseBtn() {
    // The gains may come from the shop or from tickets, and the popup is not told which, so both
    // sequences are cleared.
    Game::shopManager().Clear();
    Game::ticketSummonManager().Clear();
    Close();
}

}  // namespace gh
