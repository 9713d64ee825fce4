/*
 * Checks which jewels are proposed for a piece of gear and what happens when the player accepts.
 * The first two tests build a piece and a set of jewels in memory and compare the proposal as a
 * short text. The next two go through the hero hall, where old jewels have to come out, for gold
 * and into free slots, before the proposed ones go in. The last test covers the popup that takes
 * all jewels out of a piece at once.
 */
#include <gmock/gmock.h>

#include <utility>

#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/WornGearTabPanel.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/JewelRecommendation.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelAllUnmountConfirmPopupState.h"
#include "features/jewels/screens/MagicSocketPopupState.h"
#include "features/jewels/screens/RecommendJewelPopupState.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"

namespace gh {
namespace {

using testing::HasSubstr;

// Hero 139, a supporter, has a skill for armour that asks for two square jewels of level 4.
class JewelRecommendationTest : public HeroScreensTest {
protected:
    using Shape = Jewel::JEWEL_SHAPE;
    using Type = JewelRecommendation::RECOMMEND_TYPE;

    // A socket of the piece under test. Row 0 means that it is empty, and the level then has no
    // effect.
    struct Held {
        Shape socket;
        int32_t row = 0, level = 1;
    };

    static auto JewelOf(int64_t id) { return JewelManager::GetJewel(id, kAnyOwner); }
    static auto PieceOf(int64_t id) { return EquipmentManager::GetEquipment(id, kAnyOwner); }

