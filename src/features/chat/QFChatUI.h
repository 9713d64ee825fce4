#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <queue>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "features/chat/ChatSubject.h"
#include "features/chat/ChatType.h"
#include "ui/ScreenPart.h"

namespace gh {

class ChatHistory;
class IChatSubPopup;
class JSONRef;
class QFPetInstance;
class QFUnitInstance;
struct CommonChat;
struct NoticeStruct;
struct UserChatInfo;
enum class ChatError : int32_t;

// The chat window, and the chat notices that float over other screens. It lies in the object of QFMessenger.
class QFChatUI : public ScreenComponent<> {
public:
    static constexpr float ChattingDelayTime = 2;  // Between two lines of the player on a channel.

    using ChatType = gh::ChatType;
    enum class CHAT_TYPE : int32_t { NORMAL_CHAT, GUILD_CHAT, WHISPER_CHAT };
    // How the player has come by a thing that is announced.
    enum class GotType : int32_t {
        None = -1,
        Combine,
        Gacha,
        Ticket,
        FixedCombine,
        Powerup,
        Arena,
        SecretDungeon,
        JewelEnchance,
        TranscendLegend,
        DungeonReward,
        EquipmentCreation,
        ShopPurchase,
        Explore,
        TranscendBlessActive,
        BlessedPowerup,
        EnhancedSkill,
        MaxEnhancedSkill,
        JewelCombine,
        JewelAlchemy,
        RunePowerUp,
        CardMake,
        EquipmentTranscend,
        GachaPointExchange,
    };

    static QFChatUI* Instance();  // None until the messenger has been made, as the village does.
    static bool IsWindowOpen() {
        const QFChatUI* chat = Instance();
        return chat && chat->Object().ActiveSelf();
    }

    // --- Colours of lines

    Color SystemMessageColor = Color::FromBytes(255, 214, 110), DisconnectedColor = Color::FromBytes(255, 143, 120);
    Color MyMessageColor = Color::FromBytes(155, 224, 122), MessageColor = Color::FromBytes(255, 243, 220);
    Color HeroNameColor = Color::FromBytes(120, 200, 255), ItemNameColor = Color::FromBytes(120, 200, 255);
    Color LegendNameColor = Color::FromBytes(255, 150, 60), GodNameColor = Color::FromBytes(255, 110, 160);
    Color GuildMessageColor = Color::FromBytes(120, 220, 210), GuildNoticeColor = Color::FromBytes(153, 230, 255);
    Color GuildMemberNameColor = Color::FromBytes(190, 240, 160), GuildMissionColor = Color::FromBytes(255, 217, 102);
    Color TowerClearNameColor = Color::FromBytes(210, 170, 255), EventNotifyColor = Color::FromBytes(255, 190, 230);
    Color GuildBattleNotiColor = Color::FromBytes(255, 200, 150),
          GuildBattleWinNotiColor = Color::FromBytes(255, 235, 80);

    // --- Lines

    // Adds a line to the world's history and lets it float over the village or the battle. A touch on it opens its
    // subject.
    void CommonMsgProcess(std::string_view text, ChatType chatType, const ChatSubject& subject = {},
                          float delayTime = 0, std::string_view underLine = {}, Color underLineColor = Color::Clear());
    // Only into that history; whispers stand in the guild's.
    void CommonSystemNotify(std::string_view text, CHAT_TYPE tab, ChatType chatType, const ChatSubject& subject = {},
                            std::string_view underLine = {}, Color underLineColor = Color::Clear());
    void AddMessageForLight(std::string_view text);  // Plain lines, of which a touch opens nothing.
    void AddMessageGuildForLight(std::string_view text);

    std::string InputHint() const;

    // --- The channels

    CHAT_TYPE CurrentChatType() const { return m_currentChatType; }
    enum class GUILD_SYSTEM_STATE : int32_t { NONE, JOIN, CREATE };  // What the player's first line there tells.
    bool IsGuildChatConnected() const { return m_isGuildChatConnected; }
    void OnConnectGuildChat(int32_t guildId, GUILD_SYSTEM_STATE state = GUILD_SYSTEM_STATE::NONE);  // 0 leaves it.

    // --- The lines above the histories

    void SetNotice(const std::vector<NoticeStruct>& notices);  // The first two that are for this client, now.
    void SetGuildNotice(std::string_view notice);              // Empty for none.

    // --- News of what the player has gained (QFChatUINotices.cpp)

    static bool IsbNotificationUnit(const QFUnitInstance& hero);  // Gaining it is announced.
    // Announces a thing at once; or keeps it until its kind is triggered, so that the chat does not spoil a surprise.
    void SendNotify(const std::shared_ptr<QFElementSO>& thing, GotType type);
    void RegistNotify(std::shared_ptr<QFElementSO> thing, GotType type);
    void TriggerNotify(GotType type);
    void TriggerNotifyCoroutine(GotType type);  // One by one.
    void SendSkillEnhancedNotify(const std::shared_ptr<QFUnitInstance>& hero, int32_t skillId, GotType type);
    // Announces a pet, and the egg or the rarity of the materials that it has come from.
    void SendPetNotify_V2(ChatType type, const std::shared_ptr<QFPetInstance>& pet, int32_t origin);
    // Tells of a secret dungeon and its boss: in the chat, or only to those players.
    void SendSecretNotify_V2(ChatType type, const std::shared_ptr<QFUnitInstance>& boss,
                             const std::vector<int64_t>& platformIds = {});
    void SendNormalNotify2(ChatType type, std::string_view msg, std::string_view userName, GotType occasion);
    // What the player has gained in one of the promotion's events: the text by language, and what it names. It waits
    // for the chat.
    static void SendWebEventNotify(JSONRef texts, JSONRef places);

