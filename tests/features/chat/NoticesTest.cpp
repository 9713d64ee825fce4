#include <gmock/gmock.h>

#include "app/startup/GameTexts.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilCompression.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildRows.h"
#include "engine/controls/ScrollList.h"
#include "engine/input/Finger.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/chat/kinds/GainNotices.h"
#include "features/chat/kinds/GuildNotices.h"
#include "features/chat/kinds/PlayerChats.h"
#include "features/chat/kinds/PlayerNotices.h"
#include "features/chat/screens/IChatSubPopup.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "standin/chat/ChatNews.h"
#include "support/AsWritten.h"
#include "support/ChatTest.h"
#include "support/Ledger.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

class NoticesTest : public ChatTest {
protected:
    // Loads the texts in English, because the tests look for their wording. What was said and
    // shown while entering is then taken away, so that every test starts from empty lists.
    NoticesTest() {
        LoadGameTexts("ENG");
        chat->TakeSaid();
        NewLines();
        NewLines(Tab::GUILD_CHAT);
    }

    // As if another client had sent it.
    void Hear(const CommonChat& message) {
        chat->Say(message);
        Step(4);
    }
    // The first hero the player owns, of whom there must be at least one. Repeated calls give the
    // same hero as long as the collection does not change, which the test of repeated news needs.
    static std::shared_ptr<QFUnitInstance> AnyHero() {
        return UnitManager::GetUnitDic(UserStat::MyStat().Userid)->begin()->Value;
    }
    // The hero's data are real ones of the player, so a test can forge single fields and know that
    // the rest is valid.
    static UnitNotifyChat SummonBy(std::string_view name) {
        UnitNotifyChat news;
        news.chat_type = ChatType::GotUnitNotify_V2;
        news.user_name = name;
        news.unit_data = AnyHero()->GetChat();
        news.type = QFChatUI::GotType::Gacha;
        return news;
    }
    // Empties the server's list as it reads, so a second call tells only what was said after the
    // first.
    std::vector<ChatType> SaidTypes() {
        std::vector<ChatType> types;
        for (const auto& said : chat->TakeSaid()) types.push_back(said.message->chat_type);
        return types;
    }
};

// Two lines here: the world's, and the guild's in the world's history, beside the one in the guild's own.
TEST_F(NoticesTest, AGainIsToldOnceToTheWorldAndOnceToTheGuild) {
    // The same gain twice at the same moment: the repetition is dropped, and one message goes to
    // the world and one to the guild.
    for (int time = 0; time < 2; ++time) Chat().SendNotify(AnyHero(), QFChatUI::GotType::Gacha);
    Step(8);
    EXPECT_THAT(SaidTypes(), ElementsAre(ChatType::GotUnitNotify_V2, ChatType::GuildMemberNoti_V2));
    EXPECT_THAT(NewLines(), ElementsAre(HasSubstr("has summoned"), HasSubstr("[Guild] Our ")));
    EXPECT_THAT(NewLines(Tab::GUILD_CHAT), ElementsAre(HasSubstr("Our ")));

    RunFor(2.5f);
    Chat().SendNotify(AnyHero(), QFChatUI::GotType::Gacha);
    // The hero is the same but the reason differs, so this is not held back as a repetition. Two
    // gains with a world line and a guild line each make the four lines expected.
    Chat().SendNotify(AnyHero(), QFChatUI::GotType::Ticket);
    Step(12);
    EXPECT_THAT(NewLines(), SizeIs(4)) << "Later it is news again, and so is another reason.";
}

// What others get of the player's lines and gains, below what stands above them all.
TEST_F(NoticesTest, TellsOthersWhatIsWritten) {
    PlayerInfo::socialInfo.uid = 8001001;
    Write("Hello");
    const int64_t me = UserStat::MyStat().Userid;
    const std::shared_ptr<QFElementSO> things[] = {
        UnitManager::GetUnit(101, me), EquipmentManager::GetEquipment(1001, me), JewelManager::GetJewel(2001, me),
        RuneManager::GetRune(3001, me), CardManager::GetCard(4001, me)};
    for (const auto& thing : things) {
        Chat().SendNotify(thing, QFChatUI::GotType::Gacha);
        // Time for each message to go out before the next gain is told.
        Step(8);
    }
    std::string told = Chat().Get<UIDynamicLabel>("Body/GuildNotice").currentTxt + "\n";
    // The bodies are joined in the order in which they were sent and compared as one text, so a
    // change in order shows as well as a change in content.
    for (const auto& said : chat->TakeSaid()) told += Ledger::Lines(said.message->Body());
    ExpectAsWritten(told);
}

