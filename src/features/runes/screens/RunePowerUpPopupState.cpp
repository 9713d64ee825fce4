#include "features/runes/screens/RunePowerUpPopupState.h"

#include <string>
#include <utility>

#include "app/Game.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/Toggle.h"
#include "engine/text/JSONObject.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/items/ItemDB.h"
#include "features/items/ItemIcon.h"
#include "features/items/ItemScrollList.h"
#include "features/items/TakingOff.h"
#include "features/runes/RuneManager.h"
#include "features/runes/requests/QFReqRunePowerup.h"
#include "features/summons/SummonLimit.h"
#include "lobby/GameUIResourceBar.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/TextColors.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<RunePowerUpPopupState> registered("Popup_RunePowerUp");

constexpr std::string_view kGrid = "RunePowerUp/02Right_Jewel/01JewelInfoBox/ItemList/01ItemList",
                           kEmpty = "RunePowerUp/02Right_Jewel/01JewelInfoBox/02Text_Empty",
                           kWork = "RunePowerUp/02Right_Jewel/07CombineAlchemy_Button",
                           kInfoSwitch = "RunePowerUp/02Right_Jewel/00PowerUpStone/ToggleBtn",
                           kStones = "RunePowerUp/02Right_Jewel/09B_PowerUpStoneGroup",
                           kGauge = "RunePowerUp/03RuneLevel", kBusy = "BACK_CLICK",
                           kInfoPopup = "Popup_RuneInfoUI_Short";
constexpr Color kNow = Color::FromBytes(255, 241, 255), kGained = Color::FromBytes(0, 255, 0);
constexpr float kTargetSize = 120, kMaterialSize = 100;

std::string SlotOf(size_t place) {
    return Format("RunePowerUp/01Left/02Material/{0}", place);
}

Preference<bool>& IsInfoOn() {
    return UserDataManager::CurrentUserData()->isRuneOptionInfo;
}

}  // namespace

void RunePowerUpPopupState::RunePowerUpInfo::SetInfo(int32_t level, JSONRef json) {
    powerUpLv = level;
    optionType = static_cast<QFRuneInstance::RUNE_OPTION>(json["option_up"].Int32());
    qualityUp = json["quality_up"].Bool();
    baseRscId = json["rune_rsc_id_base"].Int32();
    newRscId = json["rune_rsc_id_new"].Int32();
}

// --- Its life

void RunePowerUpPopupState::OnOpen(int64_t runeId) {
    Game::Popup<RunePowerUpPopupState>().m_targetRuneId = runeId;
    Game::PushSubGameState(kId);
}

void RunePowerUpPopupState::Start() {
    bars = {.energy = false,
            .points = {GameUI::SetVisibleBlessPowerStoneUI},
            .frame = true,
            .titleKey = "RunePowerUpPopupState_Title"};
    m_plan.target = m_targetRuneId > 0 ? RuneManager::GetRune(m_targetRuneId, UserStat::MyStat().Userid) : nullptr;

    BindClick("RunePowerUp/02Right_Jewel/02Cancel_Button", &RunePowerUpPopupState::OnClose);
    BindClick(kWork, &RunePowerUpPopupState::OnPowerUp);
    for (size_t place = 0; place <= RunePowerUpPlan::powerupRuneMaterialCount; ++place)
        BindClick(SlotOf(place), [this, place] { OnSlot(place); });

    auto& info = Get<Toggle>(kInfoSwitch);
    info.ShowOn(IsInfoOn()());
    info.onChange.Set([this](Control& changed) { OnRuneInfo(changed.As<Toggle>().IsOn()); });
    auto& stones = Get<Toggle>(std::string(kStones) + "/ToggleBtn");
    stones.ShowOn(false);
    stones.onChange.Set([this](Control& changed) { OnBlessStone(changed.As<Toggle>().IsOn()); });
    HelpPopupState::SetHelpBtn(RootObj(), "RunePowerUp/HelpButton", HelpPopupState::MenuIndex::Rune_Powerup);
}

void RunePowerUpPopupState::OnTop() {
    if (m_isAni) return;
    CommonUpdate();
    SetScrollList();
}

void RunePowerUpPopupState::OnPressBackKey() {
    if (m_runeInfoPopup && m_runeInfoPopup->IsShown()) return m_runeInfoPopup->Hide();
    OnClose();
}