    // --- To certain players, by their platform ids

    void SendSocialNotify_V2(const std::vector<int64_t>& platformIds, ChatType type, std::string_view textKey = {});
    // Tells players outside the guild what the player has sent them.
    void SendUsersGuildMessage_V2(std::string_view textKey, const std::vector<int64_t>& platformIds);

    // --- To the guild. Nothing is sent outside its channel.

    void SendGuildNotice_V2(std::string_view notice);
    void SendGuildMemberNoti_V2(ChatType type, std::string body);  // A notice of the player that has gone to the world.
    void SendGuildMissionCompleted_V2(const std::vector<int32_t>& missions);  // Numbers from 1.
    void SendGuildSystemNotify_V2(std::string_view textKey, int64_t targetId, std::string_view userName,
                                  int64_t senderId);
    void SendGuildBattleNoti_V2(std::string_view textKey, int32_t position, std::string_view attacker,
                                std::string_view enemy, int32_t flags = 0, bool isDayWon = false,
                                std::string_view resultKey = {});

    // The last thing that was announced. The same again, for the same reason, is no news for a while.
    struct NotifyItemInfo {
        static constexpr int64_t collapse_time = 2;  // Seconds.

        int64_t id = 0, time = 0;
        GotType got_type = GotType::None;

        bool Renew(int64_t thingId, GotType type);  // False for the same.
    };
    NotifyItemInfo prev_send_notify_info, prev_recv_notify_info;

    // --- Notices that float over other screens (ChatNoticePlaces.cpp: where; QFChatUINotices.cpp: what)

    static bool TakesNotices();   // In the village and in battles. Elsewhere they are not even kept for later.
    static bool IsChatPopupUI();  // Whether they may float over the present screen, and cover nothing that is read.
    void NotifyMessage(std::string_view text, const ChatSubject& subject = {});
    static void UpdateNotifyFrame();  // The screen has changed: they float in their place, or wait until they may.
    void RefreshChatLine();           // After the player has changed how many may be seen,
    void SetDisplayChatLine();        // and whether they stay.
    // A line about the promotion's events. A touch opens that player, or the events.
    void WebEventNotifyMsgProcess(std::string_view text, const std::shared_ptr<ChatUserInfo>& player);

    // --- Who is in the chat

    // Asks on which channels these players are; their records know it when the callback runs.
    void SendUserInfoList(const std::vector<int64_t>& platformIds, std::function<void()> callback);

    // --- What the chat server answers (QFChatUIAnswers.cpp)

    void OnRecvLogin(int32_t chatGroupNum, int32_t chatGuildNum);
    void OnRecvChangeGroup(bool success, int32_t chatGroupNum);
    void OnRecvChangeGuild(bool success, int32_t chatGuildNum);
    void OnRecvServerChatNotify(std::string_view jsonSource);
    void OnRecvUserWhisperChatNotify(std::string_view jsonSource);
    void OnRecvUserInfoList(const std::vector<UserChatInfo>& users);
    void OnRecvError(ChatError error);
    void OnPingFailed();

    // --- The window

    void Initialize();
    // The chat button's work: closes the foremost popup of the window, or else opens or closes the window.
    void Toggle();
    static void CloseWindow();  // With all its popups.
    void OnEmoticon();
    void OnNormalChat() { ShowChannel(CHAT_TYPE::NORMAL_CHAT); }
    void OnGuildChat() { ShowChannel(CHAT_TYPE::GUILD_CHAT); }
    IChatSubPopup* FrontPopup() const;  // Of those that are open; or none.
    template <class Popup>
    Popup* SubPopup() const {
        return Object().Parent()->GetComponentInChildren<Popup>(Inactive::Included);
    }

private:
    // --- Notices (QFChatUINotices.cpp)
    using Things = std::deque<std::shared_ptr<QFElementSO>>;
    void SendNextOf(Things& queue, GotType type);
    void TellOfEventBoss(const std::shared_ptr<QFUnitInstance>& boss);
    void TellGuild(const CommonChat& message);

    std::map<GotType, Things> notifyQueue;
    RoutineHandle notifyCoroutine;

    // --- Lines (QFChatUI.cpp)
    ChatHistory& History(CHAT_TYPE tab) const;
    void AddSystemLine(std::string_view text);  // In the game's own voice.
    void OnMsgTouch(const ChatSubject& subject);
    void LayOutNotices();

    // --- The window (QFChatUI.cpp)
    void ShowChannel(CHAT_TYPE channel);
    void SetOpen(bool isOpen);
    void SetChatBoxAlpha();
    void OnClose();
    void OnChatMode();
    void OnSetting();

    // --- What the player writes (QFChatUIInput.cpp)
    void BindInputs();
    void OnMsgCommit();
    void OnChannelCommit();
    std::string CheckedChannel(const std::string& typed) const;
    bool IsChannelReady() const;
    bool HasToWait();
    void SendLine(std::string line);

    float m_lastChatTime = -ChattingDelayTime, m_lastChatTimeGuild = -ChattingDelayTime;  // Real seconds.
    CHAT_TYPE m_currentChatType = CHAT_TYPE::NORMAL_CHAT;
    bool m_isGuildChatConnected = false;
    GUILD_SYSTEM_STATE guildChatState = GUILD_SYSTEM_STATE::NONE;
    int32_t m_lastChannelNum = 0;  // That the server has confirmed last.
    std::function<void()> m_UserInfoCallback;
    float noticeTop_ = 0, historyBottom_ = 0;  // What notices and histories share.
};

}  // namespace gh
