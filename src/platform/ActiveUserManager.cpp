/*
 * Connects the game to the active user plugin, which asks for the player's agreement and supplies
 * a device id. The plugin is one shared object, made on first use and dropped by destroyModule.
 * startModule gives it the names of two callbacks, and Methods binds the same names to the
 * functions that receive its answers. The arrival of the id then starts the push module.
 */
#include "platform/ActiveUserManager.h"

#include <optional>

#include "engine/base/PerRun.h"
#include "engine/scene/MethodList.h"
#include "engine/text/Parse.h"
#include "platform/DeviceInfo.h"
#include "platform/ModuleBuilder.h"
#include "platform/ModuleSupport.h"

namespace gh {
namespace {

constexpr std::string_view kAgreeMethod = "UserAgreeCallback", kActiveUserMethod = "ActiveUserCallback";
constexpr int32_t kTimeoutSeconds = 15;

std::optional<VlmActiveUserPlugin> _activeUser;
const ResetAtRunEnd resetActiveUserManager(_activeUser, ActiveUserManager::isInitialized,
                                           ActiveUserManager::ActiveUserInitialized,
                                           ActiveUserManager::ActiveUserGetDID);

}  // namespace

// Creates the plugin when there is none, so a setter called after destroyModule makes a new one
// without the callbacks that startModule had set.
VlmActiveUserPlugin& ActiveUserManager::activeUser() {
    return _activeUser ? *_activeUser : _activeUser.emplace();
}

void ActiveUserManager::SetServerID(std::string_view server_id) {
    activeUser().setServerId(server_id);
}

void ActiveUserManager::SetGameLanguage(std::string_view language) {
    activeUser().setGameLanguage(language);
}

void ActiveUserManager::StartUserAgreeProcess() {
    activeUser().startWithoutNotice(VlmActiveUserPlugin::LIVE_SERVER, true);
}

void ActiveUserManager::UpdateUserAgreeProcess() {
    // The notice needs the name of the manager's object for its answer, so without a manager it is
    // not shown. Its answer goes to ActiveUserCallback, the same method that startModule
    // registers.
    if (const auto* manager = ModuleBuilder::ManagerOf<ActiveUserManager>())
        activeUser().showNotice(manager->Object().name, kActiveUserMethod);
}

void ActiveUserManager::setLogged(bool bLogged) {
    activeUser().setLogged(bLogged);
}

void ActiveUserManager::startModule() {
    setLogged(false);
    // The plugin finds its receiver by object name and method name, so these must match the names
    // bound in Methods; the shared constants see to that.
    activeUser().setUserAgreeCallback(Object().name, kAgreeMethod);
    activeUser().setActiveUserCallback(Object().name, kActiveUserMethod);
    activeUser().setNetworkTimeoutSeconds(kTimeoutSeconds);
}

void ActiveUserManager::destroyModule() {
    isInitialized = false;
    _activeUser.reset();
    DestroyComponent();
}

void ActiveUserManager::OnApplicationPause(bool paused) {
    // Tests _activeUser directly, because activeUser() would create a plugin just to tell it of a
    // pause.
    if (_activeUser) paused ? _activeUser->onApplicationPaused() : _activeUser->onApplicationResumed();
}

void ActiveUserManager::Methods(MethodList& method) {
    method(kAgreeMethod, &ActiveUserManager::UserAgreeCallback);
    method(kActiveUserMethod, &ActiveUserManager::ActiveUserCallback);
}

// The module itself holds back a player who has not agreed, so the result is of no use to the game.
void ActiveUserManager::UserAgreeCallback(std::string_view msg) {
    ModuleSupport::CodeOf(kAgreeMethod, msg);
}

// An id that is not a number is stored as 0. The id and the flag are set before buildModule, so
// the push module can already read them while it is built.
void ActiveUserManager::ActiveUserCallback() {
    DeviceInfo::did = TryParseNumber<int64_t>(activeUser().getDID()).value_or(0);
    ActiveUserGetDID = true;
    ModuleBuilder::instance()->buildModule(ModuleBuilder::PUSH, true);
}

}  // namespace gh
