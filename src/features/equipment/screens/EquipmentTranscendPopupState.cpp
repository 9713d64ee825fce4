/*
 * Runs a joining as a small state machine. A tapped piece becomes selected_equipment, and
 * confirming it in the quick view makes it material_equipment and moves the state from
 * CHOICE_MATERIAL to TRANSCEND_READY. The button then sends both ids and sets TRANSCENDING, which
 * locks input. StartPowerUpAniAndEffect plays the outcome, passes through TRANSCEND_RESULT and
 * ends in CHOICE_MATERIAL again. Texts, prices and the button are derived from the state, the two
 * pieces and the stone ticks, so set these first and then call CommonUpdate, or UpdateUI if marks
 * in the list change too.
 */
#include "features/equipment/screens/EquipmentTranscendPopupState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/Toggle.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/TranscendMaterials.h"
#include "features/equipment/requests/QFReqEquipmentTranscend.h"
#include "features/equipment/screens/EquipmentTranscendGuidePopupState.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/items/GearReplies.h"
#include "features/items/ItemDB.h"
#include "features/items/ItemIcon.h"
#include "features/items/ItemScrollList.h"
#include "features/items/TakingOff.h"
#include "features/jewels/screens/JewelAllUnmountConfirmPopupState.h"
#include "lobby/GameUIResourceBar.h"
#include "net/QFNetwork.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/ScreenEffect.h"
#include "ui/TextColors.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace transcend {

const PopupClass<EquipmentTranscendPopupState> registered("Popup_EquipTranscendDisplay");

// Paths within the popup's prefab. kTarget and kMaterial are the two slots that CoroutineAni draws
// together, so it expects them to share a parent: it mixes their local positions.
constexpr std::string_view kLeft = "EquipTranscendUI/02Left/", kTarget = "EquipTranscendUI/02Left/02Material/0",
                           kMaterial = "EquipTranscendUI/02Left/02Material/1",
                           kTip = "EquipTranscendUI/02Left/05ExpectInfo/01Text_Notice",
                           kRates = "EquipTranscendUI/04BonusRewardInfoNoticePopup",
                           kButton = "EquipTranscendUI/03Right_Equip/04Button/Button_On";
// Rates in the data count this many units to one percent: 250,000 is shown as 25%. The integer
// division drops what is left over.
constexpr int32_t kPercent = 10'000;

int32_t Stones(int32_t rscId) {
    return UserStat::MyStat().GetStateResourceCount(QFGoodsType::Type::POWERUP_STONE_BREAKOUT, rscId);
}

void Toast(std::string_view key) {
    GameUI::ToastPopupMessegeWithTextID(key);
}

int32_t Limit() {
    return Game::RSC().general->equipment_transcend_limit;
}

// With a limit of 3, steps 1 and 2 get the ordinary name and step 3 gets the name of the last
// step.
std::string NameOfStep(int32_t step) {
    return LocalizedText::Get(step < Limit() ? "EquipTranscendUIPopupState_Transcend"
                                             : "EquipTranscendUIPopupState_LastTranscend");
}

}  // namespace transcend
}  // namespace

// --- Its life

EquipmentTranscendPopupState::EquipmentTranscendPopupState() {
    bars = {.energy = false,
            .points = {GameUI::SetVisibleTranscendStoneUI},
            .frame = true,
            .titleKey = "EquipTranscendUIPopupState_Title"};
}

void EquipmentTranscendPopupState::OpenPopup(const Piece& target) {
    Game::Push<EquipmentTranscendPopupState>({.target = target});
}

// Sets up ticks and handlers only. The texts and the list are filled by OnTop.
void EquipmentTranscendPopupState::Start() {
    state = States::CHOICE_MATERIAL;
    SetStones(false, false);
    // Each toggle passes itself first and its rival second, so that one handler can serve both and
    // clear the other tick.
    Get<Toggle>(std::string(kStone) + "/CheckMark").onChange.Set(this, [this] { OnStone(kStone, kBlessedStone); });
    Get<Toggle>(std::string(kBlessedStone) + "/CheckMark").onChange.Set(this, [this] {
        OnStone(kBlessedStone, kStone);
    });
    BindTap(transcend::kButton, &EquipmentTranscendPopupState::OnTranscendButton);
    BindClick("EquipTranscendUI/Cancel_Button", &EquipmentTranscendPopupState::CommonClose);
    SetActive(transcend::kRates, false);
    // The table of bonus rates is visible only while the finger or button is held down on this
    // area.
    BindInput("EquipTranscendUI/BonusRewardInfo", [this](const POINTER_INFO& pointer) {
        if (pointer.event == PointerEvent::PRESS)
            SetActive(transcend::kRates, true);
        else if (pointer.IsLift())
            SetActive(transcend::kRates, false);
    });
    HelpPopupState::SetHelpBtn(popupRootObject, "EquipTranscendUI/HelpButton",
                               HelpPopupState::MenuIndex::Equip_Transcend);
    ExplainOnce();
}

