#include <algorithm>
#include <tuple>

#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/Toggle.h"
#include "features/heroes/UnitIcon.h"
#include "features/parties/DeckHeroes.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/HelperListItemContainer.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/social/QFSocial.h"
#include "features/social/UserDB.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {

namespace {

// The best heroes first; those who rest follow, and friends who lend nobody come last.
auto HelperOrder(const QFSocial::Friend& lender) {
    const auto hero = lender->GetUnit();
    if (!hero || !hero->RSC()) return std::tuple(2, 0, 0, 0, 0, 0, 0);
    return std::tuple(HelperListItemContainer::RestSeconds(*lender) > 0 ? 1 : 0, -hero->quality_now,
                      -static_cast<int32_t>(hero->Purpose()), -hero->lv, -hero->powerup_lv, hero->Row().attribute,
                      hero->Row().class_index);
}

}  // namespace

RecordView& PartySelectUIPopupState::Helpers() const {
    return Get<RecordView>("PartySelectUI/03Left/01Left_Normal/05FriendList");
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
    const bool isStale = UserDB::Instance().IsbNeedUpdate(UserDB::SubDB::FriendList);
    Helpers().Get("Loading").SetActive(isStale);
    auto& list = ObjectPart(Helpers().Object()).Records<HelperListItemContainer>("");
    if (isStale) {
        list.End();
        return QFSocial::Instance().refreshFriends();
    }

    std::vector<QFSocial::Friend> friends = QFSocial::Instance().Friends();
    std::ranges::stable_sort(friends, {}, HelperOrder);
    SetActive("PartySelectUI/03Left/01Left_Normal/TextBlankFriend", friends.empty());
    list.Decorate([this](HelperListItemContainer& row, const QFSocial::Friend& lender) {
        const auto hero = lender->GetUnit();
        row.SetActive("Select", hero && hero->id == DeckHeroes::Of(Deck()).chosen);
        row.Get<UnitIcon>("HeroIcon")
            .SetBlind(hero &&
                      !PartyDeck::CheckRestriction(BattleInfo::CurrentStage, *Deck().CurrentEditParty(), *hero));
        row.SetButtonCallback([this](const User& tapped) { OnFriendButton(tapped); });
    });
    list.Show(std::move(friends));
}

void PartySelectUIPopupState::MarkSelectedHelper() {
    ObjectPart(Helpers().Object()).Records<HelperListItemContainer>("").Refresh();
}

void PartySelectUIPopupState::OnFriendButton(const User& lender) {
    EndRepeat();
    const auto hero = lender.GetUnit();
    if (!hero) return GameUI::ToastPopupMessegeWithTextID("PartySelectUIPopupState_CannotWidthUserNoneLeader");
    if (Deck().IsContainUnitID(hero.get())) {
        Deck().ExcludeMember(*hero);
        DeckHeroes::Of(Deck()).chosen = 0;
    } else {
        DeckHeroes::Of(Deck()).PutIn(*hero);
    }
    UpdatePopup();
}

void PartySelectUIPopupState::UpdateFriendDB() {
    PartyDB::Instance().partySet.ExcludeHelperToAllParty();
    UpdateFriendList();
    UpdatePopup();
}

}  // namespace gh
