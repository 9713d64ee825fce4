#include <gmock/gmock.h>

#include "data/RowTexts.h"
#include "engine/input/Finger.h"
#include "features/arena/screens/RankRandomRewardPopupState.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/summons/screens/UnitTicketChangeGachaDisplayPopupState.h"
#include "player/PlayerInfo.h"
#include "player/requests/QFReqUnitBossSetting.h"
#include "support/ChatTest.h"

namespace gh {
namespace {

using testing::Contains;
using testing::Not;

// What other features tell through the chat.
class CallersTest : public ChatTest {
protected:
    CallersTest() {
        FillRowTexts(Game::RSC(), "ENG");
        // Drops what was said while the fixture was set up, so that the first check sees only the
        // test's own messages.
        chat->TakeSaid();
    }

    // Since the last call.
    std::vector<ChatType> SaidTypes() {
        // TakeSaid empties the list, so a message seen by one check cannot satisfy the next.
        std::vector<ChatType> types;
        for (const auto& said : chat->TakeSaid()) types.push_back(said.message->chat_type);
        return types;
    }
};

TEST_F(CallersTest, ALegendScrollOfAnArenaBoxIsNews) {
    RankRandomRewardPopupState::OpenPopupPVP(RankerInfo::ArenaGrade::Challenger,
                                             {{QFGoodsType::Type::UNIT_TICKET, 1, 4003}});
    RunFor(1);
    EXPECT_THAT(SaidTypes(), Not(Contains(ChatType::NormalNotify_V2))) << "The box is closed.";
    Finger::TapAt({10, 10});
    RunFor(4);
    EXPECT_THAT(SaidTypes(), Contains(ChatType::NormalNotify_V2));
}

TEST_F(CallersTest, ARareScrollOfTheExchangeIsNewsOnceItShows) {
    const auto scroll = std::make_shared<QFUnitTicketInstance>();
    scroll->rsc_id = 4032;
    Game::Push<UnitTicketChangeGachaDisplayPopupState>({scroll});
    Step(4);
    EXPECT_THAT(SaidTypes(), Not(Contains(ChatType::NormalNotify_V2)));
    RunFor(2);
    EXPECT_THAT(SaidTypes(), Contains(ChatType::NormalNotify_V2));
}

TEST_F(CallersTest, FriendsHearOfANewRepresentative) {
    std::vector<int64_t> friends;
    for (const auto& user : QFSocial::Instance().Friends()) friends.push_back(user->platform_uid);
    // Without friends the comparison of recipients below would prove nothing.
    ASSERT_FALSE(friends.empty());
    Send<QFReqUnitBossSetting>(VillageUnitManager::BOSS_SETTING_TYPE::REPRESENTATIVE, PlayerInfo::represent_unit_id);
    Step(4);
    const auto said = chat->TakeSaid();
    // Has to be an ASSERT, as said[0] is read next.
    ASSERT_EQ(said.size(), 1u);
    EXPECT_EQ(said[0].message->chat_type, ChatType::RepresentUnitChange_V2);
    // The order does not matter, but each friend must be there once and nobody else.
    EXPECT_THAT(said[0].recipients, testing::UnorderedElementsAreArray(friends));
}

}  // namespace
}  // namespace gh