// The delay leaves time for this popup to be closed again. In that case the guide is neither shown
// nor marked as known, so it comes up at the next opening.
void EquipmentTranscendPopupState::ExplainOnce() {
    auto& isKnown = UserDataManager::CommonData().IsEquipmentTranscendTutorial;
    if (isKnown()) return;
    GameUI::DelayedAction(
        [&isKnown] {
            if (!Game::IsStackedSubGameState(kId)) return;
            Game::Push<EquipmentTranscendGuidePopupState>();
            isKnown.Set(true);
        },
        0.1f);
}

// The list is rebuilt here, not just marked anew, because the pieces that may serve as material
// can have changed while another screen lay on top.
void EquipmentTranscendPopupState::OnTop() {
    CommonUpdate();
    SetScrollList();
}

void EquipmentTranscendPopupState::End() {
    // SetButton took these locks when the joining began. If the popup goes away in the middle of
    // it, no later SetButton call would release them and the game would stay deaf to touches.
    if (state == States::TRANSCENDING) {
        GameUI::TopShopButtonLock = false;
        GameUI::UnlockInput();
    }
    state = States::INIT;
    material_equipment = selected_equipment = nullptr;
    GearReplies::TellListChanged();
}

// Goes back one layer at a time: first the result view, then the quick view of a material, then
// the popup itself. The references outlive hiding, hence the test for being active as well.
void EquipmentTranscendPopupState::OnPressBackKey() {
    if (target_equip_info_popup && target_equip_info_popup->Object().ActiveSelf()) {
        target_equip_info_popup->Hide();
        state = States::CHOICE_MATERIAL;
        return UpdateUI();
    }
    if (selected_equip_info_popup && selected_equip_info_popup->Object().ActiveSelf()) {
        selected_equip_info_popup->Hide();
        return Deselect();
    }
    CommonClose();
}

void EquipmentTranscendPopupState::CommonClose() {
    // A joining under way can't be left by the cancel button or the back key, since its reply
    // still has to be played here.
    if (state == States::TRANSCENDING) return;
    GearReplies::RunHallAction();
    Close(false);
}

// --- Costs and chances

const EquipmentTranscendCost* EquipmentTranscendPopupState::GetCost() const {
    // The row is that of the step to come: a piece joined once looks up step 2 for its quality.
    // Callers must expect null and then show no price and start nothing.
    const Equipment* row = Target().RSC();
    return row ? Game::RSC().equipment_transcend_cost->Get(Target().transcend_count + 1, row->equipment_quality)
               : nullptr;
}

// Adds the bonus for this step to the ticked stone's base rate. Both are cut to whole percents
// before adding: 300,000 and 50,000 give 30 + 5 = 35. With no stone ticked only the bonus remains.
int32_t EquipmentTranscendPopupState::GetCurrentTranscendRate() const {
    const auto* cost = GetCost();
    const int32_t base = !cost ? 0 : Uses(kStone) ? cost->rate : Uses(kBlessedStone) ? cost->bless_rate : 0;
    return base / transcend::kPercent +
           UserStat::MyStat().EquipTrascendBonusRate(Target().transcend_count + 1) / transcend::kPercent;
}

bool EquipmentTranscendPopupState::Uses(std::string_view stone) const {
    return Get<Toggle>(std::string(stone) + "/CheckMark").IsOn();
}

void EquipmentTranscendPopupState::SetStones(bool plain, bool blessed) {
    Get<Toggle>(std::string(kStone) + "/CheckMark").ShowOn(plain);
    Get<Toggle>(std::string(kBlessedStone) + "/CheckMark").ShowOn(blessed);
}

