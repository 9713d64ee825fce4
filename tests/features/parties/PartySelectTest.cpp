#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "data/schema/DungeonRows.h"
#include "engine/input/Finger.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/HelperListItemContainer.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "player/UserStat.h"
#include "support/StageTest.h"

namespace gh {
namespace {

using Ids = std::vector<int64_t>;
using Repeat = BattleInfo::AutoRepeatPlayState;

class PartySelectTest : public StageTest {
protected:
    PartySelectTest() : StageTest("seasoned") {}

    static PartySelectUIPopupState& Screen() { return Game::Popup<PartySelectUIPopupState>(); }
    static GameObject& Slot(int position) {
        return PartyDeck::Instance()->GetSlotTransformByIndex(position - 1)->Get("HeroIcon");
    }
    static Ids Formation() {
        Ids ids;
        for (const PartySlot& slot : PartyDB::Instance().partySet.partyList[0].partySlotList)
            ids.push_back(slot.unit_id);
        return ids;
    }

    void Open(Repeat repeat = Repeat::None) {
        PartySelectUIPopupState::OpenPopup(Choose(101).field_name, DUNGEON_CATEGORY::NORMAL, repeat, false);
        if (repeat == Repeat::None) RunFor(1);
    }
    static void Pick(int64_t heroId) {
        Screen().RootObj()->GetComponentInChildren<UnitScrollList>()->TapIcon(
            UnitManager::GetUnit(heroId, kAnyOwner).get());
        RunFor(0.5);
    }
    static void BorrowFirstFriend() {
        Finger::Tap(Screen().RootObj()->GetComponentInChildren<HelperListItemContainer>()->Get("Frame"));
    }
};

TEST_F(PartySelectTest, AnEditedFormationKeepsTheRulesAndIsThereAfterALogin) {
    Open();
    Pick(107);
    EXPECT_EQ(TopPopup(), Game::MESSAGE_POPUP) << "a sixth hero";
    Game::PopSubGameState();

    Finger::Tap(Slot(2));
    Pick(105);
    Pick(106);
    EXPECT_EQ(ToastText(), LocalizedText::Get("Common_GuideHeroOverlap"));
    Pick(107);
    Pick(108);
    EXPECT_EQ(ToastText(), LocalizedText::Get("Common_GuideNotDefenceSettingGoidUnit", 1));
    RunFor(5);
    Finger::DragOnto(Slot(1), Slot(5));
    Finger::DragOnto(Slot(8), Slot(9));
    Finger::Press(Slot(9));
    RunFor(1);
    Finger::Lift();
    Tap("PartySelectUI/Close_Button");
    RunFor(1);

    EXPECT_EQ(Formation(), (Ids{101, 0, 0, 0, 107, 104, 0, 0, 102}));
    ExpectSameAfterLogin();
}

TEST_F(PartySelectTest, ARefusedPartyStartsNoBattleAndTheOldOneIsBack) {
    const Ids before = Formation();
    for (const std::string_view button : {"PartySelectUI/Start_Button", "PartySelectUI/Close_Button"}) {
        Open();
        Finger::Tap(Slot(2));
        server.FailNext("QFReqPartyListSetting", 2553);
        Tap(button);
        RunFor(3);
        Tap("OK");
        RunFor(1);
        EXPECT_FALSE(Screen().IsOpen());
        EXPECT_EQ(Formation(), before) << button;
    }
    ExpectSameAfterLogin();
}

TEST_F(PartySelectTest, AFriendsHeroFightsOnceAndNeverInARun) {
    Open();
    Finger::Tap(Slot(2));
    BorrowFirstFriend();
    Finger::DragOnto(Slot(1), Slot(3));
    EXPECT_EQ(PartyDB::Instance().partySet.CurParty().friend_slot, 3);
    Tap("Auto_Button_off");
    EXPECT_EQ(ToastText(), LocalizedText::Get("PartySelectUIPopupState_NotUseFriend"));

    Tap("PartySelectUI/Start_Button");
    AwaitBattle();
    EXPECT_EQ(Formation()[2], 903);
    WinByForce();
    ShowWholeResult();
    TheBattle().BattleEnd();
    AwaitVillage();
    EXPECT_EQ(Formation()[2], 0);
    EXPECT_GT(HelperListItemContainer::RestSeconds(*QFSocial::Instance().getByUID(903)), 0);
    ExpectSameAfterLogin();
}

TEST_F(PartySelectTest, ARepeatStartsByItselfAndCostsAPoint) {
    const int32_t points = UserStat::MyStat().AutoPlayP();
    Open(Repeat::Active);
    AwaitBattle();
    EXPECT_EQ(UserStat::MyStat().AutoPlayP(), points - 1);
}

}  // namespace
}  // namespace gh
