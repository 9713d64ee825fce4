#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/base/PerRun.h"
#include "ui/ScreenPart.h"

namespace gh {

class ScrollList;
class TextField;
struct POINTER_INFO;

// The log that developers read on the screen, a page of 100 lines at a time. It can be filtered by type, searched, and
// read from any line on; three taps copy a line. Wherever the developer is, a drag to the right and then, without
// letting go, down opens it, and one down and then to the right closes it.
class DebugLogList {
public:
    enum class DebugType : int32_t { Normal, Warning, Error };
    enum class PatternState : int32_t { Off_Ready = -1, Idle, Start, On_Ready };

    // The legs of the gesture, in pixels.
    static constexpr float ThresholdHorizonValue = 800, ThresholdVerticalValue = 500;
    static constexpr size_t MaxLogCount = 10'000;     // Lines of a list.
    static constexpr int ShowLogLimitCount = 100;     // Lines of a page.
    static constexpr size_t MaxStringLength = 5'000;  // Characters of a line.

    static bool IsThere();  // Only with the developers' tools, and not before the common scene.
    static DebugLogList& Instance() { return PerRun<DebugLogList>(); }

    DebugLogList();

    void AddLog(std::string_view text, DebugType type);
    void PatternProcess();  // Each frame: follows the gesture.

    bool IsShown() const;
    void SetActive(bool active);
    void SetShowLogLineNumber(int line);  // The first line of the page; -1 for the last page.
    void ClearList();                     // Warnings and errors stay under their filters.

private:
    using Lines = std::deque<std::string>;

    static DebugType GetType(std::string_view line);
    static std::string GetTrimString(std::string_view text);
    void CreateListItem(std::string_view line);

    const Lines& ShownList() const;
    const Lines& FilteredList() const;
    int LastPageStart() const;
    void Search(std::string_view text);
    void ShowNewLine(const std::string& line, DebugType type);
    void ShowLineNumbers();
    void Refresh();

    void OnGotoCommit(TextField& field);
    void OnSearchCommit(TextField& field);
    void OnFilterButton();
    void OnClearButton();
    void OnLockButton();
    void OnItemPush(const POINTER_INFO& pointer);

    ObjectPart window_;
    Ref<ScrollList> m_scrollList;
    Ref<TextField> m_gotoTextField, m_searchTextField;

    Lines m_allLogList, m_warningLogList, m_errorLogList, m_searchLogList;  // The oldest line stands first.
    int showStartLineNumber = 0;
    DebugType m_currentFilter = DebugType::Normal;  // Normal shows all.
    bool m_scrollLock = true;                       // The page follows new lines.
    bool isDrawing_ = false;

    PatternState state = PatternState::Idle;
    Vector2 startTouchPos;
};

}  // namespace gh