// One kind of stone pays. This answers changes of the toggle.
void EquipmentTranscendPopupState::OnStone(std::string_view stone, std::string_view other) {
    // A tick holds only if the stones suffice. With 5 needed, owning 5 keeps it and clears the
    // rival, while owning 3 takes it back and leaves the rival as it was. Without a cost row the
    // tick is taken back silently. Unticking skips both branches and just refreshes the chance and
    // the button.
    const auto* cost = GetCost();
    if (Uses(stone) && cost) {
        const bool isBlessed = stone == kBlessedStone;
        const bool isEnough = isBlessed
                                  ? transcend::Stones(UserStat::BLESSED_TRANSCEND_STONE) >= cost->bless_stone_amount
                                  : transcend::Stones(UserStat::TRANSCEND_STONE) >= cost->stone_amount;
        if (isEnough)
            transcend::Toast(isBlessed ? "EquipmentTranscendPopupState_ExplainUseBlessedStone"
                                       : "EquipmentTranscendPopupState_ExplainUseStone");
        else
            transcend::Toast(isBlessed ? "EquipmentTranscendPopupState_NotEnoughBlessedStone"
                                       : "EquipmentTranscendPopupState_NotEnoughStone");
        Get<Toggle>(std::string(stone) + "/CheckMark").ShowOn(isEnough);
        if (isEnough) Get<Toggle>(std::string(other) + "/CheckMark").ShowOn(false);
    } else if (Uses(stone)) {
        Get<Toggle>(std::string(stone) + "/CheckMark").ShowOn(false);
    }
    CommonUpdate();
}

// --- What is shown

void EquipmentTranscendPopupState::CommonUpdate() {
    SetCost();
    SetInfoText();
    SetButton();
}

// For changes that touch the marks in the list. It hands the list its filter again instead of
// building it anew as SetScrollList does.
void EquipmentTranscendPopupState::UpdateUI() {
    CommonUpdate();
    MaterialList().SetIconInfoFilterDelegate({this, &EquipmentTranscendPopupState::ItemListBaseFilter});
}

// Nothing costs anything until there is a piece to join.
void EquipmentTranscendPopupState::SetCost() {
    // In every state but TRANSCEND_READY the pointer is null, which empties both stone texts and
    // hides the gold price, also while the joining runs.
    const auto* cost = state == States::TRANSCEND_READY ? GetCost() : nullptr;
    const auto show = [&](std::string_view stone, int32_t needed, int32_t owned) {
        // Needing 1,200 stones gives "x1,200", with kTooLittle put in front if fewer are owned.
        SetText(std::string(stone) + "/Text_Empty",
                cost ? Format("{0}x{1:N0}", owned < needed ? kTooLittle : "", needed) : "");
    };
    show(kStone, cost ? cost->stone_amount : 0, transcend::Stones(UserStat::TRANSCEND_STONE));
    show(kBlessedStone, cost ? cost->bless_stone_amount : 0, transcend::Stones(UserStat::BLESSED_TRANSCEND_STONE));
    const std::string price = std::string(transcend::kButton) + "/CurrencyText";
    SetActive(price, cost != nullptr);
    if (cost) Get<CurrencyText>(price).SetCost(QFGoodsType::Type::GOLD, cost->gold_amount);
}

