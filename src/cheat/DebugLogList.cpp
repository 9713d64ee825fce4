/*
 * Keeps the latest log lines by type and shows a page of them in a window of the common UI. AddLog
 * stores a line behind a colour tag and draws it at once if the window follows the log; filter,
 * search and start line choose what SetActive draws on opening. When the filter or the search
 * changes, Search has to run before the page is set, since the last page is counted on the
 * resulting list, and Refresh comes last. PatternProcess opens and closes the window by a gesture.
 */
#include "cheat/DebugLogList.h"

#include "app/ContentsManager.h"
#include "core/UtilDevice.h"
#include "core/UtilScene.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/TextField.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// The tag colours the line and also marks its type: GetType reads it back from the start. The
// order is that of DebugType, as for the filter names.
constexpr std::string_view kColors[] = {"[#ffffff]", "[#ffff70]", "[#ff2020]"};  // By type.
constexpr std::string_view kFilterNames[] = {"All", "Warning", "Error"};

constexpr std::string_view kWindow = "Debug/Log";
constexpr float kLineWidth = 1350;
constexpr int kTapsToCopy = 3;
constexpr float kTapSeconds = 1;

std::string_view LockName(bool locked) {
    return locked ? "Lock" : "UnLock";
}

}  // namespace

bool DebugLogList::IsThere() {
    return GameUI::uiCommonUI() && GameUI::uiCommonUI()->FindOptional(kWindow);
}

DebugLogList::DebugLogList() {
    window_ = ObjectPart(GameUI::uiCommonUI()->Get(kWindow));
    m_scrollList = &window_.Get<ScrollList>("LogHistory");
    m_gotoTextField = &window_.Get<TextField>("Goto/Text_Field");
    m_searchTextField = &window_.Get<TextField>("Search/Text_Field");
    m_gotoTextField->onCommit.Set({this, &DebugLogList::OnGotoCommit});
    m_searchTextField->onCommit.Set({this, &DebugLogList::OnSearchCommit});
    window_.BindTap("Filter_Button", [this] { OnFilterButton(); });
    window_.BindTap("Clear_Button", [this] { OnClearButton(); });
    window_.BindTap("Lock_Button", [this] { OnLockButton(); });
    window_.BindTap("Close_Button", [this] { SetActive(false); });
    window_.SetText("Filter_Button/Text", kFilterNames[static_cast<size_t>(m_currentFilter)]);
    window_.SetText("Lock_Button/Text", LockName(m_scrollLock));
}

// --- Lines

DebugLogList::DebugType DebugLogList::GetType(std::string_view line) {
    for (const DebugType type : {DebugType::Warning, DebugType::Error}) {
        if (line.starts_with(kColors[static_cast<size_t>(type)])) return type;
    }
    return DebugType::Normal;
}

std::string DebugLogList::GetTrimString(std::string_view text) {
    // Cut by characters rather than bytes, so that none is split. The dots come on top of the
    // limit.
    return Utf::Length(text) > MaxStringLength ? Utf::Left(text, MaxStringLength) + "..." : std::string(text);
}

void DebugLogList::AddLog(std::string_view text, DebugType type) {
    const std::string line = std::string(kColors[static_cast<size_t>(type)]) + GetTrimString(text);
    // Makes room for one more in each list, whether or not this line goes there.
    for (Lines* lines : {&m_allLogList, &m_warningLogList, &m_errorLogList, &m_searchLogList}) {
        while (lines->size() >= MaxLogCount) lines->pop_front();
    }
    // What the drawing of a line logs in its turn is kept, but not drawn: that could go on for ever.
    if (!isDrawing_) {
        isDrawing_ = true;
        Guarded("the log on the screen", [&] { ShowNewLine(line, type); });
        // Has to be reached also when the drawing fails: with the flag left set, no later line
        // would be drawn.
        isDrawing_ = false;
    }
    // Stored after the drawing, so a line that the drawing itself logs stands before the one that
    // caused it.
    if (type == DebugType::Warning) m_warningLogList.push_back(line);
    if (type == DebugType::Error) m_errorLogList.push_back(line);
    m_allLogList.push_back(line);
}

