// What the game announces by itself, and the lines that float over other screens.

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilColor.h"
#include "core/UtilCompression.h"
#include "data/GeneralData.h"
#include "data/schema/GuildRows.h"
#include "data/schema/HeroRows.h"
#include "features/cards/QFCardInstance.h"
#include "features/chat/ChatNotifyFrame.h"
#include "features/chat/ChatUserInfo.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/QFMessenger.h"
#include "features/chat/kinds/GainNotices.h"
#include "features/chat/kinds/GuildNotices.h"
#include "features/chat/kinds/PlayerChats.h"
#include "features/chat/kinds/PlayerNotices.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/MissionInfoInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/QFPetInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "lobby/PlayState.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

// A message in the name of the player.
template <class Message>
Message Signed(ChatType type) {
    Message message;
    message.chat_type = type;
    message.language_code = LocalizedText::GetLanguageCode();
    // Not every kind of message has a user_id. For those without one the assignment is left out at
    // compile time, so one template serves them all.
    if constexpr (requires { message.user_id; }) message.user_id = UserStat::MyStat().Userid;
    return message;
}

// Without a messenger the news is dropped; telling others is no reason to make one.
void TellWorld(const CommonChat& message) {
    if (QFMessenger* messenger = QFMessenger::IfMade()) messenger->SendUserChat2(message);
}

void TellPlayers(const CommonChat& message, const std::vector<int64_t>& platformIds) {
    // An empty list counts as nobody to tell, so no packet is sent for it.
    QFMessenger* messenger = platformIds.empty() ? nullptr : QFMessenger::IfMade();
    if (messenger) messenger->SendUserListChat2(message, platformIds);
}

// Fills in what all gains have in common, then lets the caller's function add the fields of its
// own kind. That function gets the message by reference and runs before the sending, so whatever
// it sets goes out.
template <class Message>
void TellOfGain(ChatType chatType, QFChatUI::GotType occasion, auto describe) {
    auto message = Signed<Message>(chatType);
    message.user_name = PlayerInfo::username;
    message.type = occasion;
    describe(message);
    TellWorld(message);
}

// Only three occasions have a chat type of their own for equipment. Any other is told as a piece
// that was gained, while the occasion itself still travels in the message's type field.
ChatType TypeOfPieceNotice(QFChatUI::GotType occasion) {
    switch (occasion) {
        case QFChatUI::GotType::EquipmentTranscend: return ChatType::EquipmentTranscendNotify_V2;
        case QFChatUI::GotType::BlessedPowerup: return ChatType::EquipmentBlessedPowerupNotify_V2;
        case QFChatUI::GotType::Powerup: return ChatType::EquipmentPowerupMaxNotify_V2;
        default: return ChatType::GotEquipmentNotify_V2;
    }
}

void DescribePiece(const QFEquipmentInstance& piece, EquipmentNotifyChat& message) {
    piece.GetChat(message.item);
    // The socket number goes up whether or not a jewel is found, so each jewel keeps its place:
    // one that sits alone in socket 2 goes to jewel3, and the other three fields stay as they were
    // made.
    for (int32_t socket = 0; auto* told : {&message.jewel1, &message.jewel2, &message.jewel3, &message.jewel4}) {
        if (const auto jewel = piece.GetJewel(socket++)) jewel->GetChat(*told);
    }
}

}  // namespace

// Tells whether a notice may go out, and if so remembers it as the latest. Only one is remembered,
// so the same thing passes again as soon as another has come between.
bool QFChatUI::NotifyItemInfo::Renew(int64_t thingId, GotType type) {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    // A refused repeat does not move the time. If collapse_time were 10 and the same notice came
    // at 100, 106 and 111, the first and the last would pass, as 111 is measured from 100.
    if (id == thingId && got_type == type && now - time < collapse_time) return false;
    id = thingId;
    got_type = type;
    time = now;
    return true;
}

// --- Heroes, gear and pets

