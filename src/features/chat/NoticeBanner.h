#pragma once

#include <deque>
#include <string>
#include <vector>

#include "ui/ScreenPart.h"

namespace gh {

// A banner over village and battle, which shows short texts one after another. Its child "Body" is seen meanwhile. Over
// another screen it waits.
class NoticeBanner : public ScreenComponent<> {
public:
    // While it shows others, these follow them, each for as long as those.
    void Show(const std::vector<std::string>& texts, float realSeconds);
    bool IsShowing() const { return showing_.IsRunning(); }

private:
    Routine ShowAll(float realSeconds);

    std::deque<std::string> waiting_;
    RoutineHandle showing_;
};

}  // namespace gh
