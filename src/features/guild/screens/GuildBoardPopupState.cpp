/*
 * Keeps the posts of the guild's board in one store for the run and draws them in pages that add
 * up. A reply enters through SetJsonToData, which rebuilds the store, marks what is newer than the
 * player's last look and, if the board is open, moves that time forward and draws. Writing,
 * changing and deleting only send requests and leave the store as it is. SetUI works on a copy of
 * the store, cut down by the toggle and the current page.
 */
#include "features/guild/screens/GuildBoardPopupState.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/PerRun.h"
#include "engine/controls/TextField.h"
#include "engine/controls/Toggle.h"
#include "engine/controls/UIManager.h"
#include "engine/text/Strings.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/guild/GuildMissionManager.h"
#include "features/guild/requests/GuildBoardRequests.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/PostableText.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

namespace board {

using JoinState = GuildState::GUILD_JOIN_STATE;
using Post = GuildBoardItemData;

constexpr int32_t kPostsOfPage = 10;

struct Posts {
    std::vector<Post> all;
    // Set when UpdateInBackground sends its request and cleared by that request's success or by
    // the logout.
    bool isBackgroundUpdating = false;
};

Posts& Known() {
    return PerRun<Posts>();
}

const PopupClass<GuildBoardPopupState> registered("Popup_GuildBoard");
// The next player of this run must not meet the posts of the one before.
const AtLogout forgotten([] { Known() = {}; });

// Seniors count as masters too. Both the toggle's filter and the right to delete rest on this.
bool IsMaster(JoinState rank) {
    return rank == JoinState::SENIOR || rank == JoinState::LEADER;
}

bool IsByMaster(const Post& post) {
    // A writer who is not found among the guild's members gives null, and the post then counts as
    // an ordinary one.
    const GuildMember* writer = GuildDataManager::myGuildInfo().GetMemberInfoByUserId(post.user_id);
    return writer && IsMaster(writer->join_state);
}

// What is left of a text that the player wants to post; nothing when it cannot be posted.
std::string Postable(std::string_view typed) {
    if (Strings::Trim(typed).empty()) return {};
    std::string text =
        PostableText(typed, Game::RSC().general->guild_board_limit_byte, "GuildBoardPopupState_CannotAboveCharacter");
    // Blank input has already left above without a message. This one is for a text that had
    // characters, but of which PostableText left nothing.
    if (text.empty()) GameUI::ToastPopupMessegeWithTextID("GuildBoardPopupState_NotEmptyBoard");
    return text;
}

}  // namespace board

struct GuildBoardListItem : ScreenComponent<> {
    void Show(const GuildBoardItemData& post) {
        const bool isOwn = post.user_id == UserStat::MyStat().Userid;
        SetTextById("Text_Level", "Common_LevelForVorad", post.user_level);
        SetText("Text_ID", post.user_nickName);
        SetTextById("Text_Day", "Common_Before",
                    Util::TimeStampToTimeStringTruncate(QFNetwork::EstimatedCurrentServerTime() - post.date_update));
        SetText("Text", post.comment);
        SetActive("Btn_Write", isOwn);
        // Masters may delete the posts of others, but only the writer may change a post.
        SetActive("Btn_Delete", isOwn || board::IsMaster(GuildDataManager::myGuildInfo().userInfo.join_state));
        // Drawing the row closes its field, so an unfinished change is dropped when the row is
        // drawn again.
        ShowField(false);
        auto& field = Get<TextField>("TextFieldModify");
        field.keyboard = KeyboardKind::NamePhonePad;
        // The id is copied into the handler, because the post is only a reference that need not
        // last until the player commits.
        field.onCommit.Set(this, [this, id = post.text_id] { OnCommitModify(id); });
    }
    void OnModify(const GuildBoardItemData& post) {
        ShowField(true);
        auto& field = Get<TextField>("TextFieldModify");
        field.SetText(post.comment);
        // The field needs the focus before the next Update, which closes a field that is being
        // changed without it.
        UIManager::Instance().SetFocus(&field);
        changing_ = field;
    }
    // Whoever turns to something else has given the change up.
    void Update() override {
        if (changing_ && !changing_->HasFocus()) ShowField(false);
    }

private:
    void ShowField(bool isChanging) {
        // Update stops watching the field from here on. OnModify sets the reference again after
        // its own call.
        changing_ = nullptr;
        SetActive("TextFieldModify", isChanging);
        SetActive("Text", !isChanging);
    }
    void OnCommitModify(int64_t id) {
        const std::string text = board::Postable(Get<TextField>("TextFieldModify").Text());
        // The row returns to the old text at once, whether or not the new one can be sent.
        ShowField(false);
        if (!text.empty()) QFNetwork::RequestPacket<QFReqBoardGuildEdit>(id, text);
    }

    Ref<TextField> changing_;  // While the player changes this post.
};

}  // namespace

// --- The posts

int32_t GuildBoardPopupState::NewDataCount() {
    return static_cast<int32_t>(std::ranges::count(board::Known().all, true, &GuildBoardItemData::isNewData));
}

void GuildBoardPopupState::UpdateInBackground() {
    // Sets the mark and reads its old value in one step, so a second call before the reply sends
    // nothing.
    if (std::exchange(board::Known().isBackgroundUpdating, true)) return;
    QFNetwork::RequestPacketByUnLock<QFReqBoardGuildList>()->delSuccessCallback = [](const QFNetResult&) {
        board::Known().isBackgroundUpdating = false;
    };
}