void EquipmentTranscendPopupState::SetInfoText() {
    const int32_t next = Target().transcend_count + 1;
    const std::string bonus = std::string(transcend::kLeft) + "04BonusText/";
    Get<ItemIcon>(transcend::kTarget).SetItem(given.target);
    // Emptied first, so that a target which can't go further doesn't keep the line of its previous
    // step.
    SetText(bonus + "Text", "");
    if (Target().canTranscend())
        SetText(bonus + "Text",
                Format("[#A2FF00]++{0} {1}  [#FFFFFF]{2}  [#A2FF00]+{3}%", next, transcend::NameOfStep(next),
                       LocalizedText::Get("EquipTranscendUIPopupState_CurrentBonusProbability"),
                       GetCurrentTranscendRate()));
    const auto* cost = GetCost();
    // What a failure would add to later chances depends on the ticked stone. Without a tick it is
    // 0 and the line stays empty.
    const int32_t saved = !cost ? 0 : Uses(kStone) ? cost->save_rate : Uses(kBlessedStone) ? cost->bless_save_rate : 0;
    if (saved > 0)
        SetTextById(bonus + "Fail_Bonus_Text", "EquipTranscendUIPopupState_AddBonusWhenFailed",
                    saved / transcend::kPercent);
    else
        SetText(bonus + "Fail_Bonus_Text", "");
    ShowBonusRates();

    // From here on the animation owns the tip and the material slot. CoroutineAni writes the
    // outcome into the tip and then calls SetAni, which comes through here. Without this return
    // the outcome would be overwritten at once.
    if (state == States::TRANSCENDING || state == States::TRANSCEND_RESULT) return;
    Get<ItemIcon>(transcend::kMaterial).SetItem(material_equipment);
    const bool isReady = state == States::TRANSCEND_READY;
    // The order decides. With a limit of 3, a target at 3 has next = 4 and gets the first text
    // whatever is selected. A target at 2 asks for a material and, once one is selected, warns of
    // the last step whether or not it is confirmed.
    SetTextById(transcend::kTip,
                next > transcend::Limit()    ? "EquipTranscendUIPopupState_SummaryTranscendAtCannotMoreTranscend"
                : !selected_equipment        ? "EquipTranscendUIPopupState_ChoiceMaterial"
                : next == transcend::Limit() ? "EquipTranscendUIPopupState_SummaryTranscendAtLastTranscend"
                : isReady                    ? "EquipTranscendUIPopupState_SummaryTranscend"
                                             : "EquipTranscendUIPopupState_SummaryTranscendMaterial");
}

void EquipmentTranscendPopupState::ShowBonusRates() {
    constexpr int32_t kRows = 3;
    // The layout has rows Info01 to Info03, so a higher limit must not run past them.
    for (int32_t step = 1; step <= std::min(transcend::Limit(), kRows); ++step) {
        const std::string row = Format("{0}/Info0{1}", transcend::kRates, step);
        SetText(row + "/Text_Plus", Format("++{0} {1}", step, transcend::NameOfStep(step)));
        SetText(row + "/Text_Num",
                Format("+{0}%", UserStat::MyStat().EquipTrascendBonusRate(step) / transcend::kPercent));
    }
}

// Input is locked exactly while the state is TRANSCENDING, so each change of state has to be
// followed by a call that ends up here. During the joining no reason is given, as the lock already
// keeps taps away.
void EquipmentTranscendPopupState::SetButton() {
    const bool runs = state == States::TRANSCENDING;
    GameUI::TopShopButtonLock = runs;
    if (runs)
        GameUI::LockInput();
    else
        GameUI::UnlockInput();
    const std::string_view reason = runs ? "" : WhyNotYet();
    CloseFor(transcend::kButton, reason.empty() ? "" : LocalizedText::Get(reason));
}

// Names the first obstacle only, from the lasting to the easily mended: the target is at its end,
// no material is confirmed, no stone is ticked.
std::string_view EquipmentTranscendPopupState::WhyNotYet() const {
    if (!Target().canTranscend()) return "EquipTranscendUIPopupState_CannotTranscendTarget";
    if (state != States::TRANSCEND_READY) return "EquipTranscendUIPopupState_ChoiceMaterial";
    return Uses(kStone) || Uses(kBlessedStone) ? "" : "EquipTranscendUIPopupState_NotCheckedStone";
}

// --- The list of materials

ItemScrollList& EquipmentTranscendPopupState::MaterialList() const {
    return Get<ItemScrollList>("EquipTranscendUI/03Right_Equip/01EquipListBox/ItemList/01ItemList");
}

void EquipmentTranscendPopupState::SetScrollList() {
    const auto items = ItemList::Of(TranscendMaterialsFor(Target()));
    // With no material to offer, the list is hidden and this object stands in its place.
    SetActive("EquipTranscendUI/03Right_Equip/01EquipListBox/Loading", items->things.empty());
    ItemScrollList::SortItemList(*items, ItemScrollList::ITEM_SORT_TYPE::ALL_TYPE);
    ItemScrollList& list = MaterialList();
    list.Object().SetActive(!items->things.empty());
    list.Clear(false);
    // Both delegates are in place before the items arrive, so entries are marked and tappable from
    // the start.
    list.SetIconInfoTapDelegate({this, &EquipmentTranscendPopupState::OnItemSlot});
    list.SetIconInfoFilterDelegate({this, &EquipmentTranscendPopupState::ItemListBaseFilter});
    list.SetItemList(ItemScrollList::ITEM_SCROLL_TYPE::Equipment, items);
}

