#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/DungeonRows.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Button.h"
#include "features/exploration/ExploreDB.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/items/Inventory.h"
#include "features/items/screens/SlotExpandPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"
#include "player/PlayerInfo.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

const std::string kSortToggle = "PartySelectUI/03Left/01Left_Normal/02Slot/01";
const std::string kSortDropDown = "PartySelectUI/03Left/02Left_Arena/02Sort";
constexpr int32_t kSortChoices = 7;
constexpr auto kBestFirst = static_cast<int32_t>(UnitScrollList::UNIT_SORT_TYPE::RATING_TYPE_NORMAL_DUNGEON);
constexpr auto kBestLast = static_cast<int32_t>(UnitScrollList::UNIT_SORT_TYPE::RATING_TYPE_REVERSE_NORMAL_DUNGEON);

std::string SortChoicePath(int32_t sortType) {
    return kSortDropDown + "/0" + std::to_string(sortType);
}

const AbstractTutorialProcess* PartyLesson() {
    const auto* tutorial = TutorialManager::IsTutorialPlaying() ? TutorialManager::CurrentTutorialProcess() : nullptr;
    return tutorial && tutorial->TutorialType() == TutorialType::PartyManagement ? tutorial : nullptr;
}

bool TutorialHoldsTheList() {
    const AbstractTutorialProcess* lesson = PartyLesson();
    return PlayerInfo::isTutorial() || (lesson && (lesson->Step == 7 || lesson->Step == 10));
}

}  // namespace

// Beside the friends there is room for three columns, else for five.
UnitScrollList& PartySelectUIPopupState::Heroes() const {
    return Get<UnitScrollList>(PartySelectMode::Current().LendsHeroes()
                                   ? "PartySelectUI/03Left/01Left_Normal/04UnitList/Content"
                                   : "PartySelectUI/03Left/02Left_Arena/04UnitList/Content");
}

void PartySelectUIPopupState::BuildHeroList() {
    const bool isNarrow = PartySelectMode::Current().LendsHeroes();
    SetActive("PartySelectUI/03Left/01Left_Normal", isNarrow);
    SetActive("PartySelectUI/03Left/02Left_Arena", !isNarrow);
    Heroes().ColumnCount = isNarrow ? 3 : 5;
    Heroes().EnabledLongPress = true;
    m_bNeedRefreshUnitList = true;

    BindTap(kSortToggle, &PartySelectUIPopupState::OnSortButton_Normal);
    Get<Button>(kSortToggle).SetControlIsEnabled(Is(DUNGEON_CATEGORY::NORMAL));
    ShowSortDirection();

    BindTap("PartySelectUI/03Left/02Left_Arena/01Slot_Number/Frame", &PartySelectUIPopupState::OnAddSlotButton);
    for (int32_t type = 1; type <= kSortChoices; ++type)
        BindTap(SortChoicePath(type), [this, type] { OnSortButton(type); });
    m_isExpanded = false;
    UpdateSortButton();
}

void PartySelectUIPopupState::UpdateList() {
    const UserStat& stat = UserStat::MyStat();
    SetTextById("PartySelectUI/03Left/02Left_Arena/01Slot_Number/Text", "Common_HoldingHeroCount2",
                UnitManager::UnitCount(stat.Userid), stat.PaidSlotCount);
    if (!std::exchange(m_bNeedRefreshUnitList, false)) return;

    const auto list = UnitList::Of();
    if (const auto* heroes = UnitManager::GetUnitDic(stat.Userid)) list->things = heroes->Values();
    std::erase_if(list->things, [](const auto& hero) { return !hero->canPartyUnitList(); });
    Is(DUNGEON_CATEGORY::NORMAL) ? UnitScrollList::SortUnitList_Normal(*list) : UnitScrollList::SortUnitList(*list);
    if (Heroes().IsbSameList(*list)) return;
    Heroes().Clear(false);
    Heroes().SetUnitList(list);
}

void PartySelectUIPopupState::ClearFilter() {
    Heroes().SetIconInfoTapDelegate({this, &PartySelectUIPopupState::PartyDefaultTapDelegate});
    Heroes().ResetIconInfoFilterDelegate({this, &PartySelectUIPopupState::PartyDefaultFilterUnitList});
    MarkSelectedHelper();
}

