#include "features/chat/kinds/PlayerNotices.h"

#include <cctype>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilColor.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QFGoodsType.h"
#include "data/schema/SecretDungeonRows.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "features/chat/ChatUserInfo.h"
#include "features/chat/FromPeer.h"
#include "features/chat/kinds/PeerThings.h"
#include "features/guild/GuildDataManager.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/secret/SecretBoss.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/social/UserDB.h"
#include "features/social/requests/QFReqFriendList.h"
#include "ui/LocalizedText.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

using enum NoticeWord;
using GotType = QFChatUI::GotType;

constexpr std::array<NoticeWord, 6> kScrollGained{Player, Thing, System, Paint}, kTowerDone{Player, Paint};

constexpr NoticeText kScrollTexts[] = {
    {GotType::GachaPointExchange, "QFChatUI_CongratulateGetScrollByGachaPointExchange",
     "QFChatUI_GuildCongratulateGetScrollByGachaPointExchange", kScrollGained},
    {GotType::SecretDungeon, "QFChatUI_CongratulateGetScrollByEventSecret",
     "QFChatUI_GuildCongratulateGetScrollBySecret", kScrollGained},
    {GotType::Arena,
     "QFChatUI_CongratulateGetScrollByArena",
     "QFChatUI_GuildCongratulateGetScrollByArena",
     {Player, Paint, System}},
    {GotType::None, "QFReqGuildMemberMissionFinish_FinishGuild", "", {Player, System}},
};
constexpr NoticeText kTowerTexts[] = {
    {ChatType::TowerHardClear_V2, "QFChatUI_CongratulateClearTowerHard", "QFChatUI_GuildCongratulateClearTowerHard",
     kTowerDone},
    {ChatType::TowerHardPerfectClear_V2, "QFChatUI_CongratulatePerfectClearTowerHard",
     "QFChatUI_GuildCongratulatePerfectClearTowerHard", kTowerDone},
    {ChatType::TowerHellClear_V2, "QFChatUI_CongratulateClearTowerHell", "QFChatUI_GuildCongratulateClearTowerHell",
     kTowerDone},
    {ChatType::TowerHellPerfectClear_V2, "QFChatUI_CongratulatePerfectClearTowerHell",
     "QFChatUI_GuildCongratulatePerfectClearTowerHell", kTowerDone},
};
constexpr NoticeText kSecretText{GotType::SecretDungeon,
                                 "QFChatUI_CongratulateGetSecretDungeon",
                                 "QFChatUI_GuildCongratulateGetSecretDungeon",
                                 {Player, Thing, System, Paint}};

constexpr int32_t kMythicScroll = 4027;
constexpr Color kCommonBossColor = Color::FromBytes(255, 235, 4);

bool NamesItsScroll(GotType type) {
    return type == GotType::GachaPointExchange || type == GotType::SecretDungeon;
}

struct TicketNews {
    std::string key;
    int32_t rsc_id = 0;
    QFGoodsType::Type type{};

    void Fields(auto&& f) { f("key", key), f("rsc_id", rsc_id), f("type", type); }
};

TicketNews ReadTicketNews(std::string_view json) {
    const auto news = JSONObject::TryParse(json);
    return news ? FromJSON<TicketNews>(*news) : TicketNews{};
}

// --- The promotion's texts

constexpr size_t kLongestEventText = 300;

std::string CleanEventText(std::string_view text) {
    return UIDynamicLabel::ReplaceUnSupportCharacter(Utf::Left(text, kLongestEventText), "?");
}

// Only plain places such as "{0}" are filled. Others would let a stranger ask for any amount of blanks.
std::string FillPlainPlaces(std::string_view text, const std::vector<std::string>& arguments) {
    std::string line;
    while (!text.empty() && line.size() < kLongestEventText * 4) {
        const bool isPlace = text.size() >= 3 && text[0] == '{' && std::isdigit(text[1]) && text[2] == '}';
        if (isPlace) {
            const size_t index = text[1] - '0';
            if (index < arguments.size()) line += arguments[index];
        } else {
            line += text[0];
        }
        text.remove_prefix(isPlace ? 3 : 1);
    }
    return line;
}

}  // namespace

// --- NormalNotifyChat

std::string NormalNotifyChat::Scroll(std::string_view textKey, int32_t ticketId) {
    return ToJSON(TicketNews{std::string(textKey), ticketId, QFGoodsType::Type::UNIT_TICKET}).Print();
}

const NoticeText* NormalNotifyChat::Text() const {
    return chat_type == ChatType::NormalNotify_V2 ? NoticeText::Find(kScrollTexts, type)
                                                  : NoticeText::Find(kTowerTexts, chat_type);
}

// The key has to be the one that belongs to the occasion: any other text would pass as the game's own.
FeatureNotice::News NormalNotifyChat::Tell(const QFChatUI& chat) const {
    const std::string name = FromPeer::Name(user_name);
    const NoticeText* text = name.empty() ? nullptr : Text();
    if (!text) return {};
    const bool isTower = chat_type != ChatType::NormalNotify_V2;
    News news{.text = text, .words = {{Player, name}}};
    std::string key = msg;
    Color color = isTower ? chat.TowerClearNameColor : chat.LegendNameColor;
    if (!isTower && NamesItsScroll(type)) {
        const TicketNews told = ReadTicketNews(msg);
        QFUnitTicketInstance scroll;
        scroll.rsc_id = told.rsc_id;
        if (!scroll.RSC()) return {};
        key = told.key;
        news.words[Thing] = scroll.RSC()->field_name;
        if (type == GotType::SecretDungeon && told.rsc_id == kMythicScroll) color = chat.GodNameColor;
    }
    if (key != text->key && key != text->guildKey) return {};
    news.words[Paint] = Util::GetColorTag(color);
    if (isTower) news.guildColor = color;
    return news;
}

