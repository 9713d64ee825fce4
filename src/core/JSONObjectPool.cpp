#include "core/JSONObjectPool.h"

#include <algorithm>
#include <iterator>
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
    for (auto& stack = PerRun<Pool>().jsonPool; !stack.empty();) {
        JSONObject::Owned node = std::move(stack.back());
        stack.pop_back();
        if (node->Count() > 0) StoreChildren(*node);
        if (!IsReusable(*node)) continue;
        node->Clear();
        return Node(static_cast<ManagedJSONObject*>(node.release()));
    }
    return std::make_unique<ManagedJSONObject>();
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
    PerRun<Pool>().jsonPool.push_back(std::move(root));
}

void JSONObjectPool::StoreChildren(JSONObject& parent) {
    auto& children = ManagedJSONObject::ListOf(parent);
    std::move(children.rbegin(), children.rend(), std::back_inserter(PerRun<Pool>().jsonPool));
    children.clear();
}

}  // namespace gh
