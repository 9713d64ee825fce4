#include "engine/base/Folders.h"

#include "engine/base/PerRun.h"

namespace gh {

Folders::Folders() : content(GH_CONTENT_FOLDER), built(GH_BUILD_FOLDER "/content") {}

Folders& Folders::Get() {
    return PerRun<Folders>();
}

}  // namespace gh
