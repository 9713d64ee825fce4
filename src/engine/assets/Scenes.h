#pragma once

#include <memory>
#include <string_view>

#include "engine/scene/Routine.h"

namespace gh {

enum class SceneMode {
    Replace,   // All other scenes go, but for the lasting one. New root objects join this scene.
    Additive,  // Beside the others.
    Lasting,   // Its objects stay for the whole run.
};

// A scene on its way:  co_await load.Done();
class SceneLoad {
public:
    struct Status {
        float progress = 0;
        bool done = false;
        bool failed = false;
    };

    explicit SceneLoad(std::shared_ptr<const Status> status) : status_(std::move(status)) {}

    float Progress() const { return status_->progress; }
    bool IsDone() const { return status_->done; }  // Then its objects are awake, unless it has failed.
    bool HasFailed() const { return status_->failed; }
    auto Done() const {
        return Until([status = status_] { return status->done; });
    }

private:
    std::shared_ptr<const Status> status_;
};

// The scene NAME is the resource "Scenes/NAME". One that is missing or broken is logged and changes nothing.
namespace Scenes {

bool Load(std::string_view name, SceneMode mode = SceneMode::Replace);
// Over the next frames. Loads are served one after another, in the order of asking.
SceneLoad LoadAsync(std::string_view name, SceneMode mode = SceneMode::Replace);

// Destroys its objects at once. Of a scene that was loaded twice, the older goes.
void Unload(std::string_view name);
bool IsLoaded(std::string_view name);
// From now on new root objects join this scene, and go with it.
void MakeActive(std::string_view name);

}  // namespace Scenes
}  // namespace gh
