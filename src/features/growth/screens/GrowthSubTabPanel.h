#pragma once

#include <any>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/UnitIconInfo.h"
#include "net/QFNetResult.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class HeroPubUIPopupState;
class QFUnitInstance;
class UnitScrollList;

// Base of the growth tab's sub tabs. From the hall's list the player chooses a target, and then the heroes to be used
// up for it. The button asks, whoever is used up is freed from where it stands, and the request goes out. Its reply
// shows the result and leads back to the choice; a refused one closes the hall.
//
// A tab adds what is its own: its kind, its price, its numbers, its question, its request and its result. A finished
// one is PowerupTabPanel; the others have one material, or none, and need less.
class GrowthSubTabPanel : public AbstractTabPanel {
public:
    using Hero = std::shared_ptr<QFUnitInstance>;

    enum class Status { ChoiceTarget, ChoiceMaterial, After_ChooseMaterial, Growing };

    struct Kind {
        HelpPopupState::MenuIndex help;
        std::string_view tip;  // The key of what the hall says about it.
        std::string_view growButton;
        std::span<const std::string_view> materialSlots = {};  // Without any, the target itself is used up.

        // Who can be its target, and whom that one can use up.
        bool (QFUnitInstance::*asTarget)(bool tellsWhy) const = nullptr;
        bool (QFUnitInstance::*withMaterial)(const QFUnitInstance& material, bool tellsWhy) const = nullptr;

        // How the hall lists the heroes for it.
        bool sortsByPowerUp = false;  // Rather than by stars.
        bool keepsTarget = false;     // It goes on with the same one, whose materials have an order of their own.
        bool hasSwitch = false;       // The hall's, to undoing it, in place of the button for the order.
    };

    const Kind& kind;
    int32_t subTab = 0;  // Its place in the column, from 1, by which the account keeps how it filters and sorts.

    // Whether it accepts the hero as its target, or as the material of one. If asked to, a toast tells why not.
    virtual bool IsCandidate(const QFUnitInstance& hero, const QFUnitInstance* target, bool tellsWhy) const;
    virtual std::string Tip() const;
    bool IsFilterOn() const;  // The hall lists candidates alone.
    const Hero& TargetUnit() const { return m_targetUnit; }
    bool IsMaterialExist() const;  // Where the target itself is used up, it counts.

    virtual void ToInitState();             // Nobody is chosen.
    virtual void Choose(const Hero& hero);  // As by a tap in the list: one who is chosen already is given up again.
    bool Grow();                            // As by the button. False when the player lacks the gold.

    using AbstractTabPanel::init;
    void init(AbstractTabPanel& owner) override;
    void open() override;
    void update() override;
    void hide() override;

protected:
    explicit GrowthSubTabPanel(const Kind& kind);

    // --- What a tab adds

    virtual int32_t Cost() const = 0;  // In gold, for the choice as it stands.
    virtual void ShowInfo() = 0;       // After each choice.
    virtual void AskToGrow() = 0;      // Ends in Execute.
    virtual QFNetResultPtr SendRequest() = 0;
    virtual void ShowResult(const std::any& result) = 0;  // What the request has handed to the hall.

    // --- What it may change

    virtual void TakeTarget(const Hero& hero);
    virtual void TakeMaterial(const Hero& hero) { AddMaterial(hero); }  // It may ask first.
    virtual std::vector<Hero> UsedUp() const;
    virtual void Execute();                 // Begins again once the server has the parties without them.
    virtual void GoOn() { ToInitState(); }  // After the result.

    // --- For them

    HeroPubUIPopupState& Hall() const;
    UnitScrollList* UnitList() const;
    Status CurrentStatus() const { return status; }
    std::span<const Hero> Materials() const { return m_materialUnit; }
    const Hero& Material() const { return m_materialUnit.front(); }  // The only one.

    std::string_view FreeSlotKey() const;  // The words in a free slot for a material.
    void AddMaterial(const Hero& hero);    // The only one takes the place of the last. Nobody fits into full slots.
    void RemoveMaterials();
    void SetStatus(Status next) { status = next; }

    static void ShowHero(const ScreenPart& slot, std::string_view icon, const Hero& hero);

private:
    void OnHero(UnitIconInfo& entry) { Choose(Hero(entry.m_unit)); }  // The list is made anew meanwhile.
    bool Accepts(const QFUnitInstance& hero, bool tellsWhy) const;    // As what is to be chosen now.
    void TellOfParty(const QFUnitInstance& hero) const;
    void OnMaterialSlot(size_t slot);
    void Mark(UnitIconInfo& entry) const;
    void ShowSlots() const;
    bool IsSomebodyLacking() const;
    void ShowControls() const;
    void OnReply(const std::any& result);

    Status status = Status::ChoiceTarget;
    Hero m_targetUnit;
    std::vector<Hero> m_materialUnit;  // By slot, without gaps; the free ones are none.
};

}  // namespace gh
