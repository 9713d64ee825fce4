#include "features/parties/screens/PartySelectUIAutomaticPopupState.h"

#include "app/Game.h"
#include "engine/controls/Toggle.h"
#include "features/heroes/UnitIcon.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/PartySelectUIAutomataTutoPopupState.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "player/UserCommonData.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

const PopupClass<PartySelectUIAutomaticPopupState> registered("Popup_PartySelectAutomatic");

constexpr int32_t kHighestQuality = 6;

UserData::AutomaticChangeSlotInfo& EditedSettings() {
    return UserDataManager::CurrentUserData()->automaticChangeSlotInfo;
}

std::string PositionPath(int32_t position) {
    return Format("01Hero_Check/02Right_Party/PartySlot/{0}", position);
}

std::string QualityPath(int32_t quality) {
    return Format("02Grade/03Grade/{0}", quality);
}

const Party& StoryParty() {
    if (const auto& screen = Game::Popup<PartySelectUIPopupState>(); screen.IsOpen())
        return *screen.Deck().CurrentEditParty();
    return PartyDB::Instance().partySet.GetPartyByPartyType(PartyDeck::Type::NormalDungeon);
}

}  // namespace

void PartySelectUIAutomaticPopupState::SetUIText() {
    for (int32_t quality = 1; quality <= kHighestQuality; ++quality)
        SetTextById(QualityPath(quality) + "/Text", "PartySelectUIAutomaticPopupState_Quality", quality);
}

void PartySelectUIAutomaticPopupState::Start() {
    bars = {.frame = true};
    BindTap("06Button/Btn_OK", &PartySelectUIAutomaticPopupState::OnEnable);
    BindTap("06Button/Btn_Cancle", &PartySelectUIAutomaticPopupState::OnDisable);
    BindTap("Close_Button", &PartySelectUIAutomaticPopupState::OnClose);
    BindTap("HelpButton", OnHelp);
    BindClick("02Grade/02Sort/01", [this] { OnOrder(); });
    for (int32_t quality = 1; quality <= kHighestQuality; ++quality) {
        for (const char* look : {"/List_yellow", "/List_default"})
            BindClick(QualityPath(quality) + look, [this, quality] { OnQuality(quality); });
    }
    BindSetting("04Toggle_Skill/ToggleBtn", EditedSettings().ChangeTargetEnableSkillAI);
    BindSetting("05Toggle_Repetition/ToggleBtn", EditedSettings().PlayCantChangeUnit);
    UpdatePosition();
    UpdateQuality();
    UpdateOrder();
    ExplainOnce();
}

void PartySelectUIAutomaticPopupState::BindSetting(std::string_view path, bool& setting) const {
    auto& toggle = Get<Toggle>(path);
    toggle.ShowOn(setting);
    toggle.onChange.Set([&setting](Control& changed) { setting = changed.As<Toggle>().IsOn(); });
}

void PartySelectUIAutomaticPopupState::ExplainOnce() {
    constexpr float kDelay = 0.1f;
    if (UserDataManager::CommonData().IsAutomaticChangeUnitTutorial()) return;
    const auto explain = [this] {
        if (!IsOpen()) return;
        OnHelp();
        UserDataManager::CommonData().IsAutomaticChangeUnitTutorial.Set(true);
    };
    GameUI::DelayedAction(explain, kDelay);
}

// --- Drawing

void PartySelectUIAutomaticPopupState::UpdatePosition() {
    for (int32_t position = 1; position <= Party::party_slot_max; ++position) {
        const PartySlot& slot = StoryParty().partySlotList.at(position - 1);
        const ObjectPart entry(Get(PositionPath(position)));
        entry.Get<UnitIcon>("HeroIcon").SetUnit(slot.GetUnit());
        entry.SetActive("NO_Entry", slot.unit_id == 0);
        auto& toggle = entry.Get<Toggle>("ToggleBtn");
        toggle.ShowOn(EditedSettings().GetFixSlot(position));
        toggle.onChange.Set([position](Control& changed) { OnToggleSlot(position, changed.As<Toggle>()); });
    }
}

void PartySelectUIAutomaticPopupState::UpdateQuality() const {
    for (int32_t quality = 1; quality <= kHighestQuality; ++quality) {
        const bool isChosen = EditedSettings().GetSelectQuality(quality);
        const ObjectPart entry(Get(QualityPath(quality)));
        entry.SetActive("List_yellow", isChosen);
        entry.SetActive("List_default", !isChosen);
    }
}

void PartySelectUIAutomaticPopupState::UpdateOrder() const {
    const bool fewStarsFirst = EditedSettings().OrderType;
    SetActive("02Grade/02Sort/01/UP", fewStarsFirst);
    SetActive("02Grade/02Sort/01/Down", !fewStarsFirst);
    SetTextById("02Grade/02Sort/Text", fewStarsFirst ? "PartySelectUIAutomaticPopupState_OrderUp"
                                                     : "PartySelectUIAutomaticPopupState_OrderDown");
}

// --- Taps

void PartySelectUIAutomaticPopupState::OnToggleSlot(int32_t position, Toggle& toggle) {
    if (!toggle.IsOn() || EditedSettings().GetFixSlotCount() < Party::active_member_max_count)
        return EditedSettings().SetFixSlot(position, toggle.IsOn());
    toggle.ShowOn(false);
    GameUI::ToastPopupMessegeWithTextID("PartySelectUIAutomaticPopupState_CantSelect5Slot");
}

void PartySelectUIAutomaticPopupState::OnQuality(int32_t quality) const {
    EditedSettings().SetSelectQuality(quality, !EditedSettings().GetSelectQuality(quality));
    UpdateQuality();
}

void PartySelectUIAutomaticPopupState::OnOrder() const {
    EditedSettings().OrderType = !EditedSettings().OrderType;
    UpdateOrder();
}

void PartySelectUIAutomaticPopupState::OnEnable() {
    if (EditedSettings().GetSelectQualityCount() == 0)
        return GameUI::ToastPopupMessegeWithTextID("PartySelectUIAutomaticPopupState_CantNonSelectQuality");
    if (EditedSettings().GetFixSlotCount() == 0)
        return GameUI::ToastPopupMessegeWithTextID("PartySelectUIAutomaticPopupState_CantNonSlot");
    SwitchAndClose(true);
}

// It closes first, since the stage's restriction binds only while the party screen is on top.
void PartySelectUIAutomaticPopupState::SwitchAndClose(bool on) {
    EditedSettings().On = on;
    UserDataManager::Save();
    Close();
    if (auto& screen = Game::Popup<PartySelectUIPopupState>(); screen.IsOpen()) screen.OnAutomaticChangeSwitched();
}

void PartySelectUIAutomaticPopupState::OnHelp() {
    Game::Push<PartySelectUIAutomataTutoPopupState>();
}

}  // namespace gh
