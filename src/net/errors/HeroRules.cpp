// Heroes, their gear and pets.

#include <concepts>

#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/equipment/requests/QFReqEquipmentList.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/growth/requests/QFReqUnitAdvancesState.h"
#include "features/heroes/requests/QFReqUnitList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/requests/QFReqTicketList.h"
#include "features/jewels/requests/QFReqJewelList.h"
#include "features/jewels/screens/JewelBatchPowerUpPopupState.h"
#include "features/jewels/screens/JewelTabPanel.h"
#include "features/pets/requests/QFReqPetHatchingState.h"
#include "features/pets/requests/QFReqPetList.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/runes/requests/QFReqRuneList.h"
#include "features/runes/screens/RuneTabPanel.h"
#include "lobby/VillageUnitManager.h"
#include "lobby/requests/QFReqUnitBossList.h"
#include "net/errors/ErrorPolicy.h"
#include "net/errors/Steps.h"
#include "player/PlayerInfo.h"
#include "player/requests/QFReqGoodsState.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh::ServerErrors {
namespace {

// Closed by the gear and hero rules together with the smaller popups opened over it; Close leaves
// a popup alone if it is not open, so the same list of names serves wherever the request came
// from.
constexpr auto kHeroHall = HERO_PUB_UI_POPUP_STATE;

// What a screen of the hall meant to do after the request must not happen after a later one.
void ClearHallAction() {
    // Opened gives null when the hall is not on the stack, so this is harmless for a request sent
    // from another screen.
    if (auto* hall = Opened<HeroPubUIPopupState>()) hall->callbackAction = nullptr;
}

// --- Heroes

void ReloadVillageHeroes() {
    // This runs when a reply arrives, by which time the game may have left PLAY_STATE; the
    // village's actors are then not loaded.
    if (Game::GameState == Game::PLAY_STATE) VillageUnitManager::LoadVillageUnitActors(PlayerInfo::villageUnit);
}

// The lists in requests run when the refusal is handled. Those in afterDialog run from the button
// of ErrorDialog, or at once when the player has already heard of the error.
void AddHeroes(RuleTable& requests, RuleTable& afterDialog) {
    // The pending action is cleared before the dialog opens, so nothing done from the dialog can
    // still find it set. Of these six requests, only QFReqGoodsSale gets a further list below for
    // the dialog's button.
    requests
        .For({"QFReqUnitEvolution", "QFReqUnitAwaken", "QFReqUnitBreakout", "QFReqUnitPowerup", "QFReqGoodsSale",
              "QFReqUnitAwakenCancel"})
        .Always(ClearHallAction, ErrorDialog);
    afterDialog.For("QFReqGoodsSale").Always(Close(kHeroHall));
    // AlsoOn does not end the list: on the mismatch code the heroes are fetched first, and then
    // the advances state is fetched and the store house closed as for any other code.
    afterDialog.For({"QFReqUnitAdvancesExchangeSoul", "QFReqUnitAdvancesStepUp"})
        .AlsoOn(FAILURE_UNIT_ADVANCES_UNIT_IS_NOT_MATCHED, Send<QFReqUnitList>())
        .Always(Send<QFReqUnitAdvancesState>(), Close(STORE_HOUSE_POPUP_STATE));

    // Then runs the same steps whether the list of boss units could be fetched or not, so the hall
    // closes either way. The village is loaded before that, from what PlayerInfo holds once the
    // reply is in.
    const Step reloadVillage = Send<QFReqUnitBossList>().Then(ReloadVillageHeroes, Close(kHeroHall));
    // Each of these rules ends the list, so exactly one toast is shown. The three named codes
    // fetch the units again before the hall closes; any other code closes it at once and fetches
    // nothing.
    requests.For("QFReqUnitBossSetting")
        .On(FAILURE_UNIT_BOSS_LIMIT_EXCESS, Toast("VillageUnitTapPanel_LimitCount"), reloadVillage)
        .On({FAILURE_UNIT_BOSS_SETTING_DUPLICATED_UNIT_ID, FAILURE_UNIT_BOSS_SETTING_DUPLICATED_UNIT_RSC_ID},
            Toast("QFNetError_BossSettingFail"), reloadVillage)
        .Otherwise(Toast("VillageUnitTapPanel_SaveError"), Close(kHeroHall));
    // The two expected answers need only a toast; any other code gets the full dialog.
    requests.For("QFReqBoardUnitReviewUnitInfo")
        .On(FAILURE_BOARD_REVIEW_NOBODY_UNIT, Toast("QFNetwork_NotBoardUnitInfo"))
        .On(FAILURE_BOARD_REVIEW_IS_NOT_REVEALED, Toast("QFNetwork_NotBoardUnitReveal"))
        .Otherwise(ErrorDialog);
}

// --- Gear

template <class Tab>
void RefreshGearTab() {
    // The reply may come after the player has left the tab, and then there is nothing to redraw.
    auto* tab = ShownSubTab<Tab>();
    if (!tab) return;
    tab->UpdateItemList();
    // The rune tab is left out at compile time. As Tab is a template parameter, the call is not
    // even instantiated for it, so RuneTabPanel needs no UpdatePopups.
    if constexpr (!std::same_as<Tab, RuneTabPanel>) tab->UpdatePopups();
    tab->update();
}

// For mounting, a refused "already" code means that the client's list is out of date, so the list
// is fetched again. For extraction and production the work waits for the dialog's button.
void AddEquipment(RuleTable& requests, RuleTable& afterDialog) {
    // On an "already" code the fetch is queued first, then the action is cleared and the dialog
    // opened, without waiting for the reply. The tab is redrawn only if the fetch succeeds; a
    // failed one leaves it as it was.
    requests.For({"QFReqEquipmentMount", "QFReqEquipmentUNMount"})
        .AlsoOn({FAILURE_EQUIPMENT_ALREADY_MOUNT_STATE, FAILURE_EQUIPMENT_ALREADY_UNMOUNT_STATE},
                Send<QFReqEquipmentList>().OnSuccess(RefreshGearTab<EquipmentTabPanel>))
        .Always(ClearHallAction, ErrorDialog);
    // The goods and the equipment are both fetched again. The three popups stay open until the
    // equipment has been answered, and close even if that fetch fails.
    afterDialog.For("QFReqEquipmentExtraction")
        .Always(Send<QFReqGoodsState>(),
                Send<QFReqEquipmentList>().Then(Close(EQUIPMENT_TREAT_SELL_AND_EXTRACTION_POPUP_STATE,
                                                      EQUIPMENT_EXTRACTION_POPUP_STATE, kHeroHall)));
    // Nothing is fetched here; both popups just close when the dialog is dismissed.
    afterDialog.For("QFReqEquipmentProduction")
        .Always(Close(EQUIPMENT_PRODUCTION_DISPLAY_POPUP_STATE, STORE_HOUSE_POPUP_STATE));
}

void AddJewels(RuleTable& requests, RuleTable& afterDialog) {
    // The sockets come with the list of equipment.
    requests.For({"QFReqJewelMount", "QFReqJewelUNMount"})
        .AlsoOn({FAILURE_JEWEL_ALREADY_MOUNT_STATE, FAILURE_JEWEL_ALREADY_UNMOUNT_STATE, FAILURE_SOCKET_NOT_EXIST,
                 FAILURE_SOCKET_ALREADY_MOUNT_STATE, FAILURE_SOCKET_ALREADY_UNMOUNT_STATE},
                Send<QFReqEquipmentList>().OnSuccess(RefreshGearTab<JewelTabPanel>))
        .Always(ClearHallAction, ErrorDialog);
    // Too little gold ends the list with no step, so the batch popup is left as it is. For any
    // other code its ErrorRoutine runs, provided that the popup is still open.
    afterDialog.For("QFReqJewelPowerup")
        .On(FAILURE_NOT_ENOUGH_GOLD, Nothing)
        .Otherwise(Call(&JewelBatchPowerUpPopupState::ErrorRoutine));
    // With a wrong count nothing is fetched and the popups stay. Otherwise the jewels are fetched
    // and the popups close at once: Close is a step of its own here, not one that waits for the
    // reply as in the extraction rule.
    afterDialog.For({"QFReqJewelCombination", "QFReqJewelAlchemy"})
        .On(FAILURE_JEWEL_COMBINATION_WRONG_JEWEL_COUNT, Nothing)
        .Otherwise(Send<QFReqJewelList>(), Close(JEWEL_MANAGEMENT_POPUP_STATE, kHeroHall));
}

void AddRunes(RuleTable& requests, RuleTable& afterDialog) {
    // Runes have one "already" code for both requests, and their own list to fetch instead of the
    // equipment.
    requests.For({"QFReqRuneMount", "QFReqRuneUnmount"})
        .AlsoOn(FAILURE_RUNE_ALREADY_MOUNT_STATE, Send<QFReqRuneList>().OnSuccess(RefreshGearTab<RuneTabPanel>))
        .Always(ClearHallAction, ErrorDialog);
    // The rune space popup closes at once, but the hall only after the heroes have been answered,
    // whether or not that fetch succeeds.
    afterDialog.For("QFReqUnitRuneSpaceOpen")
        .Always(Close(RUNE_SPACE_POPUP_STATE), Send<QFReqUnitList>().Then(Close(kHeroHall)));
}

// --- Pets

void ShowHatchingTab() {
    // Reopens the popup's content on the hatching tab. It is used only behind the IsOpen test in
    // AddPets, so that it acts on a popup that is already there.
    PetManagePopupState::OnOpen(PetManagePopupState::PET_MANAGE_POPUP_STATE::EGG_HATCH, 0);
}

// A function of its own because Toast takes only a key, while this text needs a number. The limit
// is read when the toast is shown, not when the rules are built.
void ToastLeaderPetLimit() {
    GameUI::ToastPopupMessege(
        LocalizedText::Get("QFNetError_FAILURE_PET_BOSS_LIMIT_EXCESS", Game::RSC().general->pet_boss_count));
}

void AddPets(RuleTable& requests, RuleTable& afterDialog) {
    // If tests its condition when the reply arrives, not when the request is sent. A player who
    // has closed the pet popup meanwhile does not get the hatching tab.
    const Step refreshHatching =
        Send<QFReqPetHatchingState>().OnSuccess(If(IsOpen(PET_MANAGE_POPUP_STATE), ShowHatchingTab));
    // Always comes first and does not end the list, so the slots are fetched again for any code.
    // The two named codes add a toast; another code gets no message from this list.
    requests.For("QFReqPetHatchingSlotBuy")
        .Always(refreshHatching)
        .On(FAILURE_PET_HATCHING_SLOT_ALREADY_OPENED, Toast("QFNetError_FAILURE_PET_HATCHING_SLOT_ALREADY_OPENED"))
        .On(FAILURE_PET_HATCHING_NEED_TO_OPEN_PREVIOUS_SLOT,
            Toast("QFNetError_FAILURE_PET_HATCHING_NEED_TO_OPEN_PREVIOUS_SLOT"));
    // The same pattern: a fetch for any code, and a toast only for the named one.
    requests.For("QFReqPetHatchingComplete")
        .Always(refreshHatching)
        .On(FAILURE_PET_HATCHING_CANNOT_COMPLETE, Toast("QFNetError_FAILURE_PET_HATCHING_CANNOT_COMPLETE"));
    // The confirmation popup is closed before the fetch, so it is gone when the hatching tab is
    // shown again.
    requests.For("QFReqPetHatchingForcedFinish")
        .Always(Close(PET_EGG_HATCH_FORCED_POPUP_STATE), refreshHatching)
        .On(FAILURE_PET_HATCHING_ALREADY_STATE_FINISHED,
            Toast("QFNetError_FAILURE_PET_HATCHING_ALREADY_STATE_FINISHED"))
        .On(FAILURE_PET_HATCHING_INVALID_FORCED_FINISH, Toast("QFNetError_FAILURE_PET_HATCHING_INVALID_FORCED_FINISH"));

    // The first code has had the pets fetched already, as a stale cache.
    requests.For("QFReqPetBossSetting")
        .On(FAILURE_PET_NOT_YOURS, Toast("QFNetError_FAILURE_PET_NOT_YOURS"))
        .Always(Send<QFReqPetList>().OnSuccess(Close(PET_REPRESENT_POPUP_STATE)))
        .On(FAILURE_PET_BOSS_LIMIT_EXCESS, ToastLeaderPetLimit)
        .On(FAILURE_PET_BOSS_SETTING_DUPLICATED_PET_ID, Toast("QFNetError_FAILURE_PET_BOSS_SETTING_DUPLICATED_PET_ID"));

    // Both lists close the pet popup without waiting for the reply; they differ in what is
    // fetched, the pets or the tickets.
    afterDialog.For("QFReqPetCombination").Always(Send<QFReqPetList>(), Close(PET_MANAGE_POPUP_STATE));
    afterDialog.For("QFReqTicketChange").Always(Send<QFReqTicketList>(), Close(PET_MANAGE_POPUP_STATE));
}

}  // namespace

