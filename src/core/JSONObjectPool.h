#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <string_view>

#include "core/ManagedJSONObject.h"

namespace gh {

// The nodes of requests and replies. A tree has one owner, who gives it back whole:
//     auto reply = JSONObjectPool::New(text);
//     ReadReply(*reply);
//     JSONObjectPool::Store(std::move(reply));
// A tree that is not given back, after an error for instance, is simply freed.
class JSONObjectPool {
public:
    using Node = std::unique_ptr<ManagedJSONObject>;

    static constexpr int32_t INIT_SIZE = 8192;

    static Node New();
    static Node nullJO() { return New(); }
    static Node obj() { return New(JSONType::Object); }
    static Node arr() { return New(JSONType::Array); }
    // The tree that a JSON text describes; see ManagedJSONObject::Set.
    static Node New(std::string_view text);
    // A node of a type, with a number or truth value, or with the members of a dictionary.
    template <class T>
        requires(!std::convertible_to<T, std::string_view>)
    static Node New(const T& value) {
        Node node = New();
        node->Set(value);
        return node;
    }

    // Takes all pooled nodes of the tree, and frees the others. A reserved root stays with the caller.
    template <std::derived_from<JSONObject> Root>
    static void Store(std::unique_ptr<Root>&& root) {
        if (root && !IsReserved(*root)) StoreTree(std::move(root));
    }

    // The number of idle nodes, which are counted one by one.
    static int32_t Count();

private:
    friend class ManagedJSONObject;

    static bool IsReserved(const JSONObject& node);
    static void StoreTree(JSONObject::Owned root);
    static void StoreChildren(JSONObject& parent);
};

}  // namespace gh
