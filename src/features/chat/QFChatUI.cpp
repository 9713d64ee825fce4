#include "features/chat/QFChatUI.h"

#include "app/Game.h"
#include "core/UtilColor.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/UIManager.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/chat/ChatHistory.h"
#include "features/chat/ChatUserInfo.h"
#include "features/chat/GameUIChat.h"
#include "features/chat/QFMessenger.h"
#include "features/chat/ServerNotices.h"
#include "features/chat/screens/ChattingSetttingPopupState.h"
#include "features/chat/screens/IChatSubPopup.h"
#include "features/guild/GuildDataManager.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageSideIconManager.h"
#include "net/QFNetwork.h"
#include "platform/CinnabarManager.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

const TemplateComponent<QFChatUI> registered("QFChatUI");

void ShowWebEvents() {
    const bool isGuided =
        Game::IsStackedSubGameState(Game::DUNGEON_GUIDE_POPUP) || Game::IsStackedSubGameState(Game::EXPLAIN_POPUP);
    if (TutorialManager::IsTutorialPlaying() || isGuided) return;
    if (Game::GameState != Game::PLAY_STATE || Game::IsStackedSubGameState(Game::SECRET_DUNGEON_BATTLE_POPUP_STATE))
        return GameUI::ToastPopupMessegeWithTextID("UserInfoChatPopup_CannotUseBattle");
    CinnabarManager::OnForcedShowNoticeEvent();
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::EventNotice, 0);
    VillageSideIconManager::Instance().HideAllSideIconPopup();
}

}  // namespace

QFChatUI* QFChatUI::Instance() {
    const QFMessenger* messenger = QFMessenger::IfMade();
    return messenger ? &messenger->Window() : nullptr;
}

void QFChatUI::Initialize() {
    const auto& history = Get<ScrollList>("Body/ChatHistory");
    const float half = history.ViewableArea().y / 2;
    noticeTop_ = history.Object().localPosition.y + half;
    historyBottom_ = history.Object().localPosition.y - half;

    BindTap("Body/Button_Close", &QFChatUI::OnClose);
    BindTap("Body/01Top/ChatMode_Button", &QFChatUI::OnChatMode);
    BindTap("Body/01Top/Setting_Button", &QFChatUI::OnSetting, kChoose);
    BindInputs();
    OnNormalChat();
    const MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    SetGuildNotice(guild.userInfo.IsMember() ? guild.guildInfo.guild_notice : "");
}

// --- Lines

ChatHistory& QFChatUI::History(CHAT_TYPE tab) const {
    return Get<ChatHistory>(tab == CHAT_TYPE::NORMAL_CHAT ? "Body/ChatHistory" : "Body/ChatHistoryGuild");
}

void QFChatUI::CommonMsgProcess(std::string_view text, ChatType chatType, const ChatSubject& subject, float delayTime,
                                std::string_view underLine, Color underLineColor) {
    CommonSystemNotify(text, CHAT_TYPE::NORMAL_CHAT, chatType, subject, underLine, underLineColor);
    if (!TakesNotices()) return;
    const auto notify = [self = Ref(this), text = std::string(text), subject] {
        if (self) self->NotifyMessage(text, subject);
    };
    GameUI::DelayedAction(notify, delayTime);
}

void QFChatUI::CommonSystemNotify(std::string_view text, CHAT_TYPE tab, ChatType chatType, const ChatSubject& subject,
                                  std::string_view underLine, Color underLineColor) {
    const bool isByPlayer = chatType == ChatType::NormalChat_V2 || chatType == ChatType::GuildChat_V2;
    const std::string words = UIDynamicLabel::IsEmoticonMaxStr(text);
    GameObject* row =
        History(tab).Add({.text = words,
                          .underline = underLine,
                          .underlineColor = underLineColor == Color::Clear() ? SystemMessageColor : underLineColor,
                          .isByPlayer = isByPlayer && tab != CHAT_TYPE::WHISPER_CHAT});
    if (!row || std::holds_alternative<std::monostate>(subject)) return;
    ObjectPart(row).SetActive("Button", true);
    ObjectPart(row).BindTap("Button", {this, [this, subject] { OnMsgTouch(subject); }});
    const auto* sender = std::get_if<std::shared_ptr<ChatUserInfo>>(&subject);
    GameObject* badge = row->FindOptional("RankIcon");
    if (!badge || !sender) return;
    const RankerInfo& standing = (*sender)->rankerInfo;
    ArenaRankIcon::CreateArenaRankIcon(badge, standing.prev_grade, 1, standing.raid_winner);
    badge->Get<ArenaRankIcon>(ArenaRankIcon::arenaRankName).HideStep();
}

void QFChatUI::AddMessageForLight(std::string_view text) {
    History(CHAT_TYPE::NORMAL_CHAT).Add({text});
}

void QFChatUI::AddSystemLine(std::string_view text) {
    AddMessageForLight(Util::GetColorTag(SystemMessageColor).append(text));
}

void QFChatUI::AddMessageGuildForLight(std::string_view text) {
    History(CHAT_TYPE::GUILD_CHAT).Add({text});
}

void QFChatUI::OnMsgTouch(const ChatSubject& subject) {
    const auto* settings = SubPopup<ChattingSetttingPopupState>();
    if (settings && settings->IsOpen()) return;
    for (IChatSubPopup* popup : Object().Parent()->GetComponentsInChildren<IChatSubPopup>(Inactive::Included)) {
        if (popup->OpenFor(subject)) return;
    }
    if (std::holds_alternative<WebEvents>(subject)) ShowWebEvents();
}

// --- The lines above the histories