bool QFChatUI::IsbNotificationUnit(const QFUnitInstance& hero) {
    constexpr int32_t kGreatGrade = 5, kModestGrade = 3, kFullPowerUp = 5;
    using enum Unit::PurposeType;
    // The purpose decides first: the monsters listed here are never announced, and legends and
    // gods always are, whatever their grade. The rules on grade below are for the rest.
    switch (hero.Purpose()) {
        case TRANSCEND_MONSTER:
        case TRANSCEND_LEGEND_MONSTER:
        case ADVANCED_MONSTER:
        case ENHANCE_MONSTER:
        case EVOLUTION_MONSTER: return false;
        case HERO_LEGEND:
        case HERO_GOD: return true;
        default: break;
    }
    if (hero.quality_now < kGreatGrade) return false;
    // At exactly grade 5 only attributes from LIGHT onwards count, which relies on the order of
    // the enum. Above grade 5 the attribute does not matter.
    if (hero.quality_now == kGreatGrade && hero.Row().Attribute() < Unit::AttributeType::LIGHT) return false;
    // Such a one has come fully grown, to be used up for others.
    const bool isMaterial = hero.quality_init() == kModestGrade && hero.powerup_lv == kFullPowerUp &&
                            hero.lv == GeneralData::GetGeneralData().unit_basic_max_lv;
    // All three signs must agree. A hero that began at grade 3 and stands at power-up 5 and the
    // basic maximum level is refused; with power-up 4 it would be announced.
    return !isMaterial;
}

// Finds out by casts what the thing is and sends the message made for that kind. The null check
// stands before Renew, which reads the id. A thing of a kind not named here sends nothing, though
// Renew has already remembered it.
void QFChatUI::SendNotify(const std::shared_ptr<QFElementSO>& thing, GotType type) {
    if (!thing || !prev_send_notify_info.Renew(thing->id, type)) return;
    if (const auto* hero = dynamic_cast<const QFUnitInstance*>(thing.get())) {
        TellOfGain<UnitNotifyChat>(ChatType::GotUnitNotify_V2, type,
                                   [&](auto& message) { message.unit_data = hero->GetChat(); });
    } else if (const auto* piece = dynamic_cast<const QFEquipmentInstance*>(thing.get())) {
        // Equipment is the one kind here whose chat type also depends on the occasion.
        TellOfGain<EquipmentNotifyChat>(TypeOfPieceNotice(type), type,
                                        [&](auto& message) { DescribePiece(*piece, message); });
    } else if (const auto* jewel = dynamic_cast<const QFJewelInstance*>(thing.get())) {
        TellOfGain<JewelNotifyChat>(ChatType::GotJewelNotify_V2, type,
                                    [&](auto& message) { jewel->GetChat(message.jewel_data); });
    } else if (const auto* rune = dynamic_cast<const QFRuneInstance*>(thing.get())) {
        TellOfGain<RuneNotifyChat>(ChatType::GotRuneNotify_V2, type,
                                   [&](auto& message) { rune->GetChat(message.rune_data); });
    } else if (const auto* card = dynamic_cast<const QFCardInstance*>(thing.get())) {
        TellOfGain<CardNotifyChat>(ChatType::GotCardMakeNotify_V2, type,
                                   [&](auto& message) { card->GetChat(message.card_data); });
    }
}

void QFChatUI::SendSkillEnhancedNotify(const std::shared_ptr<QFUnitInstance>& hero, int32_t skillId, GotType type) {
    // Shares its memory with SendNotify and compares the hero and the occasion, not the skill. A
    // second skill of the same hero within the collapse time is therefore not announced.
    if (!hero || !prev_send_notify_info.Renew(hero->id, type)) return;
    const ChatType chatType =
        type == GotType::MaxEnhancedSkill ? ChatType::MaxEnhancedSkillNotify_V2 : ChatType::EnhancedSkillNotify_V2;
    TellOfGain<UnitNotifyChat>(chatType, type, [&](auto& message) {
        message.unit_data = hero->GetChat();
        // Has to follow the line above, which replaces the whole of unit_data.
        message.unit_data.skill_rsc_id = skillId;
    });
}

