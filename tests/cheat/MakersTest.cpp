/*
 * Exercises the developer screens that make pets, cards and tickets, send typed requests and play
 * sounds. The tests open a popup over the play state, press its buttons, and look at the popup,
 * the toast, the player's data or the requests that went out. Where a button leads to a request,
 * RunRequests has to come before the result is read. Take functions such as TakeSentApis are also
 * called ahead of a step, so that only what that step causes is judged.
 */
#include "app/startup/GameTexts.h"
#include "cheat/requests/CheatRequests.h"
#include "cheat/screens/CheatPetCreatePopupState.h"
#include "cheat/screens/CheatTicketPopupState.h"
#include "cheat/screens/SoundDevPopupState.h"
#include "data/schema/CardRows.h"
#include "data/schema/PetRows.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/TextField.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/social/PostDB.h"
#include "features/social/requests/QFReqMessageReceive.h"
#include "net/QFNetErrorCode.h"
#include "support/PlayerTest.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class MakersTest : public SeasonedTest {
protected:
    MakersTest() {
        LoadGameTexts(LocalizedText::GetLanguageCode());
        Enter(Game::PLAY_STATE);
    }

    static void Open(SUB_GAME_STATE screen) {
        // The half second gives the pushed screen time to come up before a test taps on it.
        Game::PushSubGameState(screen);
        RunFor(0.5);
    }
};

TEST_F(MakersTest, APetKeepsToTheLimitsOfItsRarity) {
    const int32_t kind = Game::petManager().MyPetDB.GetOwnPetInstanceArray().front()->rsc_id;
    const auto pet = QFPetInstance::OfKind(kind, 1);
    // The popup edits this very instance, which is why the test can read each change back through
    // pet.
    CheatPetCreatePopupState::OnOpen(pet);
    auto& maker = Game::Popup<CheatPetCreatePopupState>();
    const auto times = [](int count, auto step) {
        while (count-- > 0) step();
    };
    // Level 1 is the floor, so minus changes nothing here.
    maker.OnLvMinus();
    EXPECT_EQ(pet->LV(), 1);
    times(20, [&] { maker.OnExpPlus(); });
    // Experience stops one short of the next level however often plus is pressed. The max covers a
    // MaxExp of 0, which would otherwise give -1.
    EXPECT_EQ(pet->Exp, std::max(pet->MaxExp() - 1, 0));
    maker.OnExceedPlus();
    EXPECT_EQ(ToastText(), "You need to Pet Max Lv");
    EXPECT_EQ(pet->ExceedCount(), 0);
    // More presses than needed: the level stops at MaxLV. Experience, which stood just below its
    // limit before, is 0 there and plus no longer raises it.
    times(20, [&] { maker.OnLvPlus(); });
    EXPECT_EQ(pet->LV(), pet->MaxLV());
    maker.OnExpPlus();
    EXPECT_EQ(pet->Exp, 0);
}

TEST_F(MakersTest, AMadePetIsThereAndCanBeChangedAndDeleted) {
    const QFPetDB& pets = Game::petManager().MyPetDB;
    const size_t before = pets.GetOwnPetInstanceArray().size();
    int32_t kind = 0;  // Another of a kind that the player has would only make that one grow.
    // Keeps the last kind that the player lacks. If the player had them all, kind would stay 0 and
    // the test could not make a pet.
    for (const auto& [id, row] : Game::RSC().pet_info->dic) {
        if (!pets.GetQFPetInstanceByRscID(id)) kind = id;
    }
    CheatPetCreatePopupState::OnOpen(QFPetInstance::OfKind(kind, 1));
    Tap("Lv +");
    Tap("Create");
    RunRequests();
    // An assertion, since back() below must be the new pet and not one that was there before.
    ASSERT_EQ(pets.GetOwnPetInstanceArray().size(), before + 1);
    const auto made = pets.GetOwnPetInstanceArray().back();
    EXPECT_EQ(made->LV(), 2);

    // The popup changes the instance it is given, so it gets a copy. Level 3 in the player's data
    // can then come only from the request, not from the popup's own edit.
    const auto changed = std::make_shared<QFPetInstance>();
    changed->Copy(made.get());
    CheatPetCreatePopupState::OnOpen(changed);
    Tap("Lv +");
    Tap("Modification");
    RunRequests();
    EXPECT_EQ(pets.GetQFPetInstanceById(made->id)->LV(), 3);
    CheatPetCreatePopupState::OnOpen(changed);
    // The first delete is refused. The popup must go on treating the pet as an existing one,
    // without offering Create, so that the second delete can succeed.
    server.FailNext("QFReqCheatPetDelete", QFNetErrorCode::FAILURE_NOT_EXIST_ITEM);
    Tap("Delete");
    RunRequests();
    Tap("OK");
    EXPECT_FALSE(CanTap("Create")) << "it is there still";
    Tap("Delete");
    RunRequests();
    EXPECT_EQ(pets.GetOwnPetInstanceArray().size(), before);
    ExpectSameAfterLogin();
}

