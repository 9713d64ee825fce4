#include "data/GameCachePath.h"

#include "engine/base/Folders.h"

namespace gh {

std::string GameCachePath::InStorage(std::string_view file) {
    return Folders::Get().data.string().append(file);
}

}  // namespace gh
