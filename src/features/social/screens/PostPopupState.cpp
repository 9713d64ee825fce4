/*
 * Runs the mailbox: it sorts letters into four tabs by what they bring, draws the chosen tab and
 * asks the server to hand over one letter or a whole tab. The letters live in PostDB, which this
 * popup observes, so changes there come back through UpdatePostDB to SetPostUI. Taps on tabs and
 * sorting redraw directly. Both ways of receiving first check the friendship limit and then meet
 * in Receive, which lets one request through at a time.
 */
#include "features/social/screens/PostPopupState.h"

#include <algorithm>
#include <array>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "core/UtilTime.h"
#include "engine/base/PerRun.h"
#include "engine/controls/Control.h"
#include "engine/controls/RadioButton.h"
#include "features/items/StoreHouseGoods.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "features/social/PostDB.h"
#include "features/social/PostMessage.h"
#include "features/social/requests/QFReqMessageList.h"
#include "features/social/requests/QFReqMessageReceive.h"
#include "features/social/screens/PostsItem.h"
#include "lobby/FollowUps.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/GameUIVillage.h"
#include "net/QFNetwork.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/TextTable.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using Tab = PostPopupState::POST_TAB_TYPE;

const PopupClass<PostPopupState> registered("Popup_Post", kFullScreen);

constexpr std::string_view kLetters = "PostUI/Canvas/Background/Mask/ScrollList";
constexpr std::string_view kAllGroup = "PostUI/05InfoBox/01All", kAllButton = "PostUI/05InfoBox/01All/03Button_All";
constexpr std::string_view kSortButton = "PostUI/03TitleBox/01Box/Button_Arrange";
constexpr std::string_view kRefreshButton = "PostUI/03TitleBox/02Box";

struct MailTexts : TextTable {};

constexpr std::array kTabs{Tab::ETC, Tab::ACTION_POINT, Tab::FRIEND_POINT, Tab::GUILD_POINT};

// The tab's number is part of the object path, so FRIEND_POINT, which is 3, gives
// PostUI/02TopMenu/03. Renumbering the enum would break these paths.
std::string PathOf(Tab tab) {
    return Format("PostUI/02TopMenu/0{0}", tab);
}

Tab TabOf(const PostMessage& letter) {
    switch (letter.type) {
        case ACTION_POINT: return Tab::ACTION_POINT;
        case FRIEND_POINT: return Tab::FRIEND_POINT;
        case GUILD_POINT: return Tab::GUILD_POINT;
        // Whatever has no tab of its own lands here, so a letter belongs to exactly one tab.
        default: return Tab::ETC;
    }
}

std::vector<PostDB::Letter> LettersOf(Tab tab) {
    std::vector<PostDB::Letter> letters;
    // Copying keeps the order of postList, so sorting PostDB once sorts the tabs as well.
    std::ranges::copy_if(PostDB::Instance().postList, std::back_inserter(letters),
                         [tab](const PostDB::Letter& letter) { return TabOf(*letter) == tab; });
    return letters;
}

bool IsTooMuchFriendship(int64_t more) {
    // Reaching the limit exactly is allowed: with 990 points and a limit of 1000, 10 more fit and
    // 11 do not.
    return UserStat::MyStat().FriendshipPoint() + more > UserStat::FPLimit();
}

// Summons use the points up.
void AskToSpendFriendship(std::string_view question) {
    using Shop = ShopUIPopupState;
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", question, "Common_No", "Common_Yes", [] {
        Shop::OpenPopup(Shop::TOP_MENU_TAP_STATE::GACHA, Shop::TOP_MENU_SUBTAP_STATE::HERO);
    });
}

}  // namespace

// --- Opening and closing

void PostPopupState::OpenPopup(POST_TAB_TYPE tab) {
    // Must be set before the state is pushed, because Start draws the selected tab.
    Game::Popup<PostPopupState>().selectedTabIndex = tab;
    Game::PushSubGameState(kId);
}

void PostPopupState::InitMsgDic(std::string_view languageCode) {
    // Fills the same table that LocalizeMsg returns, so it has to run before letters are drawn.
    PerRun<MailTexts>().LoadFromCSV("Texts/post_str", languageCode, /*isExcepted=*/true);
}

