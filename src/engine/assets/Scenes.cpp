#include "engine/assets/Scenes.h"

#include <algorithm>
#include <deque>
#include <string>
#include <vector>

#include "engine/assets/Resources.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace gh::Scenes {
namespace {

struct Scene {
    std::string name;
    SceneId id = kLastingScene;
};

struct Request {
    std::string name;
    SceneMode mode;
    std::shared_ptr<SceneLoad::Status> status;
    std::shared_ptr<const Template> content;
};

void StepLoads();

struct State {
    std::vector<Scene> loaded;
    std::deque<Request> requests;
    SceneId lastId = kLastingScene;

    State() { AddFrameHook(FramePhase::Begin, StepLoads); }
};

std::shared_ptr<const Template> Read(std::string_view name) {
    auto content = Resources::Load<Template>("Scenes/" + std::string(name));
    if (!content) Log::Error("the scene \"" + std::string(name) + "\" cannot be loaded");
    return content;
}

void Destroy(SceneId id) {
    std::erase_if(PerRun<State>().loaded, [id](const Scene& scene) { return scene.id == id; });
    for (GameObject* root : GameObject::Roots()) {
        if (!root->IsDestroyed() && root->Scene() == id) root->DestroyImmediate();
    }
    if (World::Get().activeScene == id) GameObject::SetActiveScene(kLastingScene);
}

void Build(const Template& content, std::string_view name, SceneMode mode) {
    State& state = PerRun<State>();
    const SceneId id = mode == SceneMode::Lasting ? kLastingScene : ++state.lastId;
    if (mode == SceneMode::Replace) {
        GameObject::SetActiveScene(id);  // First, or what a farewell hook makes would belong to no scene and never go.
        for (const Scene& old : std::vector(state.loaded)) {
            if (old.id != kLastingScene) Destroy(old.id);
        }
    }
    state.loaded.push_back({std::string(name), id});
    content.InstantiateAsScene(id);
}

// Reading takes one frame and building the next, so that a loading screen is drawn in between.
void StepLoads() {
    auto& requests = PerRun<State>().requests;
    if (requests.empty()) return;
    if (Request& next = requests.front(); !next.content && (next.content = Read(next.name))) {
        next.status->progress = 0.5f;
        return;
    }
    const Request request = std::move(requests.front());
    requests.pop_front();
    if (request.content) Build(*request.content, request.name, request.mode);
    *request.status = {.progress = 1, .done = true, .failed = !request.content};
}

}  // namespace

bool Load(std::string_view name, SceneMode mode) {
    const auto content = Read(name);
    if (content) Build(*content, name, mode);
    return content != nullptr;
}

SceneLoad LoadAsync(std::string_view name, SceneMode mode) {
    auto status = std::make_shared<SceneLoad::Status>();
    PerRun<State>().requests.push_back({std::string(name), mode, status});
    return SceneLoad(std::move(status));
}

void Unload(std::string_view name) {
    const auto& loaded = PerRun<State>().loaded;
    const auto oldest = std::ranges::find(loaded, name, &Scene::name);
    if (oldest != loaded.end() && oldest->id != kLastingScene) Destroy(oldest->id);
}

bool IsLoaded(std::string_view name) {
    return std::ranges::count(PerRun<State>().loaded, name, &Scene::name) > 0;
}

void MakeActive(std::string_view name) {
    for (const Scene& scene : PerRun<State>().loaded) {
        if (scene.name == name) GameObject::SetActiveScene(scene.id);
    }
}

}  // namespace gh::Scenes
