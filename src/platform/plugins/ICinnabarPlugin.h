/*
 * Gives names to the numbers exchanged with the promotion module and defines the two interfaces
 * that receive its results. What a view did is a small positive number, while the views and badges
 * to ask for are negative or start at 100000, so that the one is not mistaken for the other.
 */
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/scene/Component.h"

namespace gh {

class ICinnabarCallback {
public:
    // VlmCinnabarPlugin owns its callback through a pointer to this class, so deleting it needs
    // the virtual destructor.
    virtual ~ICinnabarCallback() = default;
    virtual void onCinnabarResult(int32_t result) = 0;  // What a view did, or a badge that is due.
};

// VlmCinnabarPlugin keeps only a plain pointer to this one and does not delete it.
class ICinnabarCallbackWithData {
public:
    virtual ~ICinnabarCallbackWithData() = default;
    // The JSON comes as unparsed text in a view; a receiver that needs it after the call must copy
    // it.
    virtual void onCinnabarResultWithData(int32_t result, std::string_view jsonData) = 0;
};

// The codes of the promotion module.
class ICinnabarPlugin : public Component {
public:
    static constexpr int32_t CINNABAR_SUCCESS = 0, CINNABAR_FAILED = -1;

    // --- What a view did

    static constexpr int32_t CINNABAR_OPEN = 1, CINNABAR_CLOSE = 2;
    static constexpr int32_t CINNABAR_FORCED_OPEN = 3, CINNABAR_FORCED_CLOSE = 4;
    static constexpr int32_t CINNABAR_NOTICE_OPEN = 5, CINNABAR_NOTICE_CLOSE = 6;
    static constexpr int32_t CINNABAR_CUSTOM_OPEN = 7, CINNABAR_CUSTOM_CLOSE = 8;
    // The same numbers as CINNABAR_CUSTOM_OPEN and CINNABAR_CUSTOM_CLOSE, so a switch cannot have
    // cases for both pairs.
    static constexpr int32_t CINNABAR_CUSTOM_BOARD_OPEN = 7, CINNABAR_CUSTOM_BOARD_CLOSE = 8;
    static constexpr int32_t CINNABAR_CUSTOM_VIEW_OPEN = 9, CINNABAR_CUSTOM_VIEW_CLOSE = 10;
    static constexpr int32_t CINNABAR_REVIEW_OPEN = 11, CINNABAR_REVIEW_CLOSE = 12;
    static constexpr int32_t CINNABAR_MOREGAMES_OPEN = 13, CINNABAR_MOREGAMES_CLOSE = 14;
    static constexpr int32_t CINNABAR_MOREGAMES_CLOSE_WITH_APP_TERMINATION = 15;
    static constexpr int32_t CINNABAR_NETWORK_DISCONNECT = 16;
    static constexpr int32_t CINNABAR_START_PLAYBACK = 17, CINNABAR_FINISH_PLAYBACK = 18;
    static constexpr int32_t CINNABAR_MAIN_PAGE_GOBACK = 19, CINNABAR_NOTICE_ONLY_GOBACK = 20;
    static constexpr int32_t CINNABAR_CUSTOM_BOARD_GOBACK = 21, CINNABAR_CUSTOM_VIEW_GOBACK = 22;

    // --- Which view to show

    static constexpr int32_t CINNABAR_SHOW_EVENT_LEGACY = -9, CINNABAR_SHOW_EVENT = -11;
    static constexpr int32_t CINNABAR_SHOW_NOTICE_TOP = -12, CINNABAR_SHOW_NOTICE_BOTTOM = -13;
    static constexpr int32_t CINNABAR_SHOW_FORCED_NOTICE_TOP = -14, CINNABAR_SHOW_FORCED_NOTICE_BOTTOM = -15;
    static constexpr int32_t CINNABAR_SHOW_NOTICE_ONLY = -16, CINNABAR_SHOW_FORCED_NOTICE_ONLY = -17;
    static constexpr int32_t CINNABAR_SHOW_CUSTOM_BASE = 100000;
    // The board range ends on the number where the view range begins; a test that leaves out the
    // upper limit puts 300000 with the views alone.
    static constexpr int32_t CINNABAR_SHOW_CUSTOM_BOARD_BASE = 100000, CINNABAR_SHOW_CUSTOM_BOARD_MAX = 300000;
    static constexpr int32_t CINNABAR_SHOW_CUSTOM_VIEW_BASE = 300000, CINNABAR_SHOW_CUSTOM_VIEW_MAX = 500000;

    // --- Badges

    static constexpr int32_t CINNABAR_BADGE_FOR_EVENT = -20, CINNABAR_BADGE_FOR_NOTICE = -21;
    static constexpr int32_t CINNABAR_BADGE_FOR_NOTICE_ONLY = -22, CINNABAR_BADGE_FOR_NONE = -23;
    static constexpr int32_t CINNABAR_BADGE_FOR_CUSTOM = 100000;
    // These limits match those of the views to show, so a custom number such as 150000 lies in the
    // board range of both.
    static constexpr int32_t CINNABAR_BADGE_FOR_CUSTOM_BASE = 100000, CINNABAR_BADGE_FOR_CUSTOM_MAX = 300000;
    static constexpr int32_t CINNABAR_BADGE_FOR_CUSTOM_BOARD_BASE = 100000,
                             CINNABAR_BADGE_FOR_CUSTOM_BOARD_MAX = 300000;
    static constexpr int32_t CINNABAR_BADGE_FOR_CUSTOM_VIEW_BASE = 300000, CINNABAR_BADGE_FOR_CUSTOM_VIEW_MAX = 500000;
    static constexpr int32_t CINNABAR_BADGE_TYPE_NONE = -24, CINNABAR_BADGE_TYPE_NEW = -25,
                             CINNABAR_BADGE_TYPE_MAX = -26;
};

}  // namespace gh
