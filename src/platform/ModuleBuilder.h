#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Component.h"
#include "platform/IModuleManager.h"

namespace gh {

// Adds the managers of the phone's modules to its object as the game comes to need them. It stands in the first scene
// and lasts for the run.
//     ModuleBuilder::instance()->buildModule(ModuleBuilder::VANE, true);
class ModuleBuilder : public Component {
public:
    enum class MODULE_TYPE : int32_t {
        ACTIVE_USER = 0,
        PUSH = 1,
        CINNABAR = 3,
        VANE = 4,
        OFFERWALL = 5,
        GAMECENTER = 6,
        AD_TRACK = 7,
        ATTRIBUTION = 9,
    };
    using enum MODULE_TYPE;

    static Ref<ModuleBuilder> instance();  // None while no scene has one.

    // None until its module is built.
    template <class Manager>
    static Manager* ManagerOf() {
        const Ref<ModuleBuilder> builder = instance();
        return builder ? builder->GetComponent<Manager>() : nullptr;
    }

    void buildModule(MODULE_TYPE type, bool bStart);  // Nothing when it is built already.
    bool hasModule(MODULE_TYPE type) const;

    void Start() override;
    void OnDestroy() override;

private:
    struct Module {
        MODULE_TYPE type;
        Ref<IModuleManager> manager;
    };

    std::vector<Module> moduleList;  // In the order of building.
};

}  // namespace gh