std::string NormalNotifyChat::ForGuild() const {
    NormalNotifyChat message = *this;
    message.msg = Text()->guildKey;
    if (chat_type == ChatType::NormalNotify_V2 && NamesItsScroll(type))
        message.msg = Scroll(Text()->guildKey, ReadTicketNews(msg).rsc_id);
    return message.GetJson();
}

// --- SecretNotifyChat

void SecretNotifyChat::ReceiveChat() {
    AskForNews<QFReqSecretStageList>();
    if (chat_type == ChatType::LegendSecretDungeon_V2) FeatureNotice::ReceiveChat();
}

void SecretNotifyChat::ReceiveGuildChat() {
    AskForNews<QFReqSecretStageList>();
    if (chat_type == ChatType::LegendSecretDungeon_V2) FeatureNotice::ReceiveGuildChat();
}

FeatureNotice::News SecretNotifyChat::Tell(const QFChatUI& chat) const {
    const auto finder = FromPeer::Sender(user_data, guild_user_data);
    const auto boss = finder ? PeerThings::Make(unit_data) : nullptr;
    if (!boss) return {};
    Color color = NameColorOf(chat, *boss);
    if (color == chat.HeroNameColor) {
        const auto* reward = Game::RSC().secret_dungeon_reward->tDic.Find(SecretBoss::RewardKey(boss->rsc_id));
        if (!reward || reward->reward_1_type == 0) color = kCommonBossColor;
    }
    return {.text = &kSecretText,
            .words = {{Player, finder->username}, {Thing, boss->Row().field_name}, {Paint, Util::GetColorTag(color)}},
            .subject = finder};
}

// --- SocialNotifyChat

void SocialNotifyChat::ReceiveChat() {
    UserDB& players = UserDB::Instance();
    switch (chat_type) {
        case ChatType::FriendRequest_V2: players.SetNeedUpdate(UserDB::SubDB::RequestRecvList); break;
        case ChatType::FriendAccepted_V2:
            AskForNews<QFReqFriendList>();
            AskForNews<QFReqSecretStageList>();
            players.SetNeedUpdate(UserDB::SubDB::RequestSendList);
            break;
        case ChatType::GuildUserSend_V2: TellOfGuild(); break;
        case ChatType::RepresentUnitChange_V2: players.SetNeedUpdate(UserDB::SubDB::FriendList); break;
        case ChatType::FriendGraduation_V2:
            players.SetNeedUpdate(UserDB::SubDB::FriendList);
            TellOfGraduation();
            break;
        default: break;
    }
}

void SocialNotifyChat::TellOfGuild() const {
    QFChatUI* chat = QFChatUI::Instance();
    if (!chat) return;
    const std::string line = Util::GetColorTag(chat->SystemMessageColor) + LocalizedText::Get(msg);
    if (msg == "QFChatUI_GuildRequestUserSend") {
        GuildDataManager::findGuildInfo().RequestPacket();
    } else if (msg == "QFChatUI_GuildUserAccept") {
        GuildDataManager::myGuildInfo().GuildPacketData.RequestPacket();
    } else if (msg == "QFChatUI_UserRequestGuildJoin" &&
               GuildDataManager::myGuildInfo().userInfo.JoinState() >= GuildState::GUILD_JOIN_STATE::SENIOR) {
        chat->AddMessageGuildForLight(line);
        GuildDataManager::recvGuildInfo().RequestPacket();
    } else {
        return;
    }
    chat->CommonMsgProcess(GuildPrefix(chat->SystemMessageColor) + line, chat_type);
}

void SocialNotifyChat::TellOfGraduation() const {
    QFChatUI* chat = QFChatUI::Instance();
    const std::string name = FromPeer::Name(user_name);
    if (!chat || name.empty()) return;
    chat->CommonMsgProcess(
        LocalizedText::Get("QFChatUI_BeginnerGraduation", name, Game::RSC().general->friend_common_condition_level,
                           Util::GetColorTag(chat->SystemMessageColor), Util::GetColorTag(chat->HeroNameColor)),
        chat_type);
}

// --- CinnabarEventNotifyChat

std::string CinnabarEventNotifyChat::Line(JSONRef texts, JSONRef places, std::string (*clean)(std::string_view)) {
    const QFChatUI& chat = *QFChatUI::Instance();
    const std::string language = Strings::ToLower(LocalizedText::GetLanguageCode());
    const std::string mark = Util::GetColorTag(chat.GuildMissionColor);

    std::vector<std::string> arguments;
    for (int position = 0; position < places.Count(); ++position) {
        JSONRef said = places[position];
        if (said->IsObject()) said = said[language];
        if (!said || said.Type() != JSONType::String) continue;  // The next one moves up.
        const std::string text = clean(said.Str());
        arguments.push_back(position == 0 ? Util::GetColorTag(chat.EventNotifyColor) + text + mark : text);
    }
    const std::string line = FillPlainPlaces(clean(texts[language].Str()), arguments);
    return line.empty() ? "" : mark + line;
}

void CinnabarEventNotifyChat::ReceiveChat() {
    const auto texts = JSONObject::TryParse(base_str_json_string), places = JSONObject::TryParse(params_json_string);
    QFChatUI* chat = QFChatUI::Instance();
    if (!texts || !places || !chat) return;
    const std::string line = Line(*texts, *places, CleanEventText);
    if (!line.empty()) chat->WebEventNotifyMsgProcess(line, FromPeer::Sender(user_data, guild_user_data));
}

}  // namespace gh