void GuildBoardPopupState::SetJsonToData(JSONRef reply, bool scrollInit) {
    auto& posts = board::Known().all;
    auto& seen = UserDataManager::CurrentUserData()->newGuildBoardConfirmTime;
    posts.clear();
    for (const JSONRef entry : CommonPacket::Elements(reply["list"])) {
        GuildBoardItemData& post = posts.emplace_back();
        ReadJSON(entry, post);
        // Uses the time of the last look, which is moved only further down. With a last look at
        // 100, a post of 120 is new, while those of 90 and 100 are not.
        post.isNewData = seen() < post.date_update;
    }
    std::ranges::sort(posts, {}, [](const GuildBoardItemData& post) {
        // Negated keys turn the ascending sort around: dates 100, 300 and 200 become -100, -300
        // and -200, which gives 300, 200, 100. Among equal dates the greater text_id comes first.
        return std::tuple(-post.date_update, -post.text_id, post.user_id);
    });
    // With the board closed the marks stay for NewDataCount, and no control is touched.
    if (!Game::IsStackedSubGameState(kId)) return;

    seen.Set(QFNetwork::EstimatedCurrentServerTime());
    for (GuildBoardItemData& post : posts) post.isNewData = false;
    // Must come before SetUI, which draws no posts while the loading sign is active.
    SetActive("Popup/Loading", false);
    // Without scrollInit the toggle, the page and the place in the list stay as the player left
    // them.
    if (!scrollInit) return SetUI();
    Get<Toggle>("Popup/Toggle").ShowOn(false);
    ShowFrom(0);
}

// --- The screen

void GuildBoardPopupState::OnOpen() {
    Game::PushSubGameState(kId);
    QFNetwork::RequestPacket<QFReqBoardGuildList>();
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GUILD_BOARD_OPEN);
}

void GuildBoardPopupState::Start() {
    auto& field = Get<TextField>("Popup/Button_Write");
    field.keyboard = KeyboardKind::NamePhonePad;
    field.SetText("");
    // Each focus empties the field, so an unsent draft does not survive a return to it.
    field.onFocus.Set(this, [&field] { field.SetText(""); });
    field.onCommit.Set(this, &GuildBoardPopupState::OnCommitWrite);
    Get<Toggle>("Popup/Toggle").ShowOn(false);
    BindClick("Popup/Toggle", [this] {
        GameUI::DelayedFrameAction([this] {  // Once it has turned.
            if (IsOpen()) ShowFrom(0);
        });
    });
    BindClick("Popup/More_Button", [this] {
        // Only the page grows. SetUI is called without ShowFrom, so the list is not sent back to
        // its top.
        ++currentPage;
        SetUI();
    });
    auto& list = Records<GuildBoardListItem>("Popup/Board");
    list.OnTap("Btn_Delete",
               [](const GuildBoardItemData& post) { QFNetwork::RequestPacket<QFReqBoardGuildDelete>(post.text_id); });
    list.OnTap("Btn_Write", [&list](const GuildBoardItemData& post) {
        // A post may have no row at the moment; then there is nothing to change.
        if (GuildBoardListItem* row = list.RowOf(post)) row->OnModify(post);
    });
    // SetUI brings these back when the first reply has come.
    for (const auto* later : {"Popup/Board", "Popup/More_Button"}) SetActive(later, false);
    SetActive("Popup/Loading", true);
    ShowNotice();
}

void GuildBoardPopupState::ShowNotice() const {
    const std::string& notice = GuildDataManager::myGuildInfo().guildInfo.guild_notice;
    SetText("Popup/Notice", notice.empty() ? LocalizedText::Get("GuildBoardPopupState_NoticeDefault") : notice);
}

void GuildBoardPopupState::ShowFrom(int32_t page) {
    currentPage = page;
    SetUI();
    Records<GuildBoardListItem>("Popup/Board").View().ScrollTo(0);
}

void GuildBoardPopupState::SetUI() {
    ShowNotice();
    // Before the first reply only the notice can be drawn.
    if (Get("Popup/Loading").ActiveSelf()) return;
    // A copy, so that the filter takes nothing from the store and turning the toggle off needs no
    // new request.
    std::vector<GuildBoardItemData> shown = board::Known().all;
    if (Get<Toggle>("Popup/Toggle").IsOn())
        std::erase_if(shown, [](const GuildBoardItemData& post) { return !board::IsByMaster(post); });
    // Pages count from 0 and add up. With 25 posts, page 0 shows 10, page 1 shows 20, and page 2
    // allows 30, so all 25 appear and the button for more goes away.
    const size_t most = static_cast<size_t>(currentPage + 1) * board::kPostsOfPage;
    SetActive("Popup/More_Button", shown.size() > most);
    // The smaller of both sizes is taken, because resize would otherwise add empty posts.
    shown.resize(std::min(shown.size(), most));
    SetActive("Popup/Board", true);
    Records<GuildBoardListItem>("Popup/Board").Show(std::move(shown));
}

void GuildBoardPopupState::OnCommitWrite() {
    auto& field = Get<TextField>("Popup/Button_Write");
    if (Strings::Trim(field.Text()).empty()) return;
    const std::string text = board::Postable(field.Text());
    // Emptied after the text was taken, even if the text turns out not to be postable.
    field.SetText("");
    if (!text.empty()) QFNetwork::RequestPacket<QFReqBoardGuildWrite>(text);
}

void GuildBoardPopupState::End() {
    // NewDataCount therefore gives 0 from here until another reply fills the store.
    board::Known().all.clear();
}

std::string GuildBoardPopupState::InputHint() const {
    const int32_t limit = Game::RSC().general->guild_board_limit_byte;
    // The limit is kept in bytes, while the hint names characters.
    return LocalizedText::Get("Util_PlaceHolderGuildBoard", limit / kBytesPerCharacter);
}

}  // namespace gh
