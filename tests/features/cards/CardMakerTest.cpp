#include <gmock/gmock.h>

#include "data/IdsOf.h"
#include "engine/input/Finger.h"
#include "features/cards/CardMakeDB.h"
#include "features/cards/CardMakePlan.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/screens/CardMakeDetailPopupState.h"
#include "features/cards/screens/CardMakerPopupState.h"
#include "features/cards/screens/RuletteCardPopupState.h"
#include "features/cards/screens/RuletteCardResultPopupState.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemScrollList.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "player/UserStat.h"
#include "support/AsWritten.h"
#include "support/HeroScreensTest.h"
#include "support/ScreenClips.h"

namespace gh {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using enum EquipmentOption::OPTION_FUNCTION_TYPE;

class CardMakerTest : public HeroScreensTest {
protected:
    static constexpr std::string_view kPutIn = "Buttons/SelectEquip", kMake = "Buttons/Make",
                                      kAtOnce = "Buttons/InstantMake";

    static auto PieceOf(int64_t id) { return EquipmentManager::GetEquipment(id, kAnyOwner); }
    static const QFCardMakeInfo& Slot(int32_t index) { return *Game::cardMakeDB().GetCardMakeInfo(index); }
    static size_t CardCount() { return CardManager::CardCount(UserStat::MyStat().Userid); }

    // The first slot asks for that, whatever chance has chosen.
    void AskFor(const std::vector<QFCardMakeInfo::CardMakeCondition>& conditions) {
        auto options = JSONObject::Object();
        for (int32_t place = 1; const auto& condition : conditions)
            options.AddField(std::to_string(place++), ToJSON(condition));
        ChangePlayer([&](StandIn::Player& player) {
            *player.features["card_maker"].Change().GetField("slots")->GetElement(0)->GetField("options") = options;
        });
        EnterVillage();
    }
    static void OpenSlot() {
        TapAndSettle("11Card");
        TapAndSettle("Small card table");
    }
    static ItemScrollList& List() { return Shown("EquipmentList/Background/ScrollList").Get<ItemScrollList>(""); }
    static void TapPiece(int64_t id) {
        List().TapIcon(PieceOf(id).get());
        Settle();
    }
    static std::vector<int64_t> Listed() { return IdsOf(List().GetItemList()->things); }
    static std::string ToastOn(std::string_view button) {
        TapAndSettle(button);
        return ToastText();
    }
    static std::string Progress(int32_t row) { return Words(Format("ConditionStat_{0}/Stat_Now", row)); }
};

TEST_F(CardMakerTest, ASlotThatRestsCountsDownAndComesBack) {
    TapAndSettle("11Card");
    EXPECT_EQ(ToastOn("Fine card table"), "This table rests. Come back once its time is over.");
    EXPECT_EQ(Slot(2).CardMakeState(), QFCardMakeInfo::CARD_MAKE_STATE::WAIT);
    RunFor(62);
    EXPECT_EQ(Slot(2).CardMakeState(), QFCardMakeInfo::CARD_MAKE_STATE::REFRESH);
    TakeSentApis();
    TapAndSettle("Fine card table");
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqCardMakerState"));
    EXPECT_EQ(TopPopup(), CardMakeDetailPopupState::kId);
    EXPECT_TRUE(IsSeen("ConditionStat_4") && !IsSeen("ConditionStat_5"));
}

TEST_F(CardMakerTest, EquipmentFillsTheConditionsAndBecomesACard) {
    AskFor({{.type = ATK, .need = 150, .core = QFCardMakeInfo::CARD_MAKE_CONDITION::MAIN},
            {.type = DEF_PER, .need = 6},
            {.type = HIT}});
    OpenSlot();
    EXPECT_EQ(ToastOn(kMake), "The needed stats are not together yet.");
    EXPECT_EQ(ToastOn(kPutIn), "Choose equipment first.");
    for (const int64_t unfit : {1001, 1010, 1025, 1012}) EXPECT_THAT(Listed(), Not(Contains(unfit)));

    TapPiece(1007);
    EXPECT_EQ(Progress(1), "96");
    TapPiece(1008);
    EXPECT_EQ(Progress(1), "150(122)");
    EXPECT_EQ(Progress(2), "6%");
    TapPiece(1006);
    EXPECT_EQ(ToastText(), "It adds nothing: there is enough of its stats. Tap it again to spare it.");
    TapPiece(1006);
    EXPECT_EQ(ToastOn(kMake), "The needed stats are not together yet.");

    const int32_t gold = UserStat::MyStat().Gold();
    TapAndSettle(kPutIn);
    TapAndSettle("Confirm_Button");
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - 20000);
    EXPECT_FALSE(PieceOf(1007) || PieceOf(1008));
    EXPECT_TRUE(Slot(1).IsAllCondition());
    EXPECT_TRUE(IsSeen("ConditionStat_1/SoketActive") && IsSeen("ConditionStat_2/gradeUp"));
    EXPECT_EQ(ToastOn(kPutIn), "This table has all that it asks for.");