void QFChatUI::SetNotice(const std::vector<NoticeStruct>& notices) {
    constexpr int kMost = 2;
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    std::string text;
    for (int shown = 0; const NoticeStruct& notice : notices) {
        const bool isNow = notice.post_start_time <= now && now <= notice.post_end_time;
        if (!isNow || !notice.IsForThisClient()) continue;
        text += (shown > 0 ? "\n" : "") + notice.contents;
        if (++shown == kMost) break;
    }
    Get<UIDynamicLabel>("Body/Notice").SetText(text);
    LayOutNotices();
}

void QFChatUI::SetGuildNotice(std::string_view notice) {
    auto& label = Get<UIDynamicLabel>("Body/GuildNotice");
    label.textColor = GuildNoticeColor;
    label.SetText(notice.empty() ? "" : LocalizedText::Get("Common_GuildNoticeTitle") + std::string(notice));
    LayOutNotices();
}

// The histories have the room that the notices leave.
void QFChatUI::LayOutNotices() {
    constexpr float kGap = 10;
    float top = noticeTop_;
    for (const char* name : {"Body/Notice", "Body/GuildNotice"}) {
        auto& label = Get<UIDynamicLabel>(name);
        if (label.Text().empty()) continue;
        label.Object().localPosition.y = top - label.UnclippedTopLeft().y;
        top -= label.GetHeight() + kGap;
    }
    for (const auto tab : {CHAT_TYPE::NORMAL_CHAT, CHAT_TYPE::GUILD_CHAT})
        History(tab).SetWindow(top, top - historyBottom_);
}

// --- The window

IChatSubPopup* QFChatUI::FrontPopup() const {
    IChatSubPopup* front = nullptr;
    for (IChatSubPopup* popup : Object().Parent()->GetComponentsInChildren<IChatSubPopup>()) {
        if (!front || popup->GetDepth() < front->GetDepth()) front = popup;
    }
    return front;
}

void QFChatUI::Toggle() {
    if (IChatSubPopup* popup = FrontPopup()) return popup->OnClose();
    SetOpen(!Object().ActiveSelf());

    const MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    if (!guild.userInfo.IsMember()) {
        OnNormalChat();
        if (m_isGuildChatConnected) QFMessenger::Instance()->SendChangeGuild(0);
    } else if (m_currentChatType == CHAT_TYPE::GUILD_CHAT) {
        SetGuildNotice(guild.guildInfo.guild_notice);
    }
    for (const auto tab : {CHAT_TYPE::NORMAL_CHAT, CHAT_TYPE::GUILD_CHAT}) History(tab).ScrollToEnd();
}

void QFChatUI::CloseWindow() {
    if (!IsWindowOpen()) return;
    for (IChatSubPopup* popup : Instance()->Object().Parent()->GetComponentsInChildren<IChatSubPopup>())
        popup->OnClose();
    Instance()->SetOpen(false);
}

void QFChatUI::OnClose() {
    if (IChatSubPopup* popup = FrontPopup()) return popup->OnClose();
    SetOpen(false);
}

void QFChatUI::SetOpen(bool isOpen) {
    Object().SetActive(isOpen);
    SetChatBoxAlpha();
    if (Game::GameState == Game::PLAY_STATE) VillageSideIconManager::Instance().HideAllSideIconPopup();
    isOpen ? GameUI::UpdateCurrentTime() : UIManager::Instance().SetFocus(nullptr);
    GameUI::ChattingButtonTransformZ();
}

// A battle shows through more than the village. The backdrop lies just behind the chat button, wherever that is.
void QFChatUI::SetChatBoxAlpha() {
    const bool isVillage = Game::GameState == Game::PLAY_STATE;
    auto& backdrop = Get<Sprite>("BACK_BLACK");
    backdrop.color.a = isVillage ? 0.784f : 0.6f;
    backdrop.Object().localPosition.z = isVillage ? 400 : 6600;
    Get<Sprite>("Body/Box_Black").color.a = isVillage ? 0.784f : 0.7f;
}

void QFChatUI::ShowChannel(CHAT_TYPE channel) {
    const bool isWorld = channel == CHAT_TYPE::NORMAL_CHAT;
    m_currentChatType = channel;
    SetActive("Body/01Top/ChatMode_Button/World_Text", isWorld);
    SetActive("Body/01Top/ChatMode_Button/Guild_Text", !isWorld);
    SetActive("Body/ChatHistory", isWorld);
    SetActive("Body/ChatHistoryGuild", !isWorld);
    Get<Control>("Body/01Top/Channel_Frame/Text_Field").SetControlIsEnabled(isWorld);
    SetActive("Body/01Top/Channel_Frame/HeroBlack", !isWorld);
}

// Whoever loses the guild while its channel is shown still finds back.
void QFChatUI::OnChatMode() {
    if (m_currentChatType == CHAT_TYPE::GUILD_CHAT) return OnNormalChat();
    if (!GuildDataManager::myGuildInfo().userInfo.IsMember())
        return GameUI::ToastPopupMessegeWithTextID("QFChatUI_NotUseGuildChatting");
    ShowChannel(CHAT_TYPE::GUILD_CHAT);
}

void QFChatUI::OnSetting() {
    if (auto* settings = SubPopup<ChattingSetttingPopupState>()) settings->OnOpen();
}

std::string QFChatUI::InputHint() const {
    const bool isNormal = m_currentChatType == CHAT_TYPE::NORMAL_CHAT;
    return LocalizedText::Get(isNormal ? "Util_PlaceHolderChatNormal" : "Util_PlaceHolderChatGuild",
                              Game::RSC().general->limit_letter_chat);
}

}  // namespace gh