void RunePowerUpPopupState::OnClose() {
    if (!m_isAni) Close(false);
}

void RunePowerUpPopupState::End() {
    SetAni(false);
    m_isPlaying = m_blessStoneCheck = false;
    if (RuneInfoSimplePopupState* shown = std::exchange(m_runeInfoPopup, nullptr)) shown->Clear();
    ClearEffects();
    m_plan = {};
    m_targetRuneId = 0;
}

void RunePowerUpPopupState::SetAni(bool busy) {
    if (m_isAni != busy) GameUI::TopShopButtonLock = busy;
    m_isAni = busy;
    SetActive(kBusy, busy);
}

// --- What depends on the choice

void RunePowerUpPopupState::CommonUpdate() {
    ShowSlots();
    ShowCost();
    SetProgressBar();
    SetInfoText();
    SetButton();
}

void RunePowerUpPopupState::ShowCost() const {
    Get<CurrencyText>(std::string(kWork) + "/CurrencyText").SetCost(QFGoodsType::Type::GOLD, m_plan.GetCost());
    const int32_t stones = m_plan.GetBlessStoneCost();
    SetText(std::string(kStones) + "/Text",
            Format("{0}x{1}", UserStat::MyStat().BlessedEquipPowerupStone() < stones ? kTooLittle : "", stones));
}

// An empty slot says what belongs there. The next one to be filled shines.
void RunePowerUpPopupState::ShowSlots() const {
    const size_t next = m_plan.target ? m_plan.materials.size() + 1 : 0;
    for (size_t place = 0; place <= RunePowerUpPlan::powerupRuneMaterialCount; ++place) {
        const ObjectPart slot(Get(SlotOf(place)));
        const Rune rune = place == 0                         ? m_plan.target
                          : place <= m_plan.materials.size() ? m_plan.materials[place - 1]
                                                             : nullptr;
        slot.SetActive("Text", !rune);
        slot.SetActive("Light", place == next);
        auto& icon = slot.Get<ItemIcon>("Icon");
        icon.Clear();
        if (!rune) continue;
        const float size = place == 0 ? kTargetSize : kMaterialSize;
        icon.SetItem(rune);
        icon.SetSize(size, size);
    }
}

void RunePowerUpPopupState::SetProgressBar() const {
    SetActive(kGauge, m_plan.target != nullptr);
    if (m_plan.target)
        ShowGauge(m_plan.GetLevelUpByMaterial(), static_cast<double>(m_plan.Experience()),
                  m_plan.IsLevelUp() ? kGained : kNow);
}

void RunePowerUpPopupState::ShowGauge(int32_t level, double experience, Color color) const {
    const ObjectPart gauge(Get(kGauge));
    const float share = RunePowerUpPlan::ShareOf(level, experience);
    gauge.Get<ProgressBar>("02GaugeBar").value = share;
    gauge.SetText("02GaugeBar/EXP_TextNum", Format("{0:F1}%", share * 100));
    gauge.Get<SpriteText>("01Text_Lv").color = color;
    gauge.SetText("01Text_Lv", QFServerManager::IsChinaServerAndLanguage()
                                   ? LocalizedText::Get("Common_LevelForVorad", level)
                                   : Format("Lv.{0}", level));
}

void RunePowerUpPopupState::SetInfoText() const {
    if (!m_plan.target) return Tell(LocalizedText::Get("RunePowerUpPopupState_SelectTarget"));
    if (m_plan.target->IsMaxLv()) return Tell(LocalizedText::Get("RunePowerUpPopupState_RuneIsMaxLv"));
    if (!m_plan.IsLevelUp()) return Tell(LocalizedText::Get("RunePowerUpPopupState_RunePowerUpTip"));
    Tell(RunePowerUpPlan::OptionChance(*m_plan.target, m_blessStoneCheck),
         RunePowerUpPlan::QualityChance(*m_plan.target));
}

void RunePowerUpPopupState::Tell(std::string_view first, std::string_view second) const {
    SetText("RunePowerUp/04Text/01Text_Tip", first);
    SetText("RunePowerUp/04Text/02Text_Bonus", second);
    SetActive("RunePowerUp/04Text/02Text_Bonus", !second.empty());
}