// Call this once for a policy: a second call would name the same requests again, and
// RuleTable::For throws on a name that it already has.
void AddHeroRules(ErrorPolicy& policy) {
    // These lists are for requests whose reply never came. Whether the server carried them out is
    // unknown, so they end in a new login rather than a second try.
    policy.lostReplies.For({"QFReqPetHatchingComplete", "QFReqPetHatchingForcedFinish", "QFReqPetHatchingSlotBuy"})
        .Always(LogInAgainAfterLostReply);
    // The same requests that clear the hall's action when refused clear it here too, before the
    // login begins.
    policy.lostReplies
        .For({"QFReqUnitEvolution", "QFReqUnitAwaken", "QFReqUnitBreakout", "QFReqUnitPowerup", "QFReqGoodsSale",
              "QFReqUnitAwakenCancel", "QFReqEquipmentMount", "QFReqEquipmentUNMount", "QFReqJewelMount",
              "QFReqJewelUNMount", "QFReqRuneMount", "QFReqRuneUnmount"})
        .Always(ClearHallAction, LogInAgainAfterLostReply);
    // The functions share one signature, so they can be called in a loop. Their order does not
    // matter, since no request is named twice in the same table. A request may stand in several
    // tables: QFReqGoodsSale is in lostReplies, requests and afterDialog.
    for (const auto add : {AddHeroes, AddEquipment, AddJewels, AddRunes, AddPets})
        add(policy.requests, policy.afterDialog);
}

}  // namespace gh::ServerErrors