// Does not pass through Renew, so each call with a pet sends a notice. The caller chooses the chat
// type, and origin goes out as the ticket's id.
void QFChatUI::SendPetNotify_V2(ChatType type, const std::shared_ptr<QFPetInstance>& pet, int32_t origin) {
    if (!pet) return;
    auto message = Signed<PetNotifyChat>(type);
    message.user_name = PlayerInfo::username;
    message.pet_ticket_rsc_id = origin;
    pet->GetChatData(message.item_data);
    TellWorld(message);
}

// --- Things that are announced once they have been shown to the player

void QFChatUI::RegistNotify(std::shared_ptr<QFElementSO> thing, GotType type) {
    // Each occasion has its own queue, made at its first use. Null is kept out here because
    // SendNextOf looks into what it takes from the queue.
    if (thing) notifyQueue[type].push_back(std::move(thing));
}

// Takes the first thing off the queue and announces it. The queue must not be empty; both callers
// check that. The thing leaves the queue even if SendNotify then refuses it as a repeat.
void QFChatUI::SendNextOf(Things& queue, GotType type) {
    // Moved out before the pop, so that the thing stays alive until its notice has been made.
    const auto thing = std::move(queue.front());
    queue.pop_front();
    // SendNotify has no message for unit tickets, so they are told as a text with the ticket's
    // rsc_id. That way has no check for repeats.
    if (!dynamic_cast<const QFUnitTicketInstance*>(thing.get())) return SendNotify(thing, type);
    const std::string_view key = type == GotType::GachaPointExchange
                                     ? "QFChatUI_CongratulateGetScrollByGachaPointExchange"
                                     : "QFChatUI_CongratulateGetScrollByEventSecret";
    SendNormalNotify2(ChatType::NormalNotify_V2, NormalNotifyChat::Scroll(key, thing->rsc_id), PlayerInfo::username,
                      type);
}

void QFChatUI::TriggerNotify(GotType type) {
    // Sends everything that waits for this occasion at once, without the pauses of
    // TriggerNotifyCoroutine.
    Things& queue = notifyQueue[type];
    while (!queue.empty()) SendNextOf(queue, type);
}

// The one before it, of whatever kind, stops; what that has left waits for the next trigger.
void QFChatUI::TriggerNotifyCoroutine(GotType type) {
    // Stops the earlier run before asking whether notices are taken, so that it ends even when no
    // new one begins.
    notifyCoroutine.Stop();
    if (!TakesNotices()) return;
    // The routine belongs to the game and can outlive the window. It therefore holds a Ref and
    // tests it after each pause before it touches the queue.
    notifyCoroutine = Game::Instance()->StartRoutine([self = Ref(this), type]() -> Routine {
        constexpr float kPause = 0.3f;
        while (self && !self->notifyQueue[type].empty()) {
            self->SendNextOf(self->notifyQueue[type], type);
            // The first notice goes out at once and the others follow 0.3 seconds apart, so the
            // fifth comes about 1.2 seconds after the first. Things added meanwhile are taken
            // along.
            co_await Seconds(kPause);
        }
    });
}

// --- Other news

void QFChatUI::SendNormalNotify2(ChatType type, std::string_view msg, std::string_view userName, GotType occasion) {
    if (msg.empty()) return;
    auto message = Signed<NormalNotifyChat>(type);
    message.user_name = userName;
    message.msg = msg;
    message.type = occasion;
    TellWorld(message);
}

void QFChatUI::SendSecretNotify_V2(ChatType type, const std::shared_ptr<QFUnitInstance>& boss,
                                   const std::vector<int64_t>& platformIds) {
    // An event's boss is handled on this client alone: nothing is sent, and the list of players is
    // not used.
    if (type == ChatType::EventSecretDungeon_V2) return TellOfEventBoss(boss);
    auto message = Signed<SecretNotifyChat>(type);
    message.user_data.SetPlayer();
    message.guild_user_data.SetData(GuildDataManager::myGuildInfo());
    // Without a boss the message still goes out, with unit_data as it was made.
    if (boss) message.unit_data = boss->GetChat();
    message.recv_list = platformIds;
    // A legend's dungeon is told to the whole channel, with the list only carried inside the
    // message. Other types go to the listed players alone, and to nobody if the list is empty.
    type == ChatType::LegendSecretDungeon_V2 ? TellWorld(message) : TellPlayers(message, platformIds);
}

