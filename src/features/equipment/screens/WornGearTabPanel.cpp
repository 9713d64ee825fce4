#include "features/equipment/screens/WornGearTabPanel.h"

#include <array>
#include <utility>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/Toggle.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/InventoryInfo.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/AwakenedSkillView.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/ItemIcon.h"
#include "features/items/screens/ItemMiniPopup.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

constexpr std::string_view kSkills = "06Popup", kSkillToggle = "00Title/Button";
constexpr float kIconSize = 135, kSelectedSize = 145, kGridUnderSkills = 342, kGridAlone = 438;

bool hasExplainedSkills = false;  // Once a session, even if the server did not take note of it.
const AtLogout registered(hasExplainedSkills);

std::string SlotOf(int32_t index) {
    return Format("01Equipment/{0}", index + 1);
}

ItemIcon& IconOn(const ScreenPart& tab, int32_t index) {
    return tab.Get<ItemIcon>(SlotOf(index) + "/EquipIcon");
}

// --- What an awakened skill counts for

void ReportAwakening(const QFUnitInstance& hero, const AwakenedSkill& skill, int32_t skillId) {
    using enum BeginnerQuest::QUEST_TYPE;
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::OPEN_UNIT_SKILL_WITH_JEWEL, 1);
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_HERO_SKILL,
                                    {{QFGuild::CONDITION_TYPE::HERO_PASSIVE_SKILL, skill.condition_equip}});
    BeginnerGuideManager::DoQuestOf(hero, BeginnerQuest::CATEGORY::HeroGrowing,
                                    {AWAKENSKILL_OPEN_FERMATA, AWAKENSKILL_OPEN_FALCON, AWAKENSKILL_OPEN_TART},
                                    skillId);
    BeginnerGuideManager::DoQuestOf(hero, BeginnerQuest::CATEGORY::EquipmentDungeon, {AWAKENSKILL_OPEN_LAVAGT},
                                    skillId);
}

}  // namespace

// --- Its life

void WornGearTabPanel::init(AbstractTabPanel& owner) {
    Skills().Bind();
    for (int32_t slot = 0; slot < EquipmentSys::TYPE_MAX; ++slot)
        BindTap(SlotOf(slot), [this, slot] { OnEquipedButton(slot); });
    // The tap comes before the toggle moves.
    BindTap(kSkillToggle, [this] {
        ShowSkills(!IsShowingSkills());
        Get<Toggle>(kSkillToggle).ShowOn(!IsShowingSkills());
        MarkAgain();
    });
    GearTabPanel::init(owner);
}

void WornGearTabPanel::open() {
    ExplainSkillsOnce();
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    ShowSkills(!CurrentChoice() && account && account->awakenSkillPopupOn());
    selectedItem = InventoryInfo::Instance().Select_Equipment;
    GearTabPanel::open();
}

void WornGearTabPanel::hide() {
    if (const Ref<UserData> account = UserDataManager::CurrentUserData(); account && !CurrentChoice())
        account->awakenSkillPopupOn.Set(IsShowingSkills());
    DeactivateSocketAnimation();
    GearTabPanel::hide();
}

void WornGearTabPanel::destroy() {
    Skills().Clear();
    for (int32_t slot = 0; slot < EquipmentSys::TYPE_MAX; ++slot) IconOn(*this, slot).ReleaseObject();
    GearTabPanel::destroy();
}

void WornGearTabPanel::ExplainSkillsOnce() const {
    constexpr TutorialType kTutorial = TutorialType::SkillManagement;
    if (!TutorialManager::IsStartLevelReached(kTutorial) || TutorialManager::IsTutorialCleared(kTutorial) ||
        std::exchange(hasExplainedSkills, true))
        return;
    GameUI::OpenExplainPopup(EXPLAIN_STATE::TUTO_SKILL_MANAGEMENT);
    TutorialManager::SetTutorialClear(kTutorial);
}

// --- The worn pieces

int32_t WornGearTabPanel::GetEquipedIndex(const QFEquipmentInstance* piece) const {
    if (!SelectedUnit() || !piece) return -1;
    const Equipment* row = piece->RSC();
    if (row && row->Type() == Equipment::EQUIPMENT_TYPE::WEAPON) return 0;
    return row && row->Type() == Equipment::EQUIPMENT_TYPE::ARMOR ? 1 : 2;
}

void WornGearTabPanel::ShowSelection() {
    ShowWornPieces();
    ShowMiniPopups();
    if (IsShowingSkills()) Skills().Show(*SelectedUnit());
}

void WornGearTabPanel::ShowWornPieces() const {
    const QFUnitInstance& hero = *SelectedUnit();
    const std::array<Piece, EquipmentSys::TYPE_MAX> pieces{hero.equiped_weapon, hero.equiped_armor,
                                                           hero.equiped_accessory};
    const Piece& selected = InventoryInfo::Instance().Select_Unit_Equiped_Equipment;
    for (int32_t slot = 0; slot < std::ssize(pieces); ++slot) {
        const ObjectPart button(Get(SlotOf(slot)));
        button.SetActive("Plus", hero.canEquipItem() && !pieces[slot]);
        button.SetActive("Locked", !hero.canEquipItem());
        button.SetActive(Format("Equip0{0}", slot + 1), !pieces[slot]);

        ItemIcon& icon = IconOn(*this, slot);
        icon.Clear();
        if (!pieces[slot]) continue;
        const bool isSelected = pieces[slot] == selected;
        const float size = isSelected ? kSelectedSize : kIconSize;
        icon.SetItem(pieces[slot]);
        icon.SetSize(size, size);
        icon.MarkSelect(isSelected);
    }
}