// Works out one entry's marks from the present state. Once a material is confirmed the other
// entries are dimmed, and they stay so during the joining.
void EquipmentTranscendPopupState::ItemListBaseFilter(ItemIconInfo& entry) {
    if (!entry.m_item) return;
    entry.SetItem(entry.m_item);
    const bool hasMaterial = state == States::TRANSCEND_READY || state == States::TRANSCENDING;
    entry.bBlind = hasMaterial && entry.m_item != material_equipment;
    entry.bNew = ItemDB::Instance().IsNewExist(*entry.m_item);
    entry.bSelect = selected_equipment && entry.m_item == selected_equipment;
}

void EquipmentTranscendPopupState::OnItemSlot(ItemIconInfo& entry) {
    const auto piece = std::dynamic_pointer_cast<QFEquipmentInstance>(entry.m_item);
    // Taps during TRANSCEND_RESULT are dropped too: input is open again by then, but the outcome
    // is still being shown.
    if (!piece || state == States::TRANSCENDING || state == States::TRANSCEND_RESULT) return;
    QFSound::PlaySE(kClick);
    selected_equipment = piece;
    if (ItemDB::Instance().IsNewExist(*piece)) ItemDB::Instance().RemoveNewItem(*piece, false);
    // Tapping the confirmed material again gives it up without opening the quick view.
    if (state == States::TRANSCEND_READY && piece == material_equipment) {
        state = States::CHOICE_MATERIAL;
        material_equipment = nullptr;
        return UpdateUI();
    }
    // The result view opens on the left as well, so it has to make room for the quick view.
    if (target_equip_info_popup) target_equip_info_popup->Hide();
    EquipmentInfoSimplePopup::OnOpen(Get("Left_ShortInfo"), "Popup_EquipInfoUI_Short", selected_equip_info_popup,
                                     SubMiniPopup::POSITION_STATE::LEFT,
                                     {.piece = piece,
                                      .target = given.target,
                                      .onOk = [this](const Piece&) { OnMaterialChosen(); },
                                      .onClose = [this](const Piece&) { Deselect(); }});
    UpdateUI();
}

// Falls back to the confirmed material: if A is confirmed and B is only looked at, closing B
// selects A again. With nothing confirmed the selection becomes empty.
void EquipmentTranscendPopupState::Deselect() {
    selected_equipment = material_equipment;
    UpdateUI();
}

void EquipmentTranscendPopupState::OnMaterialChosen() {
    if (!Target().canTranscend()) {
        transcend::Toast("EquipTranscendUIPopupState_CannotTranscendTarget");
        return Deselect();
    }
    // The piece is captured by value, because the jewel question may be answered later, when
    // selected_equipment could already point elsewhere.
    const auto choose = [this, piece = selected_equipment] {
        material_equipment = selected_equipment = piece;
        state = States::TRANSCEND_READY;
        UpdateUI();
    };
    // A piece with jewels in it becomes the material only after the player agrees in the confirm
    // popup. Refusing there deselects it.
    if (!selected_equipment->isMountedJewel()) return choose();
    JewelAllUnmountConfirmPopupState::OpenPopup(selected_equipment, choose, [this] { Deselect(); });
}

// --- Joining

void EquipmentTranscendPopupState::OnTranscendButton() {
    QFSound::PlaySE(kClick);
    const auto* cost = GetCost();
    // Stones were checked when they were ticked, so only the gold is left to check before anything
    // is sent.
    if (!cost || !TakingOff::HasGold(cost->gold_amount)) return;
    for (const auto& quickView : {target_equip_info_popup, selected_equip_info_popup}) {
        if (quickView) quickView->Hide();
    }
    StartRoutine(StartTranscend());
}