const TextTable& PostPopupState::LocalizeMsg() {
    return PerRun<MailTexts>();
}

void PostPopupState::Start() {
    // OpenPopup reaches the popup object before Start runs, so a value from an earlier showing is
    // cleared here.
    m_bReceiving = false;
    for (const POST_TAB_TYPE tab : kTabs) BindTap(PathOf(tab), [this, tab] { OnTab(tab); });
    BindTap("PostUI/Close Button", GameUI::PostUICloseButton);
    BindClick(kRefreshButton, &PostPopupState::OnRefreshButton);
    BindTap(kSortButton, &PostPopupState::OnSortButton, "Silence");
    BindTap(kAllButton, &PostPopupState::OnRecvAllButton);
    Records<PostsItem>(kLetters).OnTap("04Button",
                                       [this](const PostDB::Letter& letter) { OnReceiveMailButton(*letter); });
    SetSortText();
    // Letters already in PostDB are drawn at once. Observing starts before the request goes out,
    // so the fresh list is not missed when it arrives.
    SetPostUI();
    Observe(PostDB::Instance());
    QFNetwork::RequestPacket<QFReqMessageList>();
}

void PostPopupState::GameLoop() {
    PostDB::Instance().RemoveExpired();
}

// The result of a story battle has a mail button for energy.
void PostPopupState::End() {
    // The next opening starts with the newest letters first again.
    issortFlag = false;
    if (const Battle* battle = Battle::Instance()) {
        battle->result.panel.ShowEnergyMail();
        battle->result.panel.ShowEnergy();
    }
}

// --- Drawing

void PostPopupState::SetPostUI() {
    Get<RadioButton>(PathOf(selectedTabIndex)).SetValue(true);
    // The mixed tab has no button for taking everything.
    SetActive(kAllGroup, selectedTabIndex != POST_TAB_TYPE::ETC);
    SetTextById("PostUI/05InfoBox/02InfoTEXT", selectedTabIndex == POST_TAB_TYPE::ACTION_POINT
                                                   ? "PostPopupState_GuideEnergy"
                                                   : "PostPopupState_GuideAutoDeletePost");
    SetPostTabCount();
    const auto letters = LettersOf(selectedTabIndex);
    auto& all = Get<Control>(kAllButton);
    // The tabs share this button, so the refusal of an empty tab is removed before the current one
    // is judged. With no letters, the refusal leads to the same handler, which tells the player
    // why nothing can be taken.
    all.refusal = {};
    if (letters.empty()) all.refusal = [this] { OnRecvAllButton(); };
    Records<PostsItem>(kLetters).Show(letters);

    // Built anew on each draw, so the points of the tab shown before do not linger. Only the
    // friend and guild tabs add their points.
    bars = {.frame = true, .titleKey = "PostPopupState_MailBox"};
    if (selectedTabIndex == POST_TAB_TYPE::FRIEND_POINT) bars->points = {GameUI::SetVisibleFPUI};
    if (selectedTabIndex == POST_TAB_TYPE::GUILD_POINT) bars->points = {GameUI::SetVisibleGuildPointUI};
    ShowBars();
}

void PostPopupState::SetPostTabCount() const {
    for (const POST_TAB_TYPE tab : kTabs) {
        const size_t count = LettersOf(tab).size();
        const ObjectPart badge(Get(Format("PostUI/02TopMenu/Reward_Number0{0}", tab)));
        badge.SetText("Number", std::to_string(count));
        // The count is written even for an empty tab, but then the badge is hidden.
        badge.SetActive("", count > 0);
    }
}

void PostPopupState::SetSortText() const {
    SetTextById(std::string(kSortButton) + "/Button_Text",
                issortFlag ? "PostPopupState_ExpireOrder" : "PostPopupState_LatestOrder");
}

// --- Taps

void PostPopupState::OnTab(POST_TAB_TYPE tab) {
    // A tap on the open tab ends before the sound and the redraw.
    if (tab == selectedTabIndex) return;
    QFSound::PlaySE(kClick);
    selectedTabIndex = tab;
    SetPostUI();
}

void PostPopupState::OnSortButton() {
    issortFlag = !issortFlag;
    // Reorders the shared list itself, so it must come before SetPostUI, which only picks letters
    // out of it.
    PostDB::Instance().Sort(issortFlag);
    SetSortText();
    SetPostUI();
}