    // The player's jewels are those in the piece, from 1 on, and the loose ones, from 11 on.
    static std::string Propose(const std::vector<Held>& sockets, const std::vector<QFJewelInstance>& loose) {
        auto& jewels = *JewelManager::GetJewelDic(UserStat::MyStat().Userid);
        jewels.Clear();
        // Copies the model, so one model can be listed twice and still give two jewels with ids of
        // their own.
        const auto add = [&jewels](const QFJewelInstance& model, int64_t id) {
            auto jewel = std::make_shared<QFJewelInstance>(model);
            jewel->id = id;
            return jewels.Add(id, jewel);
        };
        const auto piece = std::make_shared<QFEquipmentInstance>();
        piece->rsc_id = 2302;
        // An empty socket uses up its number too, so the id of a mounted jewel equals the place of
        // its socket, counted from 1.
        for (int64_t id = 0; const Held& held : sockets) {
            ++id;
            piece->jewel_socket.push_back({held.socket, held.row ? add(Plain(held.row, held.level), id) : nullptr});
            // Links the jewel back to the piece; without it the jewel would lie in the socket and
            // yet not know that it is mounted.
            if (held.row) piece->jewel_socket.back().jewel->Equip(piece);
        }
        // Starts at 10 and counts up before use, so the first loose jewel is 11. This keeps loose
        // and mounted ids apart in the expected texts.
        for (int64_t id = 10; const QFJewelInstance& jewel : loose) add(jewel, ++id);

        // The text is the type of the proposal, then socket and jewel id in the order proposed.
        // "2: 1-13 2-12" is type 2 with the third loose jewel in socket 1 and the second in socket
        // 2.
        const JewelRecommendation proposal(piece, Hero(139));
        std::string text = Format("{0}:", static_cast<int>(proposal.m_recommendType));
        for (const auto& [socket, id] : proposal.m_recommendJewel) text += Format(" {0}-{1}", socket, id);
        return text;
    }
    static QFJewelInstance Plain(int32_t row, int32_t level, EquipmentOption extra = {}) {
        QFJewelInstance jewel;
        jewel.rsc_id = row;
        jewel.powerup_lv = level;
        jewel.extra_option = extra;
        return jewel;
    }
};

TEST_F(JewelRecommendationTest, SecuresTheSkillBeforeItFillsTheOtherSockets) {
    using enum Jewel::JEWEL_SHAPE;
    // Four square jewels would not do by number alone: level 4 is the lowest that counts for the
    // skill, so low is one short of it.
    const QFJewelInstance square = Plain(303, 4), better = Plain(303, 5), low = Plain(303, 3), round = Plain(103, 6);
    // Type 0 appears where both jewels for the skill can be had, type 1 where just one can, and
    // type 2 where the sockets are filled without regard to it. In the second case the better
    // jewel, 12, takes the square socket and 11 goes into the magic one.
    const struct {
        const char* what;
        std::vector<Held> sockets;
        std::vector<QFJewelInstance> loose;
        // A jewel that is already in place is listed under its own id when it counts for the
        // skill, as 1-1 in the last case.
        std::string proposal;
    } cases[] = {
        {"all mounted", {{SQUARE, 303, 4}, {SQUARE}}, {}, "2:"},
        {"a magic socket for the second", {{RAINBOW}, {SQUARE}}, {square, better}, "0: 2-12 1-11"},
        {"one too low", {{RAINBOW}, {SQUARE}}, {square, low}, "1: 2-11"},
        {"sockets of another shape", {{CIRCLE}, {SQUARE}}, {square, better, round}, "2: 1-13 2-12"},
        {"no jewel for a magic socket without a skill", {{RAINBOW}, {CIRCLE}}, {round, round}, "2: 2-11"},
        {"one is there", {{SQUARE, 303, 4}, {SQUARE}}, {better}, "0: 1-1 2-11"},
    };
    // Propose() clears the dictionary first, so no case sees the jewels of the one before.
    for (const auto& c : cases) EXPECT_EQ(Propose(c.sockets, c.loose), c.proposal) << c.what;
}

TEST_F(JewelRecommendationTest, RanksByWhatSuitsTheHeroThenByColourAndLevel) {
    constexpr Shape CIRCLE = Shape::CIRCLE;
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    // Same row and level as a plain jewel, so just the skill group sets it apart.
    QFJewelInstance legend = Plain(101, 2);
    legend.extend_skill_group_id = 1;
    // The hero looks for attack, speed and evasion.
    const struct {
        // What suits the hero outweighs level: 101 at level 1 beats 103 at level 6, and a suitable
        // extra option lifts a level 1 jewel above one of level 6.
        const char* what;
        std::vector<Held> sockets;
        std::vector<QFJewelInstance> loose;
        // Here the mounted jewel has id 1, so "1-1" says that it stays. A loose one of equal row,
        // level and extra option is no reason to pay for an exchange.
        std::string proposal;
    } cases[] = {
        {"an option that suits", {{CIRCLE}}, {Plain(103, 6), Plain(101, 1)}, "2: 1-12"},
        {"two of them", {{CIRCLE}}, {Plain(101, 6), Plain(101, 1, {.type = DODGE})}, "2: 1-12"},
        {"a share of the attack does not count",
         {{CIRCLE}},
         {Plain(103, 1, {.type = ATK_PER}), Plain(103, 2)},
         "2: 1-12"},
        {"it replaces a worse one", {{CIRCLE, 101, 1}}, {Plain(101, 2)}, "2: 1-11"},
        {"an equal one stays", {{CIRCLE, 101, 2}}, {Plain(101, 2)}, "2: 1-1"},
        {"unless its extra option is another", {{CIRCLE, 101, 2}}, {Plain(101, 2, {.type = HIT})}, "2: 1-11"},
        {"it stays for the last of the better ones", {{CIRCLE, 101, 2}, {CIRCLE}}, {legend, legend}, "2: 1-1 2-11"},
    };
    for (const auto& c : cases) EXPECT_EQ(Propose(c.sockets, c.loose), c.proposal) << c.what;
}

TEST_F(JewelRecommendationTest, TakesOldJewelsOutAndSetsTheProposedOnesIn) {
    OpenHall(139);
    TapAndSettle("01Left_SubTab/03");
    TapAndSettle("01Equipment/2");
    TapAndSettle("04Popup/jewelryGroup/jewelry02/BT_Frame");
    ShownSubTab<WornGearTabPanel>()->GetItemList()->TapIcon(JewelOf(2009).get());  // A square one of level 2.
    Settle();
    TapAndSettle("05Popup/Button01");
    RunFor(1);
    // Read while the jewel is in its socket and before anything is paid, as the base for both gold
    // checks below.
    const int32_t gold = UserStat::MyStat().Gold(), price = JewelOf(2009)->unmountPrice();

    TapAndSettle("04Popup/Button03");
    EXPECT_THAT(ScreenText(), HasSubstr("Banner of the Hold"));
    EXPECT_TRUE(Shown("Skill_Frame/icon/jewel2").Get<ItemIcon>("").GetItem()) << "Of the two that awaken it";
    // One gold less than needed is the edge at which the exchange must be refused.
    UserStat::MyStat().SetGold(price - 1);
    TapAndSettle("Confirm_Button");
    TapAndSettle("Yes");
    EXPECT_THAT(ScreenText(), HasSubstr("You do not have enough gold."));
    TapAndSettle("Cancel_Button");
    UserStat::MyStat().SetGold(gold);

    TapAndSettle("Confirm_Button");
    TapAndSettle("Yes");
    EXPECT_EQ(TopPopup(), MagicSocketPopupState::kId);
    // By now the old jewel is out and paid for. Turning down the magic socket leads back to the
    // proposal but does not put the jewel back.
    TapAndSettle("Cancel");
    EXPECT_EQ(TopPopup(), RecommendJewelPopupState::kId);
    EXPECT_FALSE(JewelOf(2009)->IsMounted());
    // This time there is no "Yes", since no old jewel is left to take out; the next question is
    // the one about the magic socket.
    TapAndSettle("Confirm_Button");
    TapAndSettle("OK");
    Settle();
    EXPECT_EQ(TopPopup(), HeroPubUIPopupState::kId);
    EXPECT_TRUE(PieceOf(1030)->GetJewel(0) && PieceOf(1030)->GetJewel(1));
    // Two confirmations, yet the price is taken once.
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - price);
    RunFor(2);
    EXPECT_THAT(ToastText(), HasSubstr("has gained the skill Banner of the Hold!"));

