#include "core/JSONObjectPool.h"

#include <algorithm>
#include <iterator>
#include <utility>
#include <vector>

#include "core/ReplyReader.h"
#include "engine/base/PerRun.h"

namespace gh {
namespace {

// Stored trees lie on the stack whole and are taken apart only as their nodes are needed, so storing costs nothing.
// The nodes then come in the order in which the reader took them: the next reply of the same shape meets each in its
// old role, with room enough in its lists and its text.
struct Pool {
    Pool() { jsonPool.reserve(JSONObjectPool::INIT_SIZE); }

    std::vector<JSONObject::Owned> jsonPool;
};

bool IsReusable(const JSONObject& node) {
    const auto* pooled = dynamic_cast<const ManagedJSONObject*>(&node);
    return pooled && !pooled->Reserve();
}

}  // namespace

JSONObjectPool::Node JSONObjectPool::New() {
    auto& stack = PerRun<Pool>().jsonPool;
    if (stack.empty()) return std::make_unique<ManagedJSONObject>();
    const auto node = static_cast<ManagedJSONObject*>(stack.back().release());
    stack.pop_back();
    if (node->Count() > 0) StoreChildren(*node);
    node->Clear();
    return Node(node);
}

JSONObjectPool::Node JSONObjectPool::New(std::string_view text) {
    Node root = New();
    PerRun<ReplyReader>().Read(text, *root);
    return root;
}

int32_t JSONObjectPool::Count() {
    std::vector<const JSONObject*> waiting;
    for (const auto& root : PerRun<Pool>().jsonPool) waiting.push_back(root.get());
    int32_t count = 0;
    while (!waiting.empty()) {
        const JSONObject& node = *waiting.back();
        waiting.pop_back();
        count += IsReusable(node);
        for (const JSONRef child : node) waiting.push_back(&*child);
    }
    return count;
}

bool JSONObjectPool::IsReserved(const JSONObject& node) {
    const auto* pooled = dynamic_cast<const ManagedJSONObject*>(&node);
    return pooled && pooled->Reserve();
}

void JSONObjectPool::StoreTree(JSONObject::Owned root) {
    IsReusable(*root) ? PerRun<Pool>().jsonPool.push_back(std::move(root)) : StoreChildren(*root);
}

// What can't be reused is freed at once: deep in the stack it would wait for as long as the game runs.
void JSONObjectPool::StoreChildren(JSONObject& parent) {
    auto& stack = PerRun<Pool>().jsonPool;
    for (auto& children = ManagedJSONObject::ListOf(parent); !children.empty();) {
        JSONObject::Owned node = std::move(children.back());
        children.pop_back();
        if (IsReusable(*node))
            stack.push_back(std::move(node));
        else
            std::ranges::move(std::exchange(ManagedJSONObject::ListOf(*node), {}), std::back_inserter(children));
    }
}

}  // namespace gh