    const size_t cards = CardCount();
    TapAndSettle(kMake);
    EXPECT_THAT(ScreenText(), HasSubstr("Stats together: 2 of 2"));
    TapAndSettle("Confirm_Button");
    EXPECT_EQ(TopPopup(), RuletteCardPopupState::kId);
    PressBackKey();
    NetworkErrorAlertPopupState::OpenPopup("", "The line is down.", "Go on");
    RunFor(1);
    TapAndSettle("Go on");
    ASSERT_TRUE(RunUntil([] { return TopPopup() == RuletteCardResultPopupState::kId; }, 15)) << "the wheels turn on";
    EXPECT_EQ(CardCount(), cards + 1);
    TapAndSettle("OK");
    EXPECT_EQ(TopPopup(), CardMakerPopupState::kId);
    EXPECT_EQ(Slot(1).CardMakeState(), QFCardMakeInfo::CARD_MAKE_STATE::WAIT);
    ExpectAsWritten(TakeScreenClips());
    ExpectSameAfterLogin();
}

TEST_F(CardMakerTest, ListsWhatHelpsMostFirstAndFollowsWhatHappensToIt) {
    AskFor({{.type = ATK, .need = 500}, {.type = DEF_PER, .need = 50}});
    OpenSlot();
    EXPECT_EQ(Listed().front(), 1008) << "it has both";
    TapAndSettle("Popup_EquipmentList/Sort");
    const auto rareFirst = Listed();
    TapAndSettle("ConditionStat_1/ToggleBtn");
    EXPECT_THAT(Listed(), testing::UnorderedElementsAre(1008, 1016));
    TapAndSettle("ConditionStat_1/ToggleBtn");
    EXPECT_EQ(Listed(), rareFirst);

    // The forge makes the piece better, and the card maker knows.
    TapPiece(1007);
    EXPECT_EQ(Progress(1), "96");
    TapAndSettle("Popup_Equipment/Button");
    PieceOf(1007)->powerup_lv = 4;
    PressBackKey();
    Settle();
    EXPECT_EQ(Progress(1), "108");
    EXPECT_EQ(Words("Popup_Equipment/02Text/01Option_Num"), "+108");

    TapAndSettle("Popup_Equipment/Lock_Button");
    EXPECT_EQ(Progress(1), "0");
    EXPECT_THAT(Listed(), Not(Contains(1007)));
    EXPECT_FALSE(IsSeen("Popup_Equipment"));
}

TEST_F(CardMakerTest, AlikePiecesStayInPlaceWhenOneGoes) {
    ChangePlayer([](StandIn::Player& player) { player.Grant({StandIn::EQUIPMENT_APPOINT, 40, 1101}); });
    const auto list = [] { return IdsOf(CardMakePlan::PiecesWith({ATK}, /*rareFirst=*/false)); };
    std::vector<int64_t> left = list();
    PieceOf(left[20])->isLock = true;
    left.erase(left.begin() + 20);
    EXPECT_EQ(list(), left);
}

TEST_F(CardMakerTest, ASealedCardMakesOneAtOnce) {
    UserStat::MyStat().PaidCardSlotCount = CardManager::PossessItemCount();
    OpenSlot();
    TapAndSettle(kAtOnce);
    EXPECT_THAT(ScreenText(), HasSubstr("You have no free slot for another card."));
    TapAndSettle("No");
    UserStat::MyStat().PaidCardSlotCount = 40;

    const auto sealedCards = [](int32_t kind) {
        return UserStat::MyStat().GetStateResourceCount(QFGoodsType::Type::CARD_INSTANT, kind);
    };
    const int32_t plain = sealedCards(UserStat::CARD_INSTANT_NORMAL);
    TapAndSettle(kAtOnce);
    TapAndSettle("Legend_Button");
    ASSERT_EQ(TopPopup(), RuletteCardPopupState::kId);
    RunFor(1);
    Finger::Tap(Game::Popup<RuletteCardPopupState>().Get("Rulette/HeroRulette"));
    ASSERT_TRUE(RunUntil([] { return TopPopup() == RuletteCardResultPopupState::kId; }, 8.5))
        << "the touch shortens it";
    PressBackKey();
    Settle();
    EXPECT_EQ(TopPopup(), CardMakerPopupState::kId);
    EXPECT_EQ(sealedCards(UserStat::CARD_INSTANT_LEGEND), 0);

    RunFor(62);
    TapAndSettle("Small card table");
    TapAndSettle(kAtOnce);
    EXPECT_EQ(ToastOn("Legend_Button"), "You have no sealed legend card.");
    TapAndSettle("Normal_Button");
    EXPECT_EQ(sealedCards(UserStat::CARD_INSTANT_NORMAL), plain - 1);
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