void RunePowerUpPopupState::SetButton() const {
    const std::string_view reason = WhyNot();
    CloseFor(kWork, reason.empty() ? "" : LocalizedText::Get(reason));
    SummonLimit::Show(*this, "RunePowerUp/02Right_Jewel/Text_Limit_vorad", SummonLimit::Action::RUNE_POWERUP, 0);
}

std::string_view RunePowerUpPopupState::WhyNot() const {
    if (!m_plan.target) return "RunePowerUpPopupState_TipSelectTarget";
    if (m_plan.target->IsMaxLv()) return "RunePowerUpPopupState_RuneIsMaxLv";
    return m_plan.materials.empty() ? "RunePowerUpPopupState_EmptyMaterial" : "";
}

// --- The list: first it offers targets, then materials

std::vector<RunePowerUpPopupState::Rune> RunePowerUpPopupState::ListRunes() const {
    std::vector<Rune> listed;
    const auto* owned = RuneManager::GetRuneDic(UserStat::MyStat().Userid);
    if (!owned || (m_plan.target && m_plan.target->IsMaxLv())) return listed;
    for (const Rune& rune : owned->Values()) {
        if (rune->IsMounted() || (m_plan.target && rune->id == m_plan.target->id)) continue;
        if (m_plan.target ? !rune->isLock : !rune->IsMaxLv()) listed.push_back(rune);
    }
    return listed;
}

void RunePowerUpPopupState::SetScrollList() {
    constexpr int kFewestRows = 5;
    auto& grid = Get<ItemScrollList>(kGrid);
    const auto runes = ListRunes();
    const auto items =
        ItemList::Of(std::vector<ItemScrollList::Shared>(runes.begin(), runes.end()), kFewestRows * grid.ColumnCount());
    ItemScrollList::SortItemList(*items, ItemScrollList::ITEM_SORT_TYPE::ALL_TYPE);
    grid.Clear(false);
    grid.SetIconInfoTapDelegate({this, &RunePowerUpPopupState::OnItemSlot});
    grid.SetIconInfoFilterDelegate({this, &RunePowerUpPopupState::ItemListBaseFilter});
    grid.SetItemList(ItemScrollList::ITEM_SCROLL_TYPE::Rune, items);

    SetActive(kEmpty, runes.empty());
    SetTextById(kEmpty, m_plan.target && m_plan.target->IsMaxLv() ? "RunePowerUpPopupState_TargetRuneMax"
                                                                  : "RunePowerUpPopupState_EmptyText");
}

void RunePowerUpPopupState::ItemListBaseFilter(ItemIconInfo& entry) {
    const auto* rune = dynamic_cast<const QFRuneInstance*>(entry.m_item.get());
    if (!rune) return;
    entry.SetItem(entry.m_item);
    entry.bMultiSelect = m_plan.IsMaterial(*rune);
    entry.bBlind = entry.bMultiSelect && m_plan.IsFull();
    entry.bNew = ItemDB::Instance().IsNewExist(*rune);
    entry.bLock = rune->isLock;
    entry.bSelect = false;
}

void RunePowerUpPopupState::OnItemSlot(ItemIconInfo& entry) {
    const auto rune = std::dynamic_pointer_cast<QFRuneInstance>(entry.m_item);
    if (m_isAni || !rune) return;
    QFSound::PlaySE(kClick);
    if (ItemDB::Instance().IsNewExist(*rune)) {
        entry.bNew = false;
        ItemDB::Instance().RemoveNewItem(*rune, /*needSave=*/false);
    }
    if (!m_plan.target) return Confirm(rune, INFO_STATE::EQUIP, [this, rune] { SetTargetRune(rune); });
    if (m_plan.IsMaterial(*rune)) return Confirm(rune, INFO_STATE::UNEQUIP, [this, rune] { RemoveMaterialRune(rune); });
    if (m_plan.IsFull()) return GameUI::ToastPopupMessegeWithTextID("RunePowerUpPopupState_DoNotNeedToMaterial");
    if (m_plan.IsMaxExpByMaterial()) return GameUI::ToastPopupMessegeWithTextID("RunePowerUpPopupState_MaxExpBySelect");
    Confirm(rune, INFO_STATE::EQUIP, [this, rune] { AddMaterialRune(rune); });
}