TEST_F(MakersTest, ASkillBarsHeroesFromItsCard) {
    // Bars the first two heroes of the list from card 302, which leaves 10003 as the nearest one
    // that can carry it.
    Game::RSC().card_awakend_skill_info->tDic.At(302).block_unit_rsc_ids = {10001, 10002};
    Open(Game::CHEAT_POPUP_CARD_POPUP_STATE);
    const auto row = [](std::string_view list, int index) {
        return Format("{0}/Canvas/Background/Mask/ScrollList/Rows/{1}/Reward/ItemObj/", list, index);
    };
    // Finds the hero row whose Select mark is active and returns its RSC text, or an empty text if
    // no row is marked.
    const auto chosenHero = [&] {
        const GameObject& heroes = Game::SubGameStateOBJECT()->Get("Popup/UNIT/Canvas/Background/Mask/ScrollList/Rows");
        for (const GameObject* hero : heroes.Children()) {
            if (hero->Get("Select").ActiveSelf()) return hero->Get<SpriteText>("Reward/ItemObj/RSC").Text();
        }
        return std::string();
    };
    Tap(row("UNIT", 2) + "Make");
    Tap(row("SKILL", 0) + "Make");  // It is chosen already, so the hero stays.
    EXPECT_EQ(chosenHero(), "10003");
    Tap(row("UNIT", 1) + "Make");
    EXPECT_EQ(chosenHero(), "10002");
    // The chosen hero 10002 is barred from this skill, so the choice moves to 10003, who is not.
    Tap(row("SKILL", 1) + "Make");
    EXPECT_EQ(chosenHero(), "10003");

    EXPECT_THAT(ScreenText(), HasSubstr("NONE%"));
    // The steps fit a start at 1: up 10 gives 11, down 1 gives 10. Another 10 down would give 0,
    // but the value stops at 1.
    Tap("STAT1/StatUp/UP_10");
    Tap("STAT1/StatUp/Down_1");
    EXPECT_EQ(PopupText("Popup/STAT1/StatUp/Stat"), "10");
    Tap("STAT1/StatUp/Down_10");
    EXPECT_EQ(PopupText("Popup/STAT1/StatUp/Stat"), "1");
    Tap("Popup/Make");
    EXPECT_THAT(ToastText(), Not(IsEmpty()));
}

