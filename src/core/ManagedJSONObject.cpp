/*
 * Refills and empties JSON nodes while passing their children through JSONObjectPool. New nodes
 * are taken from the pool, and discarded children return to it before a node is cleared or given
 * new content.
 */
#include "core/ManagedJSONObject.h"

#include <vector>

#include "core/JSONObjectPool.h"
#include "core/QFDictionary.h"

namespace gh {

ManagedJSONObject& ManagedJSONObject::Set(JSONType type) {
    if (type == JSONType::Object || type == JSONType::Array) {
        JSONObjectPool::StoreChildren(*this);
        // The names are held apart from the children, so they must go as well when the children
        // have been handed back.
        keys_.clear();
    }
    type_ = type;
    return *this;
}

ManagedJSONObject& ManagedJSONObject::Set(const QFDictionary<std::string, std::string>& members) {
    type_ = JSONType::Object;
    for (const auto& [key, text] : members) AddField(key, text);
    return *this;
}

ManagedJSONObject& ManagedJSONObject::Set(std::string_view text) {
    if (text.empty()) return *this;
    const auto read = JSONObjectPool::New(text);  // The text may lie in this very tree.
    Release();
    JSONObject::operator=(std::move(*read));
    return *this;
}

void ManagedJSONObject::AddFieldObjByString(std::string_view key, std::string_view json) {
    AddField(key, JSONObjectPool::New(json));
}

JSONObject::Owned ManagedJSONObject::Copy() const {
    // The copy is made by printing this tree and reading the text back into pooled nodes.
    return JSONObjectPool::New(Print());
}

void ManagedJSONObject::SetReserve(bool reserve) {
    // A list of waiting nodes replaces recursion, so a deep tree does not use up the call stack.
    for (std::vector<ManagedJSONObject*> waiting{this}; !waiting.empty();) {
        ManagedJSONObject& node = *waiting.back();
        waiting.pop_back();
        node.b_reserve = reserve;
        for (const Owned& child : node.list_) {
            if (auto* pooled = dynamic_cast<ManagedJSONObject*>(child.get())) waiting.push_back(pooled);
        }
    }
}

void ManagedJSONObject::Release() {
    if (b_reserve) return;
    // The children go to the pool first, so that Clear finds none left to destroy.
    JSONObjectPool::StoreChildren(*this);
    Clear();
}

JSONObject::Owned ManagedJSONObject::NewChild() const {
    return JSONObjectPool::New();
}

}  // namespace gh
