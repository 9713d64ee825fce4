#include "core/JSONObjectPool.h"

#include <vector>

#include "core/ObjectPool.h"
#include "core/ReplyReader.h"
#include "engine/base/PerRun.h"

namespace gh {
namespace {

struct State {
    static void jsonResetAction(ManagedJSONObject& node) { node.Clear(); }

    MemoryManagement::ObjectPool<ManagedJSONObject> jsonPool{JSONObjectPool::INIT_SIZE, jsonResetAction};
    ReplyReader reader;
    std::vector<JSONObject::Owned> ancestors;  // of the node that is being stored
};

// Takes a node that has no children left.
void Recycle(JSONObject::Owned node, State& state) {
    auto* pooled = dynamic_cast<ManagedJSONObject*>(node.get());
    if (pooled && !pooled->Reserve()) {
        state.jsonPool.Store(JSONObjectPool::Node(static_cast<ManagedJSONObject*>(node.release())));
    }
}

}  // namespace

JSONObjectPool::Node JSONObjectPool::New() {
    return PerRun<State>().jsonPool.New();
}

JSONObjectPool::Node JSONObjectPool::New(std::string_view text) {
    Node root = New();
    PerRun<State>().reader.Read(text, *root);
    return root;
}

int32_t JSONObjectPool::Count() {
    return PerRun<State>().jsonPool.Count();
}

bool JSONObjectPool::IsReserved(const JSONObject& node) {
    const auto* pooled = dynamic_cast<const ManagedJSONObject*>(&node);
    return pooled && pooled->Reserve();
}

void JSONObjectPool::StoreTree(JSONObject::Owned root) {
    StoreChildren(*root);
    Recycle(std::move(root), PerRun<State>());
}

// Stores in the reverse of the order in which the reader takes nodes. The next reply of the same shape then meets
// the same nodes in the same roles, with room enough in their lists and texts.
void JSONObjectPool::StoreChildren(JSONObject& parent) {
    State& state = PerRun<State>();
    auto& ancestors = state.ancestors;
    while (true) {
        auto& children = ManagedJSONObject::ListOf(ancestors.empty() ? parent : *ancestors.back());
        while (!children.empty() && children.back()->Count() == 0) {
            Recycle(std::move(children.back()), state);
            children.pop_back();
        }
        if (!children.empty()) {
            ancestors.push_back(std::move(children.back()));
            children.pop_back();
        } else if (!ancestors.empty()) {
            Recycle(std::move(ancestors.back()), state);
            ancestors.pop_back();
        } else {
            return;
        }
    }
}

}  // namespace gh