void DebugLogList::ShowNewLine(const std::string& line, DebugType type) {
    const std::string& search = m_searchTextField->Text();
    const bool fitsFilter = m_currentFilter == DebugType::Normal || m_currentFilter == type;
    // Without the lock, lines are stored but not drawn, and the page holds still.
    if (IsShown() && m_scrollLock && fitsFilter && Strings::Contains(line, search)) {
        // The start line moves up with each row removed, so that it goes along with the top row.
        for (; m_scrollList->Count() >= ShowLogLimitCount; ++showStartLineNumber)
            m_scrollList->RemoveAt(0, RemovedRow::Destroy);
        CreateListItem(line);
        m_scrollList->SetScrollPosition(1);
        if (!search.empty()) m_searchLogList.push_back(line);
    }
    ShowLineNumbers();
}

// --- The page

bool DebugLogList::IsShown() const {
    return window_.RootObj() && window_.RootObj()->ActiveSelf();
}

const DebugLogList::Lines& DebugLogList::FilteredList() const {
    return m_currentFilter == DebugType::Error     ? m_errorLogList
           : m_currentFilter == DebugType::Warning ? m_warningLogList
                                                   : m_allLogList;
}

const DebugLogList::Lines& DebugLogList::ShownList() const {
    return m_searchTextField->Text().empty() ? FilteredList() : m_searchLogList;
}

int DebugLogList::LastPageStart() const {
    // The size becomes an int before the subtraction: unsigned, a list shorter than a page would
    // wrap to a huge number instead of going below 0.
    return std::max(static_cast<int>(ShownList().size()) - ShowLogLimitCount, 0);
}

void DebugLogList::SetShowLogLineNumber(int line) {
    // -1 is the last page. Other numbers are held between 0 and its start, so -5 gives 0.
    showStartLineNumber = line == -1 ? LastPageStart() : std::clamp(line, 0, LastPageStart());
    ShowLineNumbers();
}

void DebugLogList::ShowLineNumbers() {
    m_gotoTextField->SetText(FormatValue(showStartLineNumber));
    window_.SetText("Goto/LineStartNumber/Text", FormatValue(LastPageStart()));
}

void DebugLogList::SetActive(bool active) {
    m_scrollList->Clear(RemovedRow::Destroy);
    if (!window_.RootObj()) return;
    // Rows are drawn only on the way from hidden to shown. With true while shown, the list is
    // merely emptied, which is why Refresh hides the window first.
    const bool opens = active && !IsShown();
    window_.RootObj()->SetActive(active);
    // Ends the gesture, so that the same stroke cannot go on to undo what it did.
    state = PatternState::Idle;
    if (!opens) return;

    const Lines& lines = ShownList();
    const size_t start = static_cast<size_t>(showStartLineNumber);
    for (size_t i = start; i < std::min(lines.size(), start + ShowLogLimitCount); ++i) CreateListItem(lines[i]);
    m_scrollList->SetScrollPosition(1);
    // It must be of use also while a request holds the player's input.
    GameUI::TopShopButtonLock = false;
    if (GameUI::IsLockedInput()) GameUI::UnlockInput();
}

void DebugLogList::CreateListItem(std::string_view line) {
    ListItem* item = m_scrollList->AppendNew(ContentsManager::Load<Template>("Prefabs/DebugLogListItem").get());
    const ObjectPart row(item->Object());
    Util::SetLayer_ChildrenObjects(item->Object(), m_scrollList->Object().layer);
    row.SetText("Text", line);
    const auto& text = row.Get<SpriteText>("Text");
    auto& button = row.Get<Button>("Button");
    // The height follows from the number of lines the text wraps to, so the text has to be set
    // before.
    button.SetSize(kLineWidth, text.BaseLineHeight() * static_cast<float>(text.DisplayLineCount()));
    // The count of taps for OnItemPush, which reads it as an int.
    button.data = 0;
    row.BindTap("Button", {this, &DebugLogList::OnItemPush});
    item->SetStaticItemSize(button.Size());
}

