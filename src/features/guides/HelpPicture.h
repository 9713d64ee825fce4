#pragma once

#include <cstdint>

#include "engine/base/Math.h"

namespace gh {

class GameObject;

// One thing as an icon on a page of the help book: not the player's, but an example.
struct HelpPicture {
    enum class Kind {
        Hero,
        AdvancedHero,  // The large picture.
        FirstSkill,    // Of the hero with that id, as are the others.
        SecondSkill,
        AdvancedSkill,
        WeaponSkill,
        ArmorSkill,
        AccessorySkill,
        Equipment,
        Jewel,
        Rune,
        Pet,
        Egg,
        HeroScroll,
        Soul,
        Goods,  // The id is a QFGoodsType.
    };
    // How it differs from the usual look of its icon.
    enum Marks : uint32_t {
        kUsual = 0,
        kNoLevel = 1 << 0,
        kNoCard = 1 << 1,
        kNoStars = 1 << 2,
        kNoPowerup = 1 << 3,
        kMirrored = 1 << 4,
        kBoss = 1 << 5,
        kBlessed = 1 << 6,
        kAwakened = 1 << 7,
        kLocked = 1 << 8,
        kFramed = 1 << 9,
        kNoFrame = 1 << 10,
        kSelected = 1 << 11,
        kRuneChecked = 1 << 12,
        kLeader = 1 << 13,
        kEnhanced = 1 << 14,  // A hero's skills.
        kCombined = 1 << 15,  // A jewel with a second option.
    };

    Kind kind{};
    int32_t id = 0;
    Vector2 size{132, 132};
    uint32_t marks = kUsual;
    int32_t quality = 0, level = 0, powerup = 0;
    int32_t legendGroup = 0;  // Of a jewel.
    int32_t amount = 0;       // Of goods.

    void ShowOn(GameObject& place) const;
    static void Clear(GameObject& place);

private:
    bool Has(Marks mark) const { return (marks & mark) != 0; }
    void ShowHero(GameObject& place) const;
    void ShowSkill(GameObject& place) const;
    void ShowItem(GameObject& place) const;
    void ShowPet(GameObject& place) const;
    void ShowGoods(GameObject& place) const;
};

}  // namespace gh
