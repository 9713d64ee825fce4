/*
 * Compares the static fields that differ from their initial state now with those that already did
 * when the object was made, and names the new ones. Fields are told apart by address, and only
 * those registered with ResetAtRunEnd can be found.
 */
#include "support/Leftovers.h"

#include <algorithm>
#include <cstdio>

#include "app/Game.h"
#include "engine/base/PerRun.h"
#include "engine/controls/SpriteText.h"
#include "features/chat/Emoticon.h"
#include "net/QFNetwork.h"
#include "platform/CinnabarManager.h"
#include "platform/DeviceInfo.h"
#include "platform/GameCenterManager.h"
#include "platform/OfferwallManager.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

// Only the flavour with sanitizers has it.
extern "C" [[gnu::weak]] void __sanitizer_symbolize_global(void* address, const char* format, char* name, size_t size);

namespace gh {
namespace {

std::string NameOf(const void* field) {
    char name[200];
    // Written first, so that there is a name even without the sanitizer. The function is a weak
    // symbol, whose address is null when nothing defines it; calling it untested would crash.
    std::snprintf(name, sizeof(name), "the static field at %p", field);  // "nm -C" tells its name.
    if (__sanitizer_symbolize_global) __sanitizer_symbolize_global(const_cast<void*>(field), "%g", name, sizeof(name));
    return name;
}

// What belongs to the device or the run, and what every login writes anew.
const void* const kKept[] = {&CinnabarManager::isInitialized,
                             &OfferwallManager::isInitialized,
                             &GameCenterManager::isAndroidPGSLoadData,
                             &Emoticon::emoticonPattern,
                             &Game::PrevGameState,
                             &GameUI::curLoadCount,
                             &GameUI::totalLoadCount,
                             &DeviceInfo::sessionkey,
                             &DeviceInfo::vid,
                             &PlayerInfo::candidate_uid,
                             &PlayerInfo::guest_uid,
                             &PlayerInfo::isGuestPlay,
                             &PlayerInfo::represent_unit_id,
                             &QFNetwork::server_sid,
                             &QFSound::BGM_ON,
                             &QFSound::SE_ON,
                             &SpriteText::thaiComposition};

// Asks each field for its state at this moment, so one that was changed and then reset is not in
// the list.
std::vector<const void*> ChangedFields() {
    std::vector<const void*> changed;
    for (const auto& field : ResetAtRunEnd::Fields()) {
        if (field.isChanged()) changed.push_back(field.place);
    }
    return changed;
}

}  // namespace

Leftovers::Leftovers() : changedByStart_(ChangedFields()) {}

std::vector<std::string> Leftovers::Find() const {
    std::vector<std::string> names;
    for (const void* field : ChangedFields()) {
        // A field that had changed by the start is left out for good, even if it changes again
        // later. That is why the object has to be made before the login.
        if (std::ranges::count(changedByStart_, field) == 0 && std::ranges::count(kKept, field) == 0)
            names.push_back(NameOf(field));
    }
    return names;
}

}  // namespace gh