void PostPopupState::DisableForAWhile(std::string_view path) const {
    // The delayed action can outlive the button, so it holds a Ref and checks it before enabling
    // the button again.
    Ref<Control> button = &Get<Control>(path);
    button->SetControlIsEnabled(false);
    GameUI::DelayedAction(
        [button] {
            if (button) button->SetControlIsEnabled(true);
        },
        3);
}

void PostPopupState::OnRefreshButton() {
    DisableForAWhile(kRefreshButton);
    QFNetwork::RequestPacket<QFReqMessageList>();
}

// Of the friend points only the oldest letter must fit.
void PostPopupState::OnRecvAllButton() {
    const auto letters = LettersOf(selectedTabIndex);
    if (selectedTabIndex == POST_TAB_TYPE::FRIEND_POINT) {
        // Asking for 1 more point tests whether the limit is already reached. This comes before
        // the check for an empty list, so a player who is full gets this question even without
        // letters.
        if (IsTooMuchFriendship(1)) return AskToSpendFriendship("PostPopupState_FriendPointOver2");
        // The lowest msgid counts as the oldest, whatever order is shown. With 990 of 1000 points,
        // an oldest letter of 10 lets the request go out even if the later ones would not fit; one
        // of 20 stops it.
        const auto oldest = std::ranges::min_element(letters, {}, [](const auto& letter) { return letter->msgid; });
        if (oldest != letters.end() && IsTooMuchFriendship((*oldest)->qty))
            return AskToSpendFriendship("PostPopupState_FriendPointOver");
    }
    if (letters.empty()) return GameUI::ToastPopupMessegeWithTextID("SocialPopupState_ListIsEmpty");
    // The cast relies on both enums having the same numbers: FRIEND_POINT and FP_ALL are both 3.
    // ETC would become PART, which means a single letter, so this must not be reached from the
    // mixed tab. Sound and pause follow only if the request was sent.
    if (!Receive(QFReqMessageReceive::kAllLetters, POST_RECEIVE_TYPE{static_cast<int>(selectedTabIndex)})) return;
    QFSound::PlaySE(kClick);
    DisableForAWhile(kAllButton);
}

void PostPopupState::OnReceiveMailButton(const PostMessage& letter) {
    // A letter can run out while it is on the screen, so its time is checked again at the tap. One
    // that ends at this very moment can still be taken.
    if (letter.expire_time < Util::QuickServerTime()) {
        PostDB::Instance().RemovePostMessage(letter.msgid);
        return GameUI::OpenMessagePopupWithTextID("Common_Notice", "PostPopupState_TimeExpired");
    }
    if (letter.type == FRIEND_POINT && IsTooMuchFriendship(letter.qty))
        return AskToSpendFriendship("PostPopupState_FriendPointOver");
    if (!StoreHouseGoods::Inventory::HasRoomFor(letter.type, 1, FollowUps::OpenHeroHall)) return;

    // Only the id is kept, because the letter is a reference and the answer to the question below
    // may come much later.
    const auto receive = [this, id = letter.msgid] { Receive(id, POST_RECEIVE_TYPE::PART); };
    // Boosters are requested only after the player says yes; other goods are requested at once.
    if (!UserStat::IsBooster(letter.type)) return receive();
    const std::string goods = QFGoodsTypeInstance::GetGoodsName(letter.type, letter.rsc_id);
    GameUI::OpenMessageTwoButtonPopup(LocalizedText::Get("Common_Notice"),
                                      LocalizedText::Get("PostPopupState_AskReceiveMail", goods),
                                      LocalizedText::Get("Common_No"), LocalizedText::Get("Common_Yes"), receive);
}

bool PostPopupState::Receive(int64_t letterId, POST_RECEIVE_TYPE type) {
    // Reads the old value and sets the flag in one step: the first call gets false and goes on, a
    // second gets true and sends nothing. The success callback opens the way again.
    if (std::exchange(m_bReceiving, true)) return false;
    QFNetwork::RequestPacket<QFReqMessageReceive>(letterId, static_cast<int32_t>(type))->delSuccessCallback =
        [this](QFNetResult&) { m_bReceiving = false; };
    return true;
}

}  // namespace gh
