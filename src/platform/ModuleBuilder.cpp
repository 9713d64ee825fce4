#include "platform/ModuleBuilder.h"

#include <algorithm>
#include <utility>

#include "app/startup/TextureFileManager.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "platform/ActiveUserManager.h"
#include "platform/AdTrackManager.h"
#include "platform/AttributionManager.h"
#include "platform/CinnabarManager.h"
#include "platform/GameCenterManager.h"
#include "platform/OfferwallManager.h"
#include "platform/PushManager.h"
#include "platform/VaneManager.h"

namespace gh {
namespace {

const TemplateComponent<ModuleBuilder> registered("ModuleBuilder");

Ref<ModuleBuilder> _instance;
bool isInitialized = false;
const ResetAtRunEnd resetModuleBuilder(_instance, isInitialized);

IModuleManager* AddManager(GameObject& host, ModuleBuilder::MODULE_TYPE type) {
    switch (type) {
        case ModuleBuilder::ACTIVE_USER: return &host.AddComponent<ActiveUserManager>();
        case ModuleBuilder::PUSH: return &host.AddComponent<PushManager>();
        case ModuleBuilder::CINNABAR: return &host.AddComponent<CinnabarManager>();
        case ModuleBuilder::VANE: return &host.AddComponent<VaneManager>();
        case ModuleBuilder::OFFERWALL: return &host.AddComponent<OfferwallManager>();
        case ModuleBuilder::GAMECENTER: return &host.AddComponent<GameCenterManager>();
        case ModuleBuilder::AD_TRACK: return &host.AddComponent<AdTrackManager>();
        case ModuleBuilder::ATTRIBUTION: return &host.AddComponent<AttributionManager>();
    }
    return nullptr;
}

}  // namespace

Ref<ModuleBuilder> ModuleBuilder::instance() {
    if (!_instance) _instance = GameObject::FindComponentInScenes<ModuleBuilder>();
    return _instance;
}

void ModuleBuilder::buildModule(MODULE_TYPE type, bool bStart) {
    if (hasModule(type)) return;
    IModuleManager* manager = AddManager(Object(), type);
    if (!manager) return;
    moduleList.push_back({type, manager});
    // A module that fails must not keep the next one from starting.
    if (bStart) Guarded(manager->ClassName(), [manager] { manager->startModule(); });
}

bool ModuleBuilder::hasModule(MODULE_TYPE type) const {
    return std::ranges::find(moduleList, type, &Module::type) != moduleList.end();
}

void ModuleBuilder::Start() {
    if (std::exchange(isInitialized, true)) return;
    _instance = this;
    Object().DontDestroyOnLoad();
    for (const MODULE_TYPE type : {ACTIVE_USER, AD_TRACK, ATTRIBUTION}) buildModule(type, true);
    Object().GetOrAddComponent<TextureFileManager>();
}

void ModuleBuilder::OnDestroy() {
    if (moduleList.empty()) return;  // A second builder, which has built nothing.
    isInitialized = false;
    for (const Module& module : std::exchange(moduleList, {})) {
        if (module.manager) Guarded(module.manager->ClassName(), [&] { module.manager->destroyModule(); });
    }
    _instance = nullptr;
}

}  // namespace gh
