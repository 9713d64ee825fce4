#pragma once

#include <future>
#include <map>
#include <memory>
#include <string>

#include "app/startup/ContentList.h"
#include "engine/codes/Bytes.h"

namespace gh {

// A bundle for every folder of content/bundles/ that holds a file, and their list. They are packed once in a process,
// on a thread of their own: the client does not ask for them before its title stands.
struct PackedContent {
    using Future = std::shared_future<std::shared_ptr<const PackedContent>>;

    ContentList list;
    std::map<std::string, Bytes, std::less<>> bundles;

    static Future OfThisProcess();
};

}  // namespace gh