    // With the proposal carried out, asking again finds nothing to improve and shows a message
    // instead of the popup.
    TapAndSettle("04Popup/Button03");
    EXPECT_EQ(ToastText(), "You have no better jewels for this piece.");
    ExpectSameAfterLogin();
}

TEST_F(JewelRecommendationTest, OldJewelsNeedFreeSlots) {
    ChangePlayer([](StandIn::Player& player) { player.slots.jewels = 53; });  // All of them full.
    EnterVillage();
    OpenHall(101);
    TapAndSettle("01Left_SubTab/07");
    TapAndSettle("01Equipment/1");
    const auto confirm = [] {
        TapAndSettle("04Popup/Button03");
        TapAndSettle("Confirm_Button");
        TapAndSettle("Yes");
    };
    confirm();
    // A jewel that comes out needs a slot. With none free the exchange stops before it starts, and
    // the old jewel stays mounted.
    EXPECT_THAT(ScreenText(), HasSubstr("You have no room for more jewels."));
    EXPECT_TRUE(JewelOf(2001)->IsMounted());
    TapAndSettle("OK");
    TapAndSettle("Cancel_Button");
    // The piece has to be closed to buy slots and then chosen again before the second try.
    TapAndSettle("04Popup/ButtonClose");
    TapAndSettle("13InventoryAdd/BT_Add");
    TapAndSettle("Buy");
    TapAndSettle("01Equipment/1");
    confirm();
    Settle();
    EXPECT_FALSE(JewelOf(2001)->IsMounted());
    EXPECT_TRUE(PieceOf(1001)->GetJewel(0));
    ExpectSameAfterLogin();
}

// A piece that is to be used up gives its jewels back first.
TEST_F(JewelRecommendationTest, AllJewelsComeOutOfAPieceTogether) {
    const int32_t gold = UserStat::MyStat().Gold();
    std::string answer;
    // The two callbacks write to the same string, so it tells which one ran last.
    const auto ask = [&answer] {
        JewelAllUnmountConfirmPopupState::OpenPopup(
            PieceOf(1001), [&answer] { answer = "out"; }, [&answer] { answer = "kept"; });
        Settle();
    };
    ask();
    EXPECT_THAT(ScreenText(), HasSubstr("All its jewels come out for 190 gold."));
    // The back key counts as a refusal and runs the second callback.
    PressBackKey();
    EXPECT_EQ(answer, "kept");

    ask();
    // One paid slot leaves no room for what comes out; the old number is kept for the loop to put
    // back.
    const int32_t slots = std::exchange(UserStat::MyStat().PaidJewelSlotCount, 1);
    // In the first round both slots and gold are lacking, and the message about slots wins. Its
    // end restores the slots, so the second round fails on gold alone, 189 against 190.
    for (const char* lack : {"You have no room for more jewels.", "You do not have enough gold."}) {
        UserStat::MyStat().SetGold(189);
        TapAndSettle("BT01_Yes");
        EXPECT_THAT(ScreenText(), HasSubstr(lack));
        PressBackKey();
        UserStat::MyStat().PaidJewelSlotCount = slots;
    }
    UserStat::MyStat().SetGold(gold);
    TapAndSettle("OK");
    EXPECT_EQ(answer, "out");
    EXPECT_FALSE(PieceOf(1001)->isMountedJewel());
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - 190);
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