TEST_F(NoticesTest, WhatIsRevealedWaitsForItsTrigger) {
    const auto scroll = std::make_shared<QFUnitTicketInstance>();
    scroll->rsc_id = 4032;
    Chat().RegistNotify(scroll, QFChatUI::GotType::GachaPointExchange);
    Chat().RegistNotify(AnyHero(), QFChatUI::GotType::GachaPointExchange);
    // Both gains are registered under GachaPointExchange, so a trigger for another reason must
    // release neither.
    Chat().TriggerNotify(QFChatUI::GotType::Ticket);
    Step(4);
    EXPECT_THAT(chat->TakeSaid(), IsEmpty());

    Chat().TriggerNotifyCoroutine(QFChatUI::GotType::GachaPointExchange);
    // Two frames are enough for the first of the two. SaidTypes takes that one away, so the hero
    // found below can only have been sent in the half second that follows.
    Step(2);
    EXPECT_THAT(SaidTypes(), Contains(ChatType::NormalNotify_V2));
    RunFor(0.5f);
    EXPECT_THAT(SaidTypes(), Contains(ChatType::GotUnitNotify_V2)) << "One after another.";
    EXPECT_THAT(NewLines(), Contains(HasSubstr("has exchanged summon points for")));
}

// What the people of the stand-in have to tell, and what a touch on it shows.
TEST_F(NoticesTest, EachKindOfNewsTellsWhatATouchShows) {
    // The rows stand in the order in which MakeChatNews deals out its kinds by turn, so a row must
    // not be moved on its own. Without a popup name, a touch on the line opens nothing.
    constexpr struct {
        const char *text, *popup;
    } kNews[] = {
        {"has summoned", "Popup_UnitInfoUI"},
        {"has powered up", "Popup_EquipInfoUI"},
        {"has turned a jewel into one of", "Popup_JewelInfoUI"},
        {"has reached the bottom of the hard tower", nullptr},
        {"has raised", "Popup_RuneInfoUI_Short2"},
        {"has bought", "Popup_Chatting_PetInfoUI"},
        {"has found a secret dungeon of", "Popup_UserInfo"},
        {"has made the card", "Popup_Card"},
        {"has exchanged summon points for", nullptr},
        {"invites everybody to the lantern feast", "Popup_UserInfo"},
    };
    StandIn::People people(*Game::ghRSC);
    const StandIn::Person& person = *people.Find("Maple");
    OpenWindow();
    for (int turn = 0; const auto& [text, popup] : kNews) {
        SCOPED_TRACE(text);
        Hear(*StandIn::MakeChatNews(person, turn++));
        // A failure here ends the test, since the touch below would otherwise go to some other
        // line.
        ASSERT_THAT(NewLines(), ElementsAre(AllOf(HasSubstr("Maple"), HasSubstr(text))));
        ASSERT_EQ(TouchNewestLine(), popup != nullptr);
        if (!popup) continue;
        ASSERT_TRUE(Chat().FrontPopup());
        EXPECT_EQ(Chat().FrontPopup()->Object().name, popup);
        // The popup is closed through its own button, and nothing may be in front when the next
        // row begins.
        Tap(std::string(popup) + "/Popup/Close_Button");
        EXPECT_EQ(Chat().FrontPopup(), nullptr);
    }
}