void DebugLogList::Refresh() {
    SetActive(false);
    SetActive(true);
}

// --- The gesture

void DebugLogList::PatternProcess() {
    const Vector2 position = Input::PointerPosition();
    if (Input::PrimaryWentDown()) {
        state = PatternState::Start;
        startTouchPos = position;
        return;
    }
    if (Input::PrimaryWentUp()) state = PatternState::Idle;
    const Vector2 way = position - startTouchPos;
    // y grows upwards, so a way down is negative.
    const bool wentRight = way.x > ThresholdHorizonValue, wentDown = way.y < -ThresholdVerticalValue;
    const auto turn = [&](PatternState next) {
        state = next;
        // The second leg is measured from the corner, not from where the stroke began.
        startTouchPos = position;
    };
    if (IsShown()) {
        if (state == PatternState::Start && wentDown) {
            turn(PatternState::Off_Ready);
        } else if (state == PatternState::Off_Ready && wentRight) {
            SetActive(false);
        }
    } else if (state == PatternState::Start && wentRight) {
        turn(PatternState::On_Ready);
    } else if (state == PatternState::On_Ready && wentDown) {
        SetShowLogLineNumber(-1);
        SetActive(true);
    }
}

// --- The controls

void DebugLogList::OnFilterButton() {
    // All, Warning, Error and round again: (2 + 1) % 3 is 0.
    m_currentFilter = static_cast<DebugType>((static_cast<size_t>(m_currentFilter) + 1) % std::size(kFilterNames));
    window_.SetText("Filter_Button/Text", kFilterNames[static_cast<size_t>(m_currentFilter)]);
    Search(m_searchTextField->Text());
    SetShowLogLineNumber(-1);
    Refresh();
}

void DebugLogList::Search(std::string_view text) {
    m_searchLogList.clear();
    if (text.empty()) return;
    std::ranges::copy_if(FilteredList(), std::back_inserter(m_searchLogList),
                         [text](const std::string& line) { return Strings::Contains(line, text); });
}

void DebugLogList::OnSearchCommit(TextField& field) {
    Search(Strings::Trim(field.Text()));
    SetShowLogLineNumber(-1);
    Refresh();
}

void DebugLogList::OnGotoCommit(TextField& field) {
    const std::string_view number = Strings::Trim(field.Text());
    if (number.empty()) return;
    // What is no number leads to the last page, by way of -1.
    SetShowLogLineNumber(TryParseNumber<int>(number).value_or(-1));
    Refresh();
}

void DebugLogList::OnClearButton() {
    ClearList();
}

void DebugLogList::ClearList() {
    m_allLogList.clear();
    m_searchLogList.clear();
    m_searchTextField->SetText("");
    SetShowLogLineNumber(-1);
    Refresh();
}

void DebugLogList::OnLockButton() {
    m_scrollLock = !m_scrollLock;
    window_.SetText("Lock_Button/Text", LockName(m_scrollLock));
    if (m_scrollLock) Refresh();
}

void DebugLogList::OnItemPush(const POINTER_INFO& pointer) {
    Control& button = *pointer.target;
    const int taps = button.Data<int>() + 1;
    button.data = taps % kTapsToCopy;
    // Each tap sets the count to 0 a second later, so three have to fit into the second after the
    // first: at 0, 0.4 and 0.8 they copy, while at 0, 0.6 and 1.2 the third counts as a first. The
    // Ref covers a row that is destroyed meanwhile.
    GameUI::DelayedAction(
        [row = Ref<Control>(&button)] {
            if (row) row->data = 0;
        },
        kTapSeconds);
    if (taps < kTapsToCopy) return;
    const std::string& line = button.Object().Parent()->Get<SpriteText>("Text").Text();
    // Leaves out the colour tag: "[#ffff70]Low [2]" gives "Low [2]". Without a bracket, npos + 1
    // is 0 and the whole text is copied.
    Util::SetClipboard(std::string_view(line).substr(line.find(']') + 1));
}

}  // namespace gh
