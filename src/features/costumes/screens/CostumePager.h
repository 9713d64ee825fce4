#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>

#include "features/costumes/CostumeDB.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/heroes/screens/sheet/HeroModel.h"
#include "ui/ScreenPart.h"

namespace gh {

// Shows the costumes of one hero, one at a time and on the hero's figure. The screen adds the buttons below it.
//
//     01HeroCostume   .costume-page
class CostumePager {
public:
    using Hero = std::shared_ptr<QFUnitInstance>;
    enum class Page { First, Last };

    void Bind(GameObject& page, std::function<void()> onTurned);

    // --- Choosing a page. None of these draws it.

    // Turns to the costume that the hero wears, or to the last one for a hero in its own look.
    void SetHero(Hero hero, Page whenWornIsUnlisted);
    void TurnTo(int32_t costumeRscId);
    void Clear();

    // --- What it is turned to. The last three need a costume.

    const Hero& GetHero() const { return hero_; }  // May be none.
    const QFCostumeInstance* Costume() const;      // Likewise.
    QFCostumeInstance::COSTUME_STATE PurchaseState() const;
    bool IsLocked() const;
    bool IsWorn() const;

    void Show();
    void ShowOffer(std::string_view condition) const;  // What changes as time passes.

    // --- What both screens do with it

    void Wear() const;
    // The words on the button of a costume that cannot be bought; empty for any other.
    std::string_view NotForSaleLabel() const;
    std::string WhyNotForSale() const;  // Empty for what the player could buy.

private:
    int Count() const { return static_cast<int>(m_costumeList.size()); }
    bool Turn(int step);
    void MakeMarkers() const;
    void ShowPlace() const;
    void ShowBonus(const QFCostumeInstance& costume) const;
    void ShowModel(const QFCostumeInstance& costume);
    void OnSkillPreview() const;

    ObjectPart page_;
    Hero hero_;
    Costumes m_costumeList;
    int m_costumeIndex = 0;
    HeroModel model_;
};

}  // namespace gh
