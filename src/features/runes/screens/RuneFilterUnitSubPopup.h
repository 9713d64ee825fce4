#pragma once

#include <memory>
#include <string_view>

#include "engine/base/Pending.h"
#include "ui/SubMiniPopup.h"

namespace gh {

class QFUnitInstance;

// The heroes whose second rune space a given hero can open.
class RuneFilterUnitSubPopup : public SubMiniPopup {
public:
    static void OnOpen(const std::shared_ptr<QFUnitInstance>& hero, GameObject& anchor, POSITION_STATE position,
                       std::string_view templateName, Ref<RuneFilterUnitSubPopup>& kept) {
        Pending("RuneFilterUnitSubPopup::OnOpen", hero, anchor, position, templateName, kept);
    }
};

}  // namespace gh