// An event's dungeon is open to everybody, so that each client tells its own player.
void QFChatUI::TellOfEventBoss(const std::shared_ptr<QFUnitInstance>& boss) {
    if (!boss || !boss->RSC()) return;
    // The name's colour is passed as a tag only if it differs from HeroNameColor; otherwise that
    // argument is an empty text.
    const Color color = NameColorOf(*this, *boss);
    CommonMsgProcess(
        LocalizedText::Get("QFChatUI_CongratulateGetEventSecretDungeon", LocalizedText::Get("Common_Zeded"),
                           boss->Row().field_name, Util::GetColorTag(SystemMessageColor),
                           color == HeroNameColor ? "" : Util::GetColorTag(color)),
        ChatType::EventSecretDungeon_V2, std::static_pointer_cast<QFElementSO>(boss));
}

// At the login the news come before the chat is there.
void QFChatUI::SendWebEventNotify(JSONRef texts, JSONRef places) {
    // Instance is used here, not IfMade as elsewhere, because the messenger may have to be made
    // first. It is still null while there is no common scene.
    QFMessenger* messenger = QFMessenger::Instance();
    if (!messenger) return;
    auto message = Signed<CinnabarEventNotifyChat>(ChatType::CinnabarEventNotify_V2);
    message.user_name = PlayerInfo::username;
    // Both are printed to text now, so that the routine does not depend on the JSON when it goes
    // on later.
    message.base_str_json_string = texts.Print();
    message.params_json_string = places.Print();
    message.user_data.SetPlayer();
    message.guild_user_data.SetData(GuildDataManager::myGuildInfo());
    messenger->StartRoutine([messenger, message]() -> Routine {
        // SendUserChat2 keeps nothing for later, so the wait has to come before it. Being
        // connected is not enough: the player must also be playing or in battle.
        co_await Until([messenger] {
            return messenger->IsConnected() && (PlayState::IsPlaying() || Game::GameState == Game::BATTLE_STATE);
        });
        messenger->SendUserChat2(message);
    });
}

// --- To certain players

void QFChatUI::SendSocialNotify_V2(const std::vector<int64_t>& platformIds, ChatType type, std::string_view textKey) {
    auto message = Signed<SocialNotifyChat>(type);
    message.user_name = PlayerInfo::username;
    message.msg = textKey;
    // The ids go out twice, once inside the message and once as the addressees given to
    // TellPlayers.
    message.recv_list = platformIds;
    TellPlayers(message, platformIds);
}

void QFChatUI::SendUsersGuildMessage_V2(std::string_view textKey, const std::vector<int64_t>& platformIds) {
    SendSocialNotify_V2(platformIds, ChatType::GuildUserSend_V2, textKey);
}

// --- To the guild

void QFChatUI::TellGuild(const CommonChat& message) {
    // Whoever has just left the guild still says so.
    const bool mayTell =
        GuildDataManager::myGuildInfo().userInfo.IsMember() || message.chat_type == ChatType::GuildSystemNotify_V2;
    // The guild messages built below all end here, and are dropped without a word if the sender
    // may not tell, the guild's channel is not connected or there is no messenger.
    QFMessenger* messenger = mayTell && m_isGuildChatConnected ? QFMessenger::IfMade() : nullptr;
    if (messenger) messenger->SendUserGuildChat2(message);
}

void QFChatUI::SendGuildNotice_V2(std::string_view notice) {
    auto message = Signed<GuildNoticeChat>(ChatType::GuildNotice_V2);
    // The text travels compressed, so whoever shows the notice has to unpack it first.
    message.msg = Util::Compression(notice);
    TellGuild(message);
}

