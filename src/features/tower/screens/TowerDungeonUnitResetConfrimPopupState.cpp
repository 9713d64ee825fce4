/*
 * Asks before heroes are drawn anew, shows what the draw costs and sends the request. The given
 * slot index decides the texts, the count and the price table: 0 stands for all heroes, another
 * value for the hero of one slot. ShowPrice keeps the number of the draw in m_tryCount and Price
 * looks its row up by that number, so ShowPrice has to come first. OnConfrim compares the kept
 * number with a fresh one before it checks what the player holds and sends.
 */
#include "features/tower/screens/TowerDungeonUnitResetConfrimPopupState.h"

#include "app/Game.h"
#include "battle/hero/UnitSys.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/TowerRows.h"
#include "features/runes/ArtifactInfo.h"
#include "features/shop/GameUIShop.h"
#include "features/tower/HellModeInfo.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/requests/QFReqTowerHellChallengeUnitReset.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {

namespace {

const PopupClass<TowerDungeonUnitResetConfrimPopupState> registered("TowerDungeon/Popup_TowerDungeon_HeroReset");

// Ties a kind of goods to the way to read how much of it the player holds, the question to ask
// when that is too little, and the shop to open then.
struct Shortage {
    QFGoodsType::Type goods;
    int32_t (UserStat::*held)() const;
    std::string_view question;
    void (*openShop)();
};
constexpr Shortage kShortages[] = {
    {QFGoodsType::Type::GOLD, &UserStat::Gold, "Common_GuideNeedGold", GameUI::OpenShop_GoldTap_Button},
    {QFGoodsType::Type::CRYSTAL, &UserStat::Crystal, "Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button},
};

}  // namespace

int32_t TowerDungeonUnitResetConfrimPopupState::NextTry() const {
    const HellModeInfo& hell = UserStat::MyStat().tower_info->Hell();
    // The draws made so far and the coming one: after two single draws a third is priced, so this
    // gives 3.
    return (given.m_index == 0 ? hell.ResetCountAll() : hell.ResetCountSingle()) + 1;
}

TowerUnitResetCost TowerDungeonUnitResetConfrimPopupState::Price() const {
    const auto& prices = *Game::RSC().tower_unit_reset_cost;
    const TowerUnitResetCost* usual = (given.m_index == 0 ? prices.dic : prices.dic_unit).Find(m_tryCount);
    // A number without a row in the table gives an empty price, which ShowPrice shows as free.
    if (!usual) return {};
    // Works on a copy, so that the reduction does not reach the shared table. If the artifacts'
    // share of 100 is 30, then 70 is left to pay.
    TowerUnitResetCost price = *usual;
    price.goods_amount -= Game::artifact().ShareOf(ArtifactInfo::Type::HellTowerResetCostReduce, price.goods_amount);
    return price;
}

void TowerDungeonUnitResetConfrimPopupState::SetUIText() {
    if (given.m_index == 0) {
        SetTextById("Popup/Text_Title", "TowerDungeonUnitResetConfrimPopupState_Title");
        SetTextById("Popup/Text_Notice", "TowerDungeonUnitResetConfrimPopupState_Summary");
    } else {
        // The slot may name a hero that has no row. The text then gets an empty name, but still
        // the class and purpose of the slot.
        const Unit* hero = UnitSys::GetRSC(UserStat::MyStat().tower_info->Hell().GetUnitRscIdByIndex(given.m_index));
        SetTextById("Popup/Text_Title", "TowerDungeonUnitResetConfrimPopupState_TitleUnit");
        SetTextById("Popup/Text_Notice", "TowerDungeonUnitResetConfrimPopupState_SummaryUnit",
                    hero ? hero->field_name : "", HellModeInfo::GetUnitClassNameByIndex(given.m_index),
                    HellModeInfo::GetUnitPurposeNameByIndex(given.m_index));
    }
    SetText("Popup/Text_Free", Format("({0})", LocalizedText::Get("Common_Free")));
}

void TowerDungeonUnitResetConfrimPopupState::Start() {
    ShowPrice();
    BindTap("Popup/Button_Yes", &TowerDungeonUnitResetConfrimPopupState::OnConfrim);
    BindTap("Popup/Button_No", [this] { Close(); });
}

void TowerDungeonUnitResetConfrimPopupState::ShowPrice() {
    // Comes before Price, which finds its row by this number.
    m_tryCount = NextTry();
    const TowerUnitResetCost price = Price();
    const bool isFree = price.goods_amount < 1;
    SetActive("Popup/Text_Free", isFree);
    SetActive("Popup/Text", !isFree);
    SetActive("Popup/CurrencyText", !isFree);
    if (!isFree)
        Get<CurrencyText>("Popup/CurrencyText").SetCost(QFGoodsType::Type{price.goods_type}, price.goods_amount);
}

// A question that was open at midnight asks again, for the new day's price.
void TowerDungeonUnitResetConfrimPopupState::OnConfrim() {
    if (m_tryCount != NextTry()) return ShowPrice();
    const TowerUnitResetCost price = Price();
    for (const auto& [goods, held, question, openShop] : kShortages) {
        // Passes over rows for other goods, and over goods of which the player has enough. Holding
        // exactly the price is enough.
        if (QFGoodsType::Type{price.goods_type} != goods || (UserStat::MyStat().*held)() >= price.goods_amount)
            continue;
        // A shortage ends here and no request goes out. On yes this question closes before the
        // shop opens.
        return GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", question, "Common_No", "Common_Yes",
                                                           [this, openShop] {
                                                               Close();
                                                               openShop();
                                                           });
    }
    using enum HellModeInfo::CHALLENGE_UNIT_RESET_TYPE;
    const bool isAll = given.m_index == 0;
    // For all heroes the slot id is 0. For one, the index on the screen is first turned into the
    // id of its slot.
    QFNetwork::RequestPacket<QFReqTowerHellChallengeUnitResetForced>(
        static_cast<int32_t>(isAll ? ALL : SINGLE), isAll ? 0 : TowerInfoDB::GetSlotIdBySlotIndex(given.m_index),
        BattleInfo::Instance().CurrentTowerFloor);
    Close();
}

}  // namespace gh