TEST_F(MakersTest, TicketsArriveInTheMailbox) {
    Open(Game::CHEAT_TICKET_POPUP_STATE);
    auto& maker = Game::Popup<CheatTicketPopupState>();
    EXPECT_EQ(maker.GetGoodsType(), QFGoodsType::Type::UNIT_TICKET);
    Tap("Count/UP_1");
    // No ticket has been chosen yet, so Send answers with a toast instead of a letter.
    Tap("Send");
    EXPECT_THAT(ToastText(), HasSubstr("Choose a ticket"));
    const size_t before = PostDB::Instance().postList.size();
    for (const std::string_view kind : {"UNIT", "EQUIPMENT", "JEWEL", "CARD", "RUNE"}) {
        Tap(kind);
        Tap("Ticket/Canvas/Background/Mask/ScrollList/Rows/0/Reward/ItemObj/Make");
        Tap("Send");
        RunRequests();
        // After a request that went well the ticket popup is still on top; a refusal would put
        // another popup over it.
        EXPECT_EQ(TopPopup(), Game::CHEAT_TICKET_POPUP_STATE) << kind << " is refused";
    }
    EXPECT_EQ(maker.GetGoodsType(), QFGoodsType::Type::RUNE_TICKET);
    ASSERT_EQ(PostDB::Instance().postList.size(), before + 5);
    // Walks a copy, because receiving a letter can change postList during the loop. Letters
    // without a positive msgid are passed over.
    for (const auto& letter : std::vector(PostDB::Instance().postList)) {
        if (letter->msgid > 0) EXPECT_TRUE(Send<QFReqMessageReceive>(letter->msgid, 1)->isSucces) << letter->msg_type;
    }
    ExpectSameAfterLogin();
}

TEST_F(MakersTest, ATicketThatDoesNotExistIsNotMailed) {
    Open(Game::CHEAT_TICKET_POPUP_STATE);
    Tap("CARD");
    // Chooses a card ticket and closes the popup. After reopening, the remembered ticket belongs
    // to CARD while the goods type is back at UNIT, and Send must not mail that mismatched pair.
    Tap("Ticket/Canvas/Background/Mask/ScrollList/Rows/1/Reward/ItemObj/Make");
    Game::PopSubGameState();
    Open(Game::CHEAT_TICKET_POPUP_STATE);  // It remembers the ticket, but begins with those for heroes.
    Tap("Count/UP_1");
    TakeSentApis();
    Tap("Send");
    RunRequests();
    EXPECT_THAT(TakeSentApis(), IsEmpty());
    // The server refuses an unknown ticket too, even when the request reaches it without the
    // popup.
    EXPECT_FALSE(Send<QFReqCheatSendMessage>(static_cast<int32_t>(QFGoodsType::Type::UNIT_TICKET), 999, 1)->isSucces);
}

TEST_F(MakersTest, ATypedLineBecomesARequest) {
    Open(Game::CHEAT_ARENA_POPUP_STATE);
    // Returns the name and data of everything sent for one line, or an empty text if nothing was.
    // Pending requests are run and taken first, so they can't mix with the answer.
    const auto send = [&](std::string_view line) {
        RunRequests();
        server.TakeSeen();
        Game::SubGameStateOBJECT()->Get<TextField>("Popup867x378/Input_Frame/Text_Field").SetText(line);
        Tap("Confirm_Button");
        RunRequests();
        std::string sent;
        for (const auto& request : server.TakeSeen()) sent += request.api + " " + request.Data()->Print();
        return sent;
    };
    // A bare number is taken as the user id of one fixed request. Otherwise the line is a
    // request's name followed by its data, and spaces around it don't matter.
    EXPECT_EQ(send("905"), R"(QFReqCheatAddPVPLog {"pvp_user_id":905})");
    EXPECT_EQ(send(R"( QFReqCheatStageClearNormalStage {"stage_id": 101} )"),
              R"(QFReqCheatStageClearNormalStage {"stage_id":101})");
    // Broken data, an unknown name and a blank line each send nothing and leave the popup open for
    // another try.
    for (const std::string_view wrong : {"QFReqCheatStageClearNormalStage {101", "NoSuchRequest {}", " "}) {
        EXPECT_EQ(send(wrong), "") << wrong;
        EXPECT_EQ(TopPopup(), Game::CHEAT_ARENA_POPUP_STATE);
    }
    Tap("Cancel_Button");
    RunRequests();
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqPVPMatchLogList"));
}

TEST_F(MakersTest, ASkillsSoundsPlay) {
    Open(Game::SOUND_DEV_POPUP_STATE);
    // Drops the sounds made so far, such as any from opening the screen, so that those found below
    // come from Play.
    TakeSounds();
    Tap("Play");
    RunFor(2);
    EXPECT_THAT(TakeSounds(), Not(IsEmpty()));
}

}  // namespace
}  // namespace gh