// Tapping an empty slot proposes what suits it best.
void WornGearTabPanel::OnEquipedButton(int32_t slot) {
    if (!IsNormal()) return;
    Piece& selected = InventoryInfo::Instance().Select_Unit_Equiped_Equipment;
    RecommendItemManager& recommendation = Manage().RecommendItem;
    if (selected && GetEquipedIndex(selected.get()) == slot) {
        selected = nullptr;
        recommendation.IsRecommend = false;
    } else {
        selected = std::dynamic_pointer_cast<QFEquipmentInstance>(IconOn(*this, slot).GetItem());
        if (selected)
            recommendation.IsRecommend = false;
        else
            recommendation.SetRecommendItem(slot, SelectedUnit().get(), selectedItem);
    }
    QFSound::PlaySE(kClick);
    update();
}

void WornGearTabPanel::SelectWorn(const Piece& piece) {
    InventoryInfo::Instance().Select_Unit_Equiped_Equipment = piece;
    update();
}

void WornGearTabPanel::DeselectEquipedItem() {
    const Piece selected = std::exchange(InventoryInfo::Instance().Select_Unit_Equiped_Equipment, nullptr);
    if (const int32_t slot = GetEquipedIndex(selected.get()); slot >= 0) IconOn(*this, slot).MarkSelect(false);
}

// --- The mini popups

void WornGearTabPanel::UpdatePopups() const {
    for (ItemMiniPopup* popup : {Manage().equipedMiniPopup.get(), Manage().itemMiniPopup.get()}) {
        if (popup->IsShown()) popup->UpdateUI();
    }
}

void WornGearTabPanel::CloseSidesOf(ItemMiniPopup& popup) const {
    if (!popup.IsShown()) return;
    popup.CloseAnalysis();
    HeroManageTabPanel::CloseEquipByFitUnits(popup, /*bControlToggle=*/true);
}

void WornGearTabPanel::ShowWornPopup(const Piece& piece, const Piece& target, std::function<void()> onClosed) {
    CloseSidesOf(*Manage().itemMiniPopup);
    Manage().equipedMiniPopup->ShowPopup(Manage(), piece, target, std::move(onClosed));
}

void WornGearTabPanel::DeactivateSocketAnimation() const {
    for (ItemMiniPopup* popup : {Manage().equipedMiniPopup.get(), Manage().itemMiniPopup.get()}) {
        if (!popup->IsShown()) continue;
        for (int32_t socket = 0; socket < EquipmentSys::MAX_SOCKET_COUNT; ++socket)
            popup->PlaySocketSelectedEffect(socket, false);
    }
}

void WornGearTabPanel::SelectEquiptedJewel(ItemMiniPopup& popup, const Piece& piece, int32_t socket) {
    const bool isWornPopup = &popup != Manage().itemMiniPopup.get();
    ItemMiniPopup& other = isWornPopup ? *Manage().itemMiniPopup : *Manage().equipedMiniPopup;
    HeroManageTabPanel::CloseEquipByFitUnits(popup, /*bControlToggle=*/true);
    if (!isWornPopup) {
        popup.OffAnalysis();
        InventoryInfo::Instance().Target_Equipment_By_Jewel = piece;
    }
    other.ShowPopup(Manage(), piece->GetJewel(socket), piece,
                    [tab = Ref(this), popup = Ref(&popup), socket, isWornPopup] {
                        if (!tab || !popup) return;
                        popup->PlaySocketSelectedEffect(socket, false);
                        if (isWornPopup)
                            tab->selectedItem = nullptr;
                        else
                            InventoryInfo::Instance().Target_Equipment_By_Jewel = nullptr;
                        tab->SetNormal();
                        tab->update();
                    });
}

// --- The skills

AwakenedSkillView& WornGearTabPanel::Skills() const {
    return Get(kSkills).GetOrAddComponent<AwakenedSkillView>();
}

bool WornGearTabPanel::IsShowingSkills() const {
    return Get(kSkills).ActiveSelf();
}

void WornGearTabPanel::ShowSkills(bool shown) {
    SetActive(kSkills, shown);
    Get<Toggle>(kSkillToggle).ShowOn(shown);
    ShowGridFrame();
    if (shown && SelectedUnit()) Skills().Show(*SelectedUnit());
}

float WornGearTabPanel::GridHeight() const {
    return IsShowingSkills() ? kGridUnderSkills : kGridAlone;
}

