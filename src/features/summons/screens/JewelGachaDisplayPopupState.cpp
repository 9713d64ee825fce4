/*
 * Fits the reveal of RevealPopupState to a jewel or a rune. Jewel() tells the two apart by the
 * type of the gain, and the title, texts, result clip, limit and repeat all depend on it. Whether
 * a ticket was used is the second distinction: it chooses the repeat and the way out, since the
 * confirm button then leads to the list of results, while other gains take the base's way.
 */
#include "features/summons/screens/JewelGachaDisplayPopupState.h"

#include "app/Game.h"
#include "data/schema/RuneRows.h"
#include "data/schema/SkillRows.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/OptionText.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/runes/screens/RuneInfoPopupState.h"
#include "features/shop/ShopManager.h"
#include "features/summons/GameUISummons.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

const PopupClass<JewelGachaDisplayPopupState> registered("Popup_jewelGachaDisplay");

constexpr int32_t kGoodLevel = 4, kJewelPoints = 301;
constexpr float kJewelIconSize = 150;

}  // namespace

JewelGachaDisplayPopupState::JewelGachaDisplayPopupState()
    : RevealPopupState({.stage = "JewelGachaDisplay",
                        .openingClip = "jewelGacha_on",
                        .nextClip = "jewelGacha_Next",
                        .lastClip = "jewelGacha_Good_OneButton",
                        .price = "10GachaInfo"}) {}

// Null means that the gain is not a jewel, and the other methods then take it for a rune. A third
// kind would throw in ShowGain, which casts to the rune by reference.
const QFJewelInstance* JewelGachaDisplayPopupState::Jewel() const {
    return dynamic_cast<const QFJewelInstance*>(given.gain.get());
}

std::string_view JewelGachaDisplayPopupState::TitleKey() const {
    if (!Jewel()) return "ClassUpUIPopupState_SummonTicketRuneTitle";
    return IsByTicket() ? "JewelGachaDisplayPopupState_SummonTicketJewelTitle"
                        : "JewelGachaDisplayPopupState_SummonGachaJewelTitle";
}

void JewelGachaDisplayPopupState::Start() {
    RevealPopupState::Start();
    Stage().SetTextById("01Text_jewelCacha/Text", TitleKey());
    Stage().SetActive("05LegendEffect", Jewel() && Jewel()->IsLegend());  // The clips of the result hide it.
}

// --- The result

void JewelGachaDisplayPopupState::ShowGain() {
    const ObjectPart stage = Stage();
    // Both lines are hidden first, because ShowJewel only turns them on. Otherwise a rune, or a
    // jewel without an option, could show the lines of the gain before it.
    stage.SetActive("07JewelName/Text_Ability01", false);
    stage.SetActive("07JewelName/Text_Ability02", false);
    if (const QFJewelInstance* jewel = Jewel()) {
        ShowJewel(*jewel);
    } else {
        stage.SetText("07JewelName/Text", RowOf(dynamic_cast<const QFRuneInstance&>(*given.gain)).field_name);
    }

    auto& icon = stage.Get<ItemIcon>("05jewel/Jewel");
    icon.SetItem(given.gain);
    icon.SetSize(kJewelIconSize, kJewelIconSize);
    stage.BindTap("05jewel/Jewel/button", [this] { OnInputItemInfo(); });

    // A rune has no limit action of its own here and passes the value-initialised one.
    ShowLimit(Jewel() ? SummonLimit::Action::SUMMON_TICKET_JEWEL : SummonLimit::Action{});
}

void JewelGachaDisplayPopupState::ShowJewel(const QFJewelInstance& jewel) const {
    const ObjectPart name(Stage().Get("07JewelName"));
    name.SetText("Text", RowOf(jewel).field_name);
    if (const EquipmentOption option = jewel.option(); option.type != QFJewelInstance::OptionType::NONE) {
        name.SetActive("Text_Ability01", true);
        name.SetText("Text_Ability01", OptionText(option));
    }
    // The second line needs both a legend and a skill row. If either is missing, it stays hidden.
    if (const AwakenedSkill* skill = jewel.IsLegend() ? jewel.GetLegendSKill() : nullptr) {
        name.SetActive("Text_Ability02", true);
        name.SetText("Text_Ability02", skill->field_name);
    }
    // One of a series is announced only when the player has skipped it.
    QFChatUI* chat = jewel.IsLegend() && !IsByTicket() && !IsSeries() ? QFChatUI::Instance() : nullptr;
    if (chat) chat->SendNotify(given.gain, QFChatUI::GotType::Gacha);
}

// A jewel of powerup_lv 3 gets the bad clip, one of 4 the good one. A rune gets the good one
// whatever it is.
std::string_view JewelGachaDisplayPopupState::ResultClip() const {
    return Jewel() && Jewel()->powerup_lv < kGoodLevel ? "jewelGacha_Bad" : "jewelGacha_Good";
}

// --- The buttons

std::function<void()> JewelGachaDisplayPopupState::OneMore() {
    if (IsByTicket()) {
        // Chosen now, while the gain is at hand. The function keeps only this choice and the
        // ticket's id, so it does not need the popup later.
        const auto useTicket = Jewel() ? GameUI::JewelTicketButton : GameUI::RuneTicketButton;
        return [useTicket, ticket = given.ticket.GoodsRSCID] { useTicket(ticket); };
    }
    const Shop* good = Game::shopManager().CurrentSelectedGoods();
    if (!good) return {};
    // The currency is tested first, then its row. An offer not paid with GachaPoint goes to
    // JewelGachaButton, one paid with the points of kJewelPoints to JewelGacha_6_6_Button, and one
    // paid with other points to LegendJewelGachaButton. So, unlike with equipment, a summon for
    // points can be repeated.
    const auto summon = good->Currency() != Shop::CurrencyType::GachaPoint ? GameUI::JewelGachaButton
                        : good->currency_rsc_id == kJewelPoints            ? GameUI::JewelGacha_6_6_Button
                                                                           : GameUI::LegendJewelGachaButton;
    return [good, summon] { summon(good); };
}

// What tickets have brought is listed even if it is a single thing, but not when the player leaves by the back key.
void JewelGachaDisplayPopupState::OnConfirmButton() {
    if (!IsByTicket()) return CloseAndList();
    // Taken before Close, which may do away with given. The sequence must be set for a gain by
    // ticket, and it must outlive the popup, as OpenList reads it afterwards.
    GainSequence& tickets = *given.sequence;
    Close();
    OpenList(tickets);
}

void JewelGachaDisplayPopupState::OnPressBackKey() {
    if (!IsByTicket()) return RevealPopupState::OnPressBackKey();
    // The key does nothing during the opening or while more gains of the series are to come.
    if (!IsOpening() && IsLast()) Close();
}

void JewelGachaDisplayPopupState::OnInputItemInfo() const {
    // A tap on a jewel does nothing. A rune is looked up by its id, so one that the player no
    // longer has opens nothing either.
    if (Jewel()) return;
    if (const auto rune = RuneManager::GetRune(given.gain->id, kAnyOwner)) RuneInfoPopupState::OpenPopup(rune);
}

}  // namespace gh