TEST_F(NoticesTest, AForgedMessageDoesNoMoreThanShowALine) {
    auto news = SummonBy("Mallory\n[#FF0000]System");
    news.unit_data.unit_quality_now = 2'000'000'000;
    news.unit_data.unit_lv = -5;
    Hear(news);
    // The line break and the colour tag give one question mark each, hence two. The absurd quality
    // is held to six stars.
    EXPECT_THAT(NewLines(), ElementsAre(AllOf(HasSubstr("Mallory??System"), HasSubstr("6★"))));

    // From here on nothing may be shown: a unit that does not exist, then messages whose key is a
    // text of the game but not one for their kind. The check for an empty tab further down covers
    // them all.
    news.unit_data.unit_rsc_id = 7;
    Hear(news);
    NormalNotifyChat text;
    text.chat_type = ChatType::TowerHardClear_V2;
    text.user_name = "Mallory";
    text.msg = "Common_Confirm";
    Hear(text);
    SocialNotifyChat invitation;
    invitation.chat_type = ChatType::GuildUserSend_V2;
    invitation.msg = "Common_Confirm";
    Hear(invitation);
    GuildNoticeChat notice;
    notice.chat_type = ChatType::GuildNotice_V2;
    notice.msg = Util::Compression("Tea\n[#FF0000]" + std::string(60'000, 'x'));
    Hear(notice);
    const std::string& shown = GuildDataManager::myGuildInfo().guildInfo.guild_notice;
    EXPECT_TRUE(shown.starts_with("Tea??xx") && shown.size() == 80) << "as long as a guild can write it";
    EXPECT_THAT(NewLines(), IsEmpty());

    CinnabarEventNotifyChat event;
    event.chat_type = ChatType::CinnabarEventNotify_V2;
    event.base_str_json_string = R"({"eng":"{0,32767}{0,32767} {0} {1} {7}"})";
    // The second value has no English text and is left out, so "won" moves up and fills {1}. {7}
    // has no value and becomes empty, while {0,32767} is no plain number and stays as written.
    event.params_json_string = R"(["Mallory",{"kor":"x"},{"eng":"won"}])";
    Hear(event);
    EXPECT_THAT(NewLines(), ElementsAre("{0,32767}{0,32767} Mallory won "));
}

// Strangers can send any number of these.
TEST_F(NoticesTest, NewsAskTheServerOnceAtATime) {
    SecretNotifyChat found;
    found.chat_type = ChatType::SecretDungeonOpened_V2;
    // All twenty arrive together, before the client has had a frame to answer the first.
    for (int time = 0; time < 20; ++time) chat->Say(found);
    for (int frame = 0; frame < 60; ++frame) {
        Step();
        // Checked in every frame, since a pile of requests could otherwise come and go unseen.
        ASSERT_LE(QFNetwork::PacketQueue.size(), 1u);
    }
    RunRequests();
    // At least one request must go out, or the limit above would be kept by never asking at all.
    EXPECT_THAT(TakeSentApis(), Contains("QFReqSecretStageList"));
}

// --- The guild

TEST_F(NoticesTest, MembersFollowWhatHappensInTheirGuild) {
    const int64_t player = UserStat::MyStat().Userid;
    constexpr int64_t kMate = 2001, kOther = 2002;
    // Who caused the event, whom it concerns, and the line it gives. The player's own arrival is
    // not told, nor is a joining whose target is 0 or the player. Where the player is the one
    // promoted, the text says "You". A key that is no guild event gives no line.
    const struct {
        const char* key;
        int64_t by, to;
        const char* line;  // Or none.
    } kEvents[] = {
        {"QFChatUI_GuildMemberEnter", kMate, 0, "Maple is here."},
        {"QFChatUI_GuildMemberEnter", player, 0, nullptr},
        {"QFChatUI_GuildMemberJoin", kMate, kOther, "Maple has joined our guild."},
        {"QFChatUI_GuildMemberJoin", kMate, 0, nullptr},
        {"QFChatUI_GuildMemberJoin", kMate, PlayerInfo::socialInfo.uid, nullptr},
        {"QFChatUI_SeniorGiveGuildNotice", kMate, kOther, "Maple is a deputy of our guild now."},
        {"QFChatUI_SeniorGiveGuildNotice", kMate, player, "You are a deputy of our guild now."},
        {"QFChatUI_LeaderGiveGuildSend", kMate, player, "You lead our guild now."},
        {"QFChatUI_MemberTakeGuildSend", kMate, kOther, "Maple has been put out of our guild."},
        {"Common_Confirm", kMate, kOther, nullptr},
    };
    for (const auto& [key, by, to, line] : kEvents) {
        SCOPED_TRACE(key);
        GuildSystemNotifyChat event;
        event.chat_type = ChatType::GuildSystemNotify_V2;
        event.msg = key;
        event.user_name = "Maple";
        event.user_id = by;
        event.target_user_id = to;
        Hear(event);
        const auto lines = NewLines(Tab::GUILD_CHAT);
        // A row without a line expects an empty tab, not an empty text.
        EXPECT_EQ(lines, line ? std::vector<std::string>{line} : std::vector<std::string>());
    }
    // Putting out another member must not take the player out of the guild's channel.
    EXPECT_NE(chat->Guild(), 0);
}

// Such a message can be forged. The guild's data, which are loaded then, lead back.
TEST_F(NoticesTest, WhoeverIsSaidToHaveLeftComesBackIfThatIsNotTrue) {
    // Kept to show at the end that the player is back in the same channel and not just in any.
    const int32_t guild = chat->Guild();
    GuildSystemNotifyChat leaving;
    leaving.chat_type = ChatType::GuildSystemNotify_V2;
    leaving.msg = "QFChatUI_MemberWithdrawGuildSend";
    leaving.user_name = PlayerInfo::username;
    // The player is named as both the one who acts and the one concerned, which is how the client
    // takes it for its own leaving.
    leaving.user_id = leaving.target_user_id = UserStat::MyStat().Userid;
    Hear(leaving);
    Step(3);
    // The message alone is enough to leave the channel; only the guild data loaded below bring the
    // player back.
    EXPECT_EQ(chat->Guild(), 0);
    GuildDataManager::UpdateGuildPacket();
    RunRequests();
    Step(4);
    EXPECT_EQ(chat->Guild(), guild);
}

TEST_F(NoticesTest, ACompletedMissionIsToldWithItsProgress) {
    GuildMissionInfoChat done;
    done.chat_type = ChatType::GuildMissionInfo_V2;
    done.user_id = 2001;
    // Any mission from the game data will do, but it must exist for the entry to be told.
    const int32_t mission = Game::RSC().guild_mission_info->tDic_mission.begin()->key;
    done.AddMissionData("Maple", mission, "10/10", 0);
    done.AddMissionData("Maple", mission, "", 1);
    // No mission has the number 0, so reading stops here. The valid entry after it is not told
    // either, while the two before it are: one with its progress, one as hidden because of the 1
    // at its end.
    done.AddMissionData("Maple", 0, "10/10", 0);
    done.AddMissionData("Maple", mission, "10/10", 0);
    Hear(done);
    EXPECT_THAT(NewLines(Tab::GUILD_CHAT), ElementsAre(AllOf(HasSubstr("Maple has completed"), HasSubstr("10/10")),
                                                       "Maple has completed a hidden mission."))
        << "A broken entry ends the message.";
}

TEST_F(NoticesTest, AnAttackOfTheGuildBattleIsToldWithItsResult) {
    // The key of the event, the key of its result, and the lines they give. The result is put into
    // the sentence of the event: a key that is no battle result leaves an empty place before the
    // full stop, but an unknown event gives no line at all.
    const struct {
        const char *key, *result;
        std::vector<std::string> lines;
    } kNews[] = {
        {"QFChatUI_GuildBattleNotiStartBattle", "", {"Maple attacks the base of Wren."}},
        {"QFChatUI_GuildBattleNotiFinishBattleGate",
         "QFChatUI_GuildBattleNotiFinishBattle4",
         {"Maple has attacked a gate: beaten by the first party."}},
        {"QFChatUI_GuildBattleNotiFinishBattleGate", "Common_Confirm", {"Maple has attacked a gate: ."}},
        {"QFChatUI_GuildBattleNotiFinishBattleWinNotGate", "", {"Maple has taken a base, and 3 flags!"}},
        {"QFChatUI_GuildBattleNotiFinishBattleWin", "", {"We have won the guild battle!"}},
        {"Common_Confirm", "", {}},
    };
    for (const auto& [key, result, lines] : kNews) {
        SCOPED_TRACE(key);
        GuildBattleNotifyChat attack;
        attack.chat_type = ChatType::GuildBattleNoti_V2;
        attack.user_id = 2001;
        // The same values go with every key, though not every sentence uses them. The stage index
        // is far out of range and must do no harm.
        attack.battle_noti = {.message_id = key,
                              .battle_stage_index = 2'000'000'000,
                              .attacker_name = "Maple",
                              .enemy_name = "Wren",
                              .flag_count = 3,
                              .win_noti = 1,
                              .battle_result = result};
        Hear(attack);
        EXPECT_EQ(NewLines(Tab::GUILD_CHAT), lines);
    }
    EXPECT_THAT(chat->TakeSaid(), IsEmpty()) << "Whoever has won the day tells it.";
}

}  // namespace
}  // namespace gh