void RunePowerUpPopupState::OnSlot(size_t place) {
    if (m_isAni) return;
    if (place == 0 && m_plan.target) {
        Confirm(m_plan.target, INFO_STATE::UNEQUIP, [this] { SetTargetRune(nullptr); });
    } else if (place > 0 && place <= m_plan.materials.size()) {
        const Rune rune = m_plan.materials[place - 1];
        Confirm(rune, INFO_STATE::UNEQUIP, [this, rune] { RemoveMaterialRune(rune); });
    }
}

void RunePowerUpPopupState::Confirm(const Rune& rune, INFO_STATE question, std::function<void()> act) {
    if (!IsInfoOn()()) return act();
    RuneInfoSimplePopupState::OnOpen(*RootObj(), kInfoPopup, m_runeInfoPopup,
                                     {.rune = rune,
                                      .state = question,
                                      .onOk = [act = std::move(act)](const Rune&) { act(); },
                                      .onClose = [this](const Rune&) { MarkShownRune(nullptr); }});
    MarkShownRune(rune.get());
}

void RunePowerUpPopupState::MarkShownRune(const QFRuneInstance* rune) const {
    const auto& grid = Get<ItemScrollList>(kGrid);
    for (const auto& listed : grid.GetItemList()->things) {
        if (ItemIcon* icon = grid.FindItemIconByItemID(listed->id)) icon->MarkSelect(listed.get() == rune);
    }
}

// The list stays where the chosen rune was.
void RunePowerUpPopupState::SetTargetRune(const Rune& rune) {
    const Rune last = std::exchange(m_plan.target, rune);
    m_plan.materials.clear();
    m_targetRuneId = rune ? rune->id : 0;
    CommonUpdate();
    SetScrollList();
    if (!rune && last) Get<ItemScrollList>(kGrid).SetPosition(last.get());
}

void RunePowerUpPopupState::AddMaterialRune(const Rune& rune) {
    if (m_plan.IsFull() || m_plan.IsMaterial(*rune)) return;
    m_plan.materials.push_back(rune);
    OnMaterialsChanged();
    PlayEffect("Rune_combine_1_keep", m_plan.materials.size());
}

void RunePowerUpPopupState::RemoveMaterialRune(const Rune& rune) {
    if (std::erase(m_plan.materials, rune) > 0) OnMaterialsChanged();
}

void RunePowerUpPopupState::OnMaterialsChanged() {
    CommonUpdate();
    Get<ItemScrollList>(kGrid).ResetIconInfoFilterDelegate({this, &RunePowerUpPopupState::ItemListBaseFilter});
}

// --- The switches

void RunePowerUpPopupState::OnRuneInfo(bool on) {
    QFSound::PlaySE(kClick);
    IsInfoOn().Set(on);
    if (!on && m_runeInfoPopup) m_runeInfoPopup->Hide();
}

void RunePowerUpPopupState::OnBlessStone(bool on) {
    QFSound::PlaySE(kClick);
    m_blessStoneCheck = on;
    if (on) GameUI::ToastPopupMessegeWithTextID("RunePowerUpPopupState_BlessStoneUseByRunePowerUp");
    CommonUpdate();
}

// --- The work

void RunePowerUpPopupState::OnPowerUp() {
    if (m_isAni) return;
    if (m_runeInfoPopup) m_runeInfoPopup->Hide();
    if (m_blessStoneCheck && UserStat::MyStat().BlessedEquipPowerupStone() < m_plan.GetBlessStoneCost())
        return GameUI::ToastPopupMessegeWithTextID("RunePowerUpPopupState_NotEnoughtBlessStone");
    if (!TakingOff::HasGold(m_plan.GetCost())) return;
    if (!m_plan.HasPreciousMaterial()) {
        StartRoutine(StartPowerUp());
        return;
    }
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "RunePowerUpPopupState_LegendRuneMaterial",
                                                "Common_No", "Common_Yes",
                                                GameUI::Final([this] { StartRoutine(StartPowerUp()); }));
}

Routine RunePowerUpPopupState::StartPowerUp() {
    SetAni(true);
    const auto request =
        QFNetwork::RequestPacket<QFReqRunePowerup>(m_plan.target->id, m_plan.MaterialIds(), m_blessStoneCheck ? 1 : 0);
    co_await request->Finished();
    if (m_isPlaying) co_return;
    request->isSucces ? CommonRunePowerUpEffClose() : SetAni(false);
}

}  // namespace gh
