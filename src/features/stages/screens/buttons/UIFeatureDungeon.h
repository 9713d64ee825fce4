#pragma once

#include <optional>
#include <string_view>

#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/tutorials/TutorialType.h"

namespace gh {

// The button of a dungeon outside the story. Unless its class says otherwise, it is locked below the level at which its
// tutorial starts, and opens the FeatureScreen of its category.
class UIFeatureDungeon : public UIDungeon {
public:
    bool IsLocked() const override;

protected:
    static constexpr std::string_view kCount = "Title/Title/Icon/EnergyGroup";

    UIFeatureDungeon() = default;  // No level locks it.
    explicit UIFeatureDungeon(TutorialType tutorial) : tutorial_(tutorial) {}

    static std::string LockByLevel(TutorialType tutorial);

    std::string WhyLocked() const override { return LockByLevel(*tutorial_); }
    std::string Standing() const override;
    void OpenUI() override;

    // What is left of tries or points, on the title; what they are is only read out. A button without that group shows
    // nothing.
    void ShowCount(bool isShown, std::string_view text = {}, std::string_view words = {},
                   std::string_view group = kCount) const;

private:
    std::optional<TutorialType> tutorial_;
};

// --- The buttons that need little more

class UIJewelDungeon : public UIFeatureDungeon {
public:
    UIJewelDungeon() : UIFeatureDungeon(TutorialType::JewelDungeon) {}
};

class UIRuneDungeon : public UIFeatureDungeon {
public:
    UIRuneDungeon() : UIFeatureDungeon(TutorialType::RuneDungeon) {}
};

// Leads to the choice between the plain and the mythology equipment.
class UIEquipmentDungeon : public UIFeatureDungeon {
public:
    UIEquipmentDungeon() : UIFeatureDungeon(TutorialType::EquipmentDungeon) {}

protected:
    void OpenUI() override;
};

class UITowerDungeon : public UIFeatureDungeon {
public:
    UITowerDungeon() : UIFeatureDungeon(TutorialType::TreasureTower) {}
    void UpdateAssetKey() { ShowCount(false); }

protected:
    void OpenUI() override;
};

// Locked until the first event dungeon begins.
class UIEventDungeon : public UIFeatureDungeon {
public:
    void Init(gh::Dungeon& dungeon) override;
    bool IsLocked() const override;
    void UpdateAssetKey() { ShowCount(false); }

protected:
    void ExplainLock() const override;
    std::string WhyLocked() const override;
};

// Stands in for a feature that is not released.
class UICommingSoonDungeon : public UIFeatureDungeon {
public:
    void Init(gh::Dungeon& dungeon) override;
    bool IsLocked() const override { return true; }

protected:
    std::string WhyLocked() const override;
    void OpenUI() override {}
};

}  // namespace gh
