#pragma once

#include <array>
#include <functional>
#include <span>
#include <string_view>

#include "engine/base/Ref.h"

namespace gh {

class Button;
class GameObject;
class QFUnitInstance;
class SkillIcon;
struct POINTER_INFO;

// The icons of a hero's skills: two active ones, the one that advancement will bring, and an awakened one for each
// piece of equipment. Skills beyond these are not shown.
class SkillRows {
public:
    enum class Row { Active, Advanced, Awakened };

    struct Slot {
        Row row = Row::Active;
        int index = 0;  // In its row.
        Ref<Button> button;
        Ref<SkillIcon> icon;
    };

    // Each row's buttons are its children "1", "2" and "3". The third of the active row is the advanced skill.
    struct Layout {
        std::string_view activeRow, awakenedRow;
        float iconSize;
        std::string_view awakenedIcon = {};  // From its button. All other icons are on theirs.
    };

    using Listener = std::function<void(const Slot&, const POINTER_INFO&)>;

    // The listener hears of every touch on an icon that has a skill, also of a held finger that slides on to it.
    void Bind(const GameObject& root, const Layout& layout, const Listener& listener);
    // An awakened skill whose jewels the hero lacks is blacked out, unless all are to be open.
    void Show(const QFUnitInstance& hero, bool isAllOpen = false) const;
    void Clear() const;

    void MarkOnly(const Slot& chosen) const;
    std::span<const Slot> Active() const { return std::span(slots_).first<2>(); }
    const Slot& Advanced() const { return slots_[2]; }
    std::span<const Slot> Awakened() const { return std::span(slots_).last<3>(); }

    // Such a one is only there to make others grow. Its one awakened skill says how.
    static bool IsMaterialMonster(const QFUnitInstance& hero);

private:
    void ShowActive(const QFUnitInstance& hero) const;
    void ShowAwakened(const QFUnitInstance& hero, bool isAllOpen) const;
    void ShowAdvanced(const QFUnitInstance& hero) const;
    template <class Skill>
    void Put(const Slot& slot, const Skill* skill, const QFUnitInstance* owner) const;

    std::array<Slot, 6> slots_;
    float iconSize_ = 0;
};

}  // namespace gh