void PartySelectUIPopupState::PartyDefaultFilterUnitList(UnitIconInfo& entry) {
    const QFUnitInstance* hero = entry.m_unit.get();
    if (!hero) return;
    const bool isInParty = Deck().IsContainUnitID(hero);
    const bool defends =
        hero->IsInArenaDefenceParty() || hero->IsInGuildBattleDefenceParty() || hero->IsInGuildBattleSetParty();
    entry.MarkUsing(isInParty, hero->IsExplore(), defends);
    entry.bArenaLock = Is(DUNGEON_CATEGORY::PVP) && (hero->IsBanUnit(false) || hero->IsQualityLimitUnit(false));
    entry.bBlind = !entry.bArenaLock && (isInParty || !hero->canPartyDeck(false));
    entry.bSelect = hero->id == m_selectedUnit;
    entry.bRepresent = UnitManager::IsRepresentUnit(hero->id);
}

void PartySelectUIPopupState::PartyDefaultTapDelegate(UnitIconInfo& entry) {
    if (TutorialHoldsTheList()) return;
    EndRepeat();
    const auto hero = entry.m_unit;
    if (!hero) return;
    if (Deck().IsContainUnitID(hero.get())) {
        Deck().ExcludeMember(*hero);
        m_selectedUnit = 0;
    } else if (!Admit(*hero)) {
        return;
    }
    UpdatePopup();
}

bool PartySelectUIPopupState::Admit(const QFUnitInstance& hero) {
    if (Deck().IsContainUnitRSC(&hero, true) || !hero.canPartyDeck(true)) return false;
    if (hero.IsExplore()) {
        ExploreDB::Instance().exploreSet.SendDecksSettingRemoveUnit(hero.id, [this] {
            if (IsOpen()) UpdatePopup();
        });
    }
    if (Is(DUNGEON_CATEGORY::PVP) && (hero.IsBanUnit(true) || hero.IsQualityLimitUnit(true))) return false;
    QFSound::PlaySE(kClick);
    m_selectedUnit = hero.id;
    Deck().IncludeMember(hero, Party::active_member_max_count);
    return true;
}

// --- Sorting

void PartySelectUIPopupState::ShowSortDirection() {
    const bool isBestLast = UserDataManager::CurrentUserData()->unitSortType_Normal() == kBestLast;
    SetActive(kSortToggle + "/UP", Is(DUNGEON_CATEGORY::NORMAL) && isBestLast);
    SetActive(kSortToggle + "/Down", Is(DUNGEON_CATEGORY::NORMAL) && !isBestLast);
}

void PartySelectUIPopupState::OnSortButton_Normal() {
    EndRepeat();
    auto& order = UserDataManager::CurrentUserData()->unitSortType_Normal;
    order.Set(order() == kBestLast ? kBestFirst : kBestLast);
    ShowSortDirection();
    Heroes().SortUnit_Normal();
}

void PartySelectUIPopupState::OnSortButton(int32_t sortType) {
    EndRepeat();
    auto& unfolding = Get<Animation>(kSortDropDown);
    if (unfolding.IsPlaying()) return;
    m_isExpanded = !m_isExpanded;
    if (m_isExpanded) {
        unfolding.Play("SortButtonAni4_On");
        return;
    }
    UserDataManager::CurrentUserData()->unitSortType.Set(sortType);
    Heroes().SortUnit();
    UpdateSortButton();
}

// Folds the drop-down up on the chosen order.
void PartySelectUIPopupState::UpdateSortButton() {
    for (int32_t type = 1; type <= kSortChoices; ++type) {
        GameObject& choice = Get(SortChoicePath(type));
        choice.SetActive(type == UserDataManager::CurrentUserData()->unitSortType());
        choice.localPosition = Get(SortChoicePath(1)).localPosition;
    }
    SetActive(kSortDropDown + "/Down", true);
    SetActive(kSortDropDown + "/UP", false);
}

// --- More slots

void PartySelectUIPopupState::OnAddSlotButton() {
    if (PartyLesson()) return;
    EndRepeat();
    if (!Inventory::Of(SlotExpandType::UnitSlot).CanGrow())
        return GameUI::ToastPopupMessegeWithTextID("Common_SlotIsMax");
    SlotExpandPopupState::OpenPopup(SlotExpandType::UnitSlot);
}

void PartySelectUIPopupState::OnUnitSlotExtend() {
    PartyDB::Instance().partySet.ExcludeHelperToAllParty();
    UpdateList();
    UpdatePopup();
}

}  // namespace gh