void WornGearTabPanel::SetupPrevAwakenSkillState() {
    prevAwakenSkillState.clear();
    const auto& hero = SelectedUnit();
    for (int32_t index = 0; hero && index < hero->RealAwakenedSkillCount(); ++index)
        prevAwakenSkillState.push_back(hero->IsAwakening(index));
}

// One after another, the first a second later. Until a skill changes, the recorded state stays for the next comparison.
void WornGearTabPanel::RefreshChangedAwakenSkill() {
    const auto& hero = SelectedUnit();
    if (!hero || !hero->RSC()) return;
    const int32_t count = std::min(static_cast<int32_t>(prevAwakenSkillState.size()), hero->RealAwakenedSkillCount());
    float seconds = 1;
    for (int32_t index = 0; index < count; ++index) {
        const bool isAwake = hero->IsAwakening(index);
        const AwakenedSkill* skill = hero->GetRealAwakendSkill(index);
        if (isAwake == prevAwakenSkillState[index] || !skill) continue;
        if (!TellLater(index, std::exchange(seconds, seconds + 2)) || !isAwake) continue;
        if (GameObject* icon = Skills().IconOf(*skill)) PlayWearEffect(*icon);
        QFSound::PlaySE("request04");
        ReportAwakening(*hero, *skill, hero->RSC()->awakened_skill_id_list[index]);
    }
    if (seconds > 1) prevAwakenSkillState.clear();
}

// An exchange loses a skill and then wakes it again. So the toast tells what has come of all changes before it is due,
// and the later ones get none of their own, for which the answer is false.
bool WornGearTabPanel::TellLater(int32_t index, float seconds) {
    const auto& hero = SelectedUnit();
    const bool wasAwake = prevAwakenSkillState[index];
    if (!untoldSkills.insert({hero.get(), index}).second) return false;
    GameUI::DelayedAction(
        [tab = Ref(this), hero, index, wasAwake] {
            if (tab) tab->Tell(*hero, index, wasAwake);
        },
        seconds);
    return true;
}

void WornGearTabPanel::Tell(const QFUnitInstance& hero, int32_t index, bool wasAwake) {
    untoldSkills.erase({&hero, index});
    const bool isAwake = hero.IsAwakening(index);
    const AwakenedSkill* skill = hero.GetRealAwakendSkill(index);
    if (isAwake == wasAwake || !skill || Game::TopSubGameState() != HeroPubUIPopupState::kId) return;
    GameUI::ToastPopupMessege(
        LocalizedText::Get(isAwake ? "Common_ActivateAwakenSkill" : "Common_DeactiveatedAwakenSkill",
                           hero.RSC()->field_name, skill->field_name));
}

// --- What the cache tells

void WornGearTabPanel::UpdateItemDB() {
    if (!CurrentChoice()) SetNormal();
    InventoryInfo::Instance().CheckRemoveItem();
    GearTabPanel::UpdateItemDB();
}

void WornGearTabPanel::UpdateItemDB_MountItem(bool mounted, QFElementSO* item) {
    if (dynamic_cast<QFJewelInstance*>(item)) return OnJewelMoved();
    if (!dynamic_cast<QFEquipmentInstance*>(item)) return;
    const auto piece = std::static_pointer_cast<QFEquipmentInstance>(item->shared_from_this());
    mounted ? OnPieceMounted(piece) : OnPieceTakenOff(piece);
}

void WornGearTabPanel::OnJewelMoved() {
    DeselectItemList();
    if (const Piece target = std::exchange(InventoryInfo::Instance().Target_Equipment_By_Jewel, nullptr)) {
        DeselectEquipedItem();
        selectedItem = target;
    }
    QFSound::PlaySE("General_Item_SocketIn");
    RefreshAfterMount();
    DeactivateSocketAnimation();
}

void WornGearTabPanel::OnPieceMounted(const Piece& piece) {
    DeselectEquipedItem();
    DeselectItemList();
    if (const int32_t slot = GetEquipedIndex(piece.get()); slot >= 0) PlayWearEffect(IconOn(*this, slot).Object());
    InventoryInfo::Instance().Select_Unit_Equiped_Equipment = piece;
    InventoryInfo::Instance().Select_Equipment = nullptr;
    QFSound::PlaySE("request03");
    RefreshAfterMount();
}

void WornGearTabPanel::OnPieceTakenOff(const Piece& piece) {
    if (!Manage().itemMiniPopup->IsShown()) selectedItem = piece;
    InventoryInfo::Instance().Select_Unit_Equiped_Equipment = nullptr;
    RefreshAfterMount();
}

void WornGearTabPanel::UnMountOtherUnit(const Piece& piece) {
    if (!Manage().itemMiniPopup->IsShown()) selectedItem = piece;
    InventoryInfo::Instance().Select_Unit_Equiped_Equipment = nullptr;
    InventoryInfo::Instance().Target_Equipment_By_Jewel = nullptr;
    SetNormal();
    update();
}

void WornGearTabPanel::RefreshAfterMount() {
    InventoryInfo::Instance().Target_Equipment_By_Jewel = nullptr;
    SetNormal();
    ShowSkills(true);
    RefreshChangedAwakenSkill();
    update();
}

}  // namespace gh