// Expects a confirmed material, which reaching TRANSCEND_READY guarantees. If the request
// succeeds, the state stays TRANSCENDING until CoroutineAni ends it. If the request itself fails,
// the material is kept and UpdateUI unlocks input for another try.
Routine EquipmentTranscendPopupState::StartTranscend() {
    // Read before the ticks can be cleared by SetAni(false). 1 pays with blessed stones, 0 with
    // plain ones.
    const int32_t useBless = Uses(kBlessedStone) ? 1 : 0;
    selected_equipment = nullptr;
    SetAni(true);
    const auto request =
        QFNetwork::RequestPacket<QFReqEquipmentTranscend>(Target().id, material_equipment->id, useBless);
    co_await request->Finished();
    if (request->isSucces) co_return;
    state = States::TRANSCEND_READY;
    selected_equipment = material_equipment;
    UpdateUI();
}

// Enters or leaves the joining. When leaving, the ticks and the material are cleared before the
// refresh, for the next joining starts with a fresh choice, and the list is rebuilt from the
// pieces that are left.
void EquipmentTranscendPopupState::SetAni(bool runs) {
    state = runs ? States::TRANSCENDING : States::TRANSCEND_RESULT;
    if (!runs) {
        SetStones(false, false);
        material_equipment = nullptr;
    }
    CommonUpdate();
    if (!runs) SetScrollList();
}

void EquipmentTranscendPopupState::StartPowerUpAniAndEffect(bool success, const Piece& before, const Piece& after) {
    // The reply may come when this popup is already closed, and then there is nothing to play on.
    if (!IsOpen()) return;
    m_aniCoroutine.Stop();
    m_aniCoroutine = StartRoutine(CoroutineAni(success, before, after));
}

// The request has let touches through again before its reply was read.
Routine EquipmentTranscendPopupState::CoroutineAni(bool success, Piece before, Piece after) {
    constexpr float kStep = 1, kSpark = 1.5f;
    // Locked again here, and released by SetButton through SetAni(false) below.
    GameUI::LockInput();
    const std::string stage = std::string(transcend::kLeft) + "00Eff";
    QFSound::PlaySE("EquipTranscend_start");
    const Ref<GameObject> spark = PlayScreenEffect(
        Get(stage), success ? "Prefabs/UIEffect/equipTranscend_success" : "Prefabs/UIEffect/equipTranscend_failure",
        -1);
    co_await Seconds(kStep);

    // The two become one in the middle.
    GameObject &target = Get(transcend::kTarget), &material = Get(transcend::kMaterial);
    // Keeps the target's old place and moves it halfway: from x = 0 with the material at x = 200
    // it goes to 100. The old place is put back after the outcome.
    const Vector3 place = std::exchange(target.localPosition, (target.localPosition + material.localPosition) * 0.5f);
    material.SetActive(false);
    co_await Seconds(kStep);
    QFSound::PlaySE(success ? "EquipTranscend_success" : "EquipTranscend_fail");
    co_await Seconds(kSpark);
    const std::string end = stage + (success ? "/Success" : "/Fail");
    SetActive(end, true);
    if (success)
        SetTextById(transcend::kTip, "EquipTranscendUIPopupState_SuccessTranscend", after->transcend_count);
    else
        SetTextById(transcend::kTip, "EquipTranscendUIPopupState_FailTranscendAddedBonusRate");
    co_await Seconds(kStep);
    // Comes 1 + 1 + 1.5 + 1 = 4.5 seconds after the start and makes input possible again.
    SetAni(false);
    // A failure opens no result view, so its text gets one more second before UpdateUI replaces
    // it.
    if (!success) co_await Seconds(kStep);
    target.localPosition = place;
    material.SetActive(true);
    SetActive(end, false);
    if (spark) spark->Destroy();
    if (success) co_return ShowResult(before, after);
    state = States::CHOICE_MATERIAL;
    UpdateUI();
}

void EquipmentTranscendPopupState::ShowResult(const Piece& before, const Piece& after) {
    EquipmentInfoSimplePopup::OnOpen(Get("Result_ShortInfo"), "Popup_EquipInfoUI_Short", target_equip_info_popup,
                                     SubMiniPopup::POSITION_STATE::LEFT,
                                     {.piece = after, .before = before, .onClose = [this](const Piece&) {
                                          // Until this view is closed the state stays
                                          // TRANSCEND_RESULT, which keeps OnItemSlot from taking a
                                          // new material.
                                          state = States::CHOICE_MATERIAL;
                                          UpdateUI();
                                      }});
    if (QFChatUI* chat = QFChatUI::Instance()) chat->TriggerNotify(QFChatUI::GotType::EquipmentTranscend);
}

}  // namespace gh
