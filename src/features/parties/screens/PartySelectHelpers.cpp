#include <algorithm>
#include <tuple>

#include "battle/hero/QFUnitInstance.h"
#include "core/QFObjectPoolManager.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/Toggle.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/HelperListItemContainer.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/social/QFSocial.h"
#include "features/social/UserDB.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

constexpr std::string_view kHelperRow = "Prefabs/ListItems/HelperListContainer";

// The best heroes first; those who rest follow, and friends who lend nobody come last.
auto HelperOrder(const QFSocial::Friend& lender) {
    const auto hero = lender->GetUnit();
    if (!hero || !hero->RSC()) return std::tuple(2, 0, 0, 0, 0, 0, 0);
    return std::tuple(HelperListItemContainer::RestSeconds(*lender) > 0 ? 1 : 0, -hero->quality_now,
                      -static_cast<int32_t>(hero->Purpose()), -hero->lv, -hero->powerup_lv, hero->Row().attribute,
                      hero->Row().class_index);
}

std::vector<HelperListItemContainer*> HelperRows(const ScrollList& list) {
    return list.Object().GetComponentsInChildren<HelperListItemContainer>(Inactive::Included);
}

}  // namespace

ScrollList& PartySelectUIPopupState::Helpers() const {
    return Get<ScrollList>("PartySelectUI/03Left/01Left_Normal/05FriendList");
}

void PartySelectUIPopupState::BuildFriendSkillSwitch(const std::string& path) {
    const PartySelectMode::FriendSkill preference = PartySelectMode::Current().friendSkill;
    auto& toggle = Get<Toggle>("PartySelectUI/03Left/" + path);
    toggle.ShowOn(((*UserDataManager::CurrentUserData()).*preference)());
    toggle.onChange.Set([preference](Control& changed) {
        ((*UserDataManager::CurrentUserData()).*preference).Set(changed.As<Toggle>().IsOn());
    });
}

void PartySelectUIPopupState::UpdateFriendList() {
    if (!PartySelectMode::Current().LendsHeroes() && !Is(DUNGEON_CATEGORY::ADVANCE)) return;
    ClearListToHelperPool();
    const bool isStale = UserDB::Instance().IsbNeedUpdate(UserDB::SubDB::FriendList);
    ScrollList& list = Helpers();
    list.Get("Loading").SetActive(isStale);
    if (isStale) return QFSocial::Instance().refreshFriends();

    std::vector<QFSocial::Friend> friends = QFSocial::Instance().Friends();
    std::ranges::stable_sort(friends, {}, HelperOrder);
    for (const QFSocial::Friend& lender : friends) {
        auto& row = *QFObjectPoolManager::Instance().GetGameObject(kHelperRow)->GetComponent<HelperListItemContainer>();
        row.Object().SetActive(true);
        list.Append(row.Object());
        row.SetButtonCallback([this](const User& tapped) { OnFriendButton(tapped); });
        row.UpdateData(lender);
    }
    list.UpdateCamera();
    SetActive("PartySelectUI/03Left/01Left_Normal/TextBlankFriend", friends.empty());
}

void PartySelectUIPopupState::ClearListToHelperPool() {
    for (HelperListItemContainer* row : HelperRows(Helpers())) {
        row->ReleasePoolObject();
        Helpers().Remove(*row, RemovedRow::Keep);
        QFObjectPoolManager::Instance().Release(kHelperRow, &row->Object(), false);
    }
}

void PartySelectUIPopupState::MarkSelectedHelper() {
    for (HelperListItemContainer* row : HelperRows(Helpers())) {
        const auto hero = row->Lender().GetUnit();
        row->MarkSelect(hero && hero->id == m_selectedUnit);
    }
}

void PartySelectUIPopupState::OnFriendButton(const User& lender) {
    EndRepeat();
    const auto hero = lender.GetUnit();
    if (!hero) return GameUI::ToastPopupMessegeWithTextID("PartySelectUIPopupState_CannotWidthUserNoneLeader");
    const bool leaves = Deck().IsContainUnitID(hero.get());
    m_selectedUnit = leaves ? 0 : hero->id;
    leaves ? Deck().ExcludeMember(*hero) : Deck().IncludeMember(*hero, Party::active_member_max_count);
    UpdatePopup();
}

void PartySelectUIPopupState::UpdateFriendDB() {
    PartyDB::Instance().partySet.ExcludeHelperToAllParty();
    UpdateFriendList();
    UpdatePopup();
}

}  // namespace gh
