#include "features/cards/requests/CardMountRequests.h"
#include "features/cards/requests/QFReqCardExtraction.h"
#include "features/cards/requests/QFReqCardMakerMake.h"
#include "features/cards/requests/QFReqCardRepair.h"
#include "features/cards/screens/CardExtractionResultPopupState.h"
#include "support/DeedWatch.h"
#include "support/GearTest.h"

namespace gh {
namespace {

class CardTest : public GearTest {
protected:
    using Ids = std::vector<int64_t>;
    using enum QFCardInstance::CARD_STATE;
};

TEST_F(CardTest, GivesNothingOnceItsWorkTimeHasRunOut) {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    // A finish equal to now already counts as run out. A start of 0 or -1 means no limit: the
    // second row works although its finish is past. The last row reads EQUIP_END and still works,
    // so CardState alone does not tell whether a card gives its skill.
    const struct {
        bool isMounted;
        int64_t start, finish;
        QFCardInstance::CARD_STATE state;
        bool works;
    } cases[] = {
        {false, 0, 0, NOT_USE_CARD, true},       {false, -1, now - 1, NOT_USE_CARD, true},
        {false, 1, now + 1, NOT_USE_CARD, true}, {false, 1, now, NEED_REPAIR, false},
        {true, 1, now + 1, EQUIP_USE, true},     {true, 1, now - 9, EQUIP_END, false},
        {true, 0, 0, EQUIP_END, true},
    };
    const auto card = CardOf(4001);
    card->AddOption(card->StatList.front());
    for (const auto& c : cases) {
        // Gives the index of the row, which holds only because c is a reference into the array.
        SCOPED_TRACE(&c - cases);
        card->isMounted = c.isMounted;
        card->DateWorkStart = c.start;
        card->DateWorkFinish = c.finish;
        EXPECT_EQ(card->CardState(), c.state);
        EXPECT_EQ(card->CardSkill() != nullptr, c.works);
        EXPECT_EQ(card->GetTotalCardOptVal(EquipmentOption::OPTION_FUNCTION_TYPE::ATK), c.works ? 20 : 0);
    }
    EXPECT_EQ(card->RemainTimeText(), "[#FF0000FF]00:00:00");
}

TEST_F(CardTest, LooksTheSameInTheChat) {
    CommonChat::CardData record;
    CardOf(4002)->GetChat(record);
    QFCardInstance shown;
    shown.SetChat(record);
    EXPECT_EQ(shown.StatList, CardOf(4002)->StatList);
    EXPECT_EQ(shown.GetName(), "[#82A5FFFF]Tamsin Ashgrove: " + CardOf(4002)->SkillName());
    EXPECT_EQ(shown.ImgId(), 32);
    EXPECT_EQ(shown.StatImgId(), 12);

    // The same object takes a second record, so nothing of the first may linger: both sides of the
    // colon end up empty.
    shown.SetChat({1, 0, 7, 999, 999, 9, {}});
    EXPECT_EQ(shown.Name(), ":");
    EXPECT_EQ(shown.ImgId(), 31);
    EXPECT_EQ(shown.UnMountPrice(), 0);
}

TEST_F(CardTest, StartsToWorkWhenPutOnAndComesOffForGold) {
    EXPECT_EQ(Ask<QFReqCardMount>(112, 4001), Notices{"on 4001"});
    EXPECT_EQ(HeroOf(112)->equiped_card, CardOf(4001));
    // 176400 seconds are 49 hours; the 2 allow for the clock moving on meanwhile.
    EXPECT_NEAR(CardOf(4001)->RemainTime(), 176400, 2);
    EXPECT_EQ(CardOf(4002), nullptr);

    const int32_t spent = GoldSpentOn([] { EXPECT_EQ(Ask<QFReqCardUNMount>(112), Notices{"off 4001"}); });
    EXPECT_EQ(spent, CardOf(4001)->UnMountPrice());
    Ask<QFReqCardMount>(101, 4010);

    // A reply that names no card raises no notice, while one with the ids 9 raises "off none".
    Script("QFReqCardUNMount", R"({"unit_id": 101})");
    EXPECT_EQ(Ask<QFReqCardUNMount>(101), Notices{});
    Script("QFReqCardUNMount", R"({"unit_id": 9, "card_id": 9})");
    EXPECT_EQ(Ask<QFReqCardUNMount>(9), Notices{"off none"});
    ExpectSameAfterLogin();
}

TEST_F(CardTest, ARepairGivesTheWearerItsSkillBack) {
    Ask<QFReqCardMount>(101, 4001);
    // Taken while the card works, because CardSkill gives null once the time is over and hasSkill
    // would then look for null.
    const AwakenedSkill* skill = CardOf(4001)->CardSkill();
    const auto hasSkill = [&] {
        const auto hero = HeroOf(101);
        for (int32_t i = 0; i < hero->BattleAwakenedSkillCount(); ++i) {
            if (hero->GetBattleAwakenedSkill(i) == skill) return true;
        }
        return false;
    };
    // Client and server each hold the card, so its time is ended on both sides before the hero's
    // skills are worked out again.
    server.WithPlayer([](StandIn::Player& player) { player.cards.At(4001).work_finish = 1; });
    CardOf(4001)->DateWorkFinish = 1;
    HeroOf(101)->UpdateAwakendSkill();
    ASSERT_FALSE(hasSkill());

    // The test does not call UpdateAwakendSkill again, so the request itself has to bring the
    // skill back.
    EXPECT_EQ(Ask<QFReqCardRepair>(4001, 0), Notices{"changed 4001"});
    EXPECT_TRUE(hasSkill());
    ExpectSameAfterLogin();
}

TEST_F(CardTest, AMadeCardIsReportedAndIsNewInTheHall) {
    DeedWatch deeds;
    EXPECT_TRUE(Send<QFReqCardMakerMake>(1, UserStat::CARD_INSTANT_NORMAL)->isSucces);
    EXPECT_EQ(deeds.Take(), DeedWatch::Deeds{DeedWatch::Purpose::CARD_MAKE});
    const auto card = CardManager::GetCardDic(UserStat::MyStat().Userid)->Values().back();
    EXPECT_TRUE(card->SkillRSCID() != 0 && ItemDB::Instance().IsNewExist(*card));
}

TEST_F(CardTest, ExtractionTakesCardsOffTheirWearers) {
    EXPECT_EQ(Ask<QFReqCardExtraction>(Ids{4002, 4003}, Ids{112}), Notices{"list"});
    EXPECT_FALSE(HeroOf(112)->equiped_card || CardOf(4002) || CardOf(4003));
    EXPECT_TRUE(Game::IsStackedSubGameState(CardExtractionResultPopupState::kId));

    // This is static and outlives the request; with this value the result shows in another popup
    // than above.
    QFReqCardExtraction::extractionType = CardExtractionPopupState::EXTRACTION_TYPE::CARD_EXTRACTION_TAB;
    Script("QFReqCardExtraction", R"({"unit_list": [9, 101], "card_list": [9]})");
    Ask<QFReqCardExtraction>(Ids{9}, Ids{9});
    EXPECT_TRUE(Game::IsStackedSubGameState(SUB_GAME_STATE::EQUIPMENT_EXTRACTION_DISPLAY_POPUP_STATE));
}

}  // namespace
}  // namespace gh