void QFChatUI::SendGuildMemberNoti_V2(ChatType type, std::string body) {
    auto message = Signed<GuildMemberNotifyChat>(ChatType::GuildMemberNoti_V2);
    message.msg = std::move(body);
    // The message itself always has the type GuildMemberNoti_V2; what the news is about stands in
    // this second type.
    message.msg_chat_type = type;
    TellGuild(message);
}

void QFChatUI::SendGuildSystemNotify_V2(std::string_view textKey, int64_t targetId, std::string_view userName,
                                        int64_t senderId) {
    auto message = Signed<GuildSystemNotifyChat>(ChatType::GuildSystemNotify_V2);
    message.msg = textKey;
    message.target_user_id = targetId;
    // An empty name stands for the player, and a senderId of 0 keeps the player's own id, which
    // Signed has filled in.
    message.user_name = userName.empty() ? PlayerInfo::username : std::string(userName);
    if (senderId != 0) message.user_id = senderId;
    TellGuild(message);
}

void QFChatUI::SendGuildMissionCompleted_V2(const std::vector<int32_t>& missions) {
    MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    // TellGuild checks the same again, but only at the end. Without this test the banners below
    // would be queued even when the guild cannot be told.
    if (missions.empty() || !m_isGuildChatConnected || !guild.userInfo.IsMember()) return;
    auto message = Signed<GuildMissionInfoChat>(ChatType::GuildMissionInfo_V2);
    for (const int32_t number : missions) {
        // Missions are numbered from 1 and the list from 0, so mission 1 is found at index 0.
        const MissionInfoInstance* mission = guild.GetMissionInfoInstanceByIndex(number - 1);
        const bool isDone = mission && mission->mission_info && mission->mission_state == QFGuild::MISSION_STATE::CLEAR;
        // Numbers that lead to no mission, to one without its info or to one not in the CLEAR
        // state are passed over, and the rest are still handled.
        if (!isDone) continue;
        // The banner is for this player's own screen; the entry added to the message below is for
        // the guild.
        GuildMissionManager::guildMissionBannerQue.push_back(
            {mission->GetMissionBannerText(), mission->mission_unit_index});
        message.AddMissionData(PlayerInfo::username, mission->mission_info->guild_mission_id,
                               mission->GetMissionProgress(), mission->mission_hide_state);
    }
    TellGuild(message);
}

void QFChatUI::SendGuildBattleNoti_V2(std::string_view textKey, int32_t position, std::string_view attacker,
                                      std::string_view enemy, int32_t flags, bool isDayWon,
                                      std::string_view resultKey) {
    auto message = Signed<GuildBattleNotifyChat>(ChatType::GuildBattleNoti_V2);
    // The named fields have to stay in the order in which the struct declares them. The texts are
    // copied, as the views belong to the caller.
    message.battle_noti = {.message_id = std::string(textKey),
                           .battle_stage_index = position,
                           .attacker_name = std::string(attacker),
                           .enemy_name = std::string(enemy),
                           .flag_count = flags,
                           .win_noti = isDayWon ? 1 : 0,
                           .battle_result = std::string(resultKey)};
    TellGuild(message);
}

// --- Floating lines

void QFChatUI::WebEventNotifyMsgProcess(std::string_view text, const std::shared_ptr<ChatUserInfo>& player) {
    // A line with no player behind it gets WebEvents as its subject, so that it never carries an
    // empty player.
    CommonMsgProcess(text, ChatType::NormalNotify_V2, player ? ChatSubject(player) : ChatSubject(WebEvents{}));
}

// Floating lines are a convenience: while the frame does not exist, this and the two methods below
// do nothing, and the line is not kept.
void QFChatUI::NotifyMessage(std::string_view text, const ChatSubject& subject) {
    if (const auto frame = ChatNotifyFrame::Instance()) frame->NotifyMessage({text, subject});
}

void QFChatUI::RefreshChatLine() {
    if (const auto frame = ChatNotifyFrame::Instance()) frame->RefreshChatLine();
}

void QFChatUI::SetDisplayChatLine() {
    if (const auto frame = ChatNotifyFrame::Instance()) frame->SetDisplayChatLine();
}

}  // namespace gh
