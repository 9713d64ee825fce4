#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "ui/SubMiniPopup.h"

namespace gh {

class QFUnitInstance;
struct UnitIconInfo;

// The heroes whose second rune space a given hero can open: the player's own, or one of each kind.
class RuneFilterUnitSubPopup : public SubMiniPopup {
public:
    using Hero = std::shared_ptr<QFUnitInstance>;

    static void OnOpen(const Hero& hero, GameObject& anchor, POSITION_STATE position, std::string_view templateName,
                       Ref<RuneFilterUnitSubPopup>& kept);

    void Init() override;
    void SetUI() override;
    void Clear() override;

private:
    std::vector<Hero> ListHeroes() const;
    void UnitListBaseFilter(UnitIconInfo& entry) const;

    Hero m_unit;
};

}  // namespace gh
