#include "battle/hero/QFUnitInstance.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/LayoutRect.h"
#include "engine/controls/Sprite.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/items/screens/SlotExpandPopupState.h"
#include "features/parties/DeckHeroes.h"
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
#include "ui/widgets/SortDropDown.h"

namespace gh {

namespace {

const std::string kSortToggle = "PartySelectUI/03Left/01Left_Normal/02Slot/01";
constexpr std::string_view kHeroListArea = "PartySelectUI/03Left/04UnitList";
constexpr auto kBestFirst = static_cast<int32_t>(UnitScrollList::UNIT_SORT_TYPE::RATING_TYPE_NORMAL_DUNGEON);
constexpr auto kBestLast = static_cast<int32_t>(UnitScrollList::UNIT_SORT_TYPE::RATING_TYPE_REVERSE_NORMAL_DUNGEON);

bool TutorialHoldsTheList() {
    const AbstractTutorialProcess* lesson = TutorialManager::PlayingProcess(TutorialType::PartyManagement);
    return PlayerInfo::isTutorial() || (lesson && (lesson->Step == 7 || lesson->Step == 10));
}

}  // namespace

UnitScrollList& PartySelectUIPopupState::Heroes() const {
    return Get<UnitScrollList>(kHeroListArea);
}

void PartySelectUIPopupState::BuildHeroList() {
    const bool showsFriends = PartySelectMode::Current().LendsHeroes();
    SetActive("PartySelectUI/03Left/01Left_Normal", showsFriends);
    SetActive("PartySelectUI/03Left/02Left_Arena", !showsFriends);
    BindTap("PartySelectUI/03Left/02Left_Arena/01Slot_Number/Frame", &PartySelectUIPopupState::OnAddSlotButton);

    PlaceHeroList();
    m_bNeedRefreshUnitList = true;
    BuildHeroTaps();
}

void PartySelectUIPopupState::PlaceHeroList() const {
    const auto& place =
        Get<Sprite>(PartySelectMode::Current().LendsHeroes() ? "PartySelectUI/03Left/01Left_Normal/HeroPlace"
                                                             : "PartySelectUI/03Left/02Left_Arena/HeroPlace");
    GameObject& area = Get(kHeroListArea);
    const Vector3 middle = place.Object().Position();
    area.SetPosition({middle.x, middle.y, area.Position().z});
    area.Get<LayoutRect>("").SetSize(place.Size());
}

void PartySelectUIPopupState::UpdateList() {
    const UserStat& stat = UserStat::MyStat();
    SetTextById("PartySelectUI/03Left/02Left_Arena/01Slot_Number/Text", "Common_HoldingHeroCount2",
                UnitManager::UnitCount(stat.Userid), stat.PaidSlotCount);
    if (!std::exchange(m_bNeedRefreshUnitList, false)) return;

    const auto list = UnitList::Of(DeckHeroes::Mine());
    std::erase_if(list->things, [](const auto& hero) { return !hero->canPartyUnitList(); });
    Is(DUNGEON_CATEGORY::NORMAL) ? UnitScrollList::SortUnitList_Normal(*list) : UnitScrollList::SortUnitList(*list);
    Heroes().RenewUnitList(list);
}

void PartySelectUIPopupState::ClearFilter() {
    DeckHeroes::Of(Deck()).Refresh(Heroes());
    MarkSelectedHelper();
}

void PartySelectUIPopupState::MarkBanned(UnitIconInfo& entry) const {
    entry.bArenaLock =
        Is(DUNGEON_CATEGORY::PVP) && (entry.m_unit->IsBanUnit(false) || entry.m_unit->IsQualityLimitUnit(false));
    if (entry.bArenaLock) entry.bBlind = false;
    if (PlayerInfo::isTutorial()) entry.bBlind = true;  // The list takes no taps yet.
}

void PartySelectUIPopupState::BuildHeroTaps() {
    DeckHeroes& heroes = DeckHeroes::Of(Deck());
    heroes.mark = [this](UnitIconInfo& entry) { MarkBanned(entry); };
    heroes.mayChoose = [] {
        if (TutorialHoldsTheList()) return false;
        EndRepeat();
        return true;
    };
    heroes.admits = [&heroes](const QFUnitInstance& hero) {
        return heroes.Claim(hero) &&
               !(Is(DUNGEON_CATEGORY::PVP) && (hero.IsBanUnit(true) || hero.IsQualityLimitUnit(true)));
    };
    heroes.changed = [this] {
        if (IsOpen()) UpdatePopup();
    };
}

// --- Sorting

void PartySelectUIPopupState::BuildSortControls() {
    SetActive(kSortToggle, Is(DUNGEON_CATEGORY::NORMAL));
    BindTap(kSortToggle, &PartySelectUIPopupState::OnSortButton_Normal);
    ShowSortDirection();

    const auto endRepeat = [] {
        EndRepeat();
        return true;
    };
    Get<SortDropDown>("PartySelectUI/03Left/02Left_Arena/02Sort")
        .SetUp(UserDataManager::CurrentUserData()->unitSortType(), [this](int type) { OnSortButton(type); }, endRepeat);
}

void PartySelectUIPopupState::ShowSortDirection() {
    const bool isBestLast = UserDataManager::CurrentUserData()->unitSortType_Normal() == kBestLast;
    SetActive(kSortToggle + "/UP", isBestLast);
    SetActive(kSortToggle + "/Down", !isBestLast);
}

void PartySelectUIPopupState::OnSortButton_Normal() {
    EndRepeat();
    auto& order = UserDataManager::CurrentUserData()->unitSortType_Normal;
    order.Set(order() == kBestLast ? kBestFirst : kBestLast);
    ShowSortDirection();
    Heroes().SortUnit_Normal();
}

void PartySelectUIPopupState::OnSortButton(int32_t sortType) {
    UserDataManager::CurrentUserData()->unitSortType.Set(sortType);
    Heroes().SortUnit();
}

// --- More slots

void PartySelectUIPopupState::OnAddSlotButton() {
    if (TutorialManager::PlayingProcess(TutorialType::PartyManagement)) return;
    EndRepeat();
    SlotExpandPopupState::OpenPopup(SlotExpandType::UnitSlot);
}

void PartySelectUIPopupState::OnUnitSlotExtend() {
    PartyDB::Instance().partySet.ExcludeHelperToAllParty();
    UpdateList();
    UpdatePopup();
}

}  // namespace gh
