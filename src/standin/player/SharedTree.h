#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/text/JSONObject.h"

namespace gh::StandIn {

// A JSON tree that copies share until one of them is changed. Each request works on a copy of the player's record, and
// most leave the trees in it alone.
class SharedTree {
public:
    SharedTree() = default;
    explicit SharedTree(JSONObject tree) : tree_(std::make_shared<JSONObject>(std::move(tree))) {}

    const JSONObject& Get() const { return *tree_; }
    JSONObject& Change() { return *(tree_ = std::make_shared<JSONObject>(*tree_)); }

    bool operator==(const SharedTree& other) const { return tree_ == other.tree_ || *tree_ == *other.tree_; }

private:
    std::shared_ptr<JSONObject> tree_ = std::make_shared<JSONObject>();
};

// For a record's list of fields.
struct AsTrees {
    std::map<std::string, SharedTree, std::less<>>& field;

    void Read(JSONRef json) const {
        field.clear();
        for (const auto [key, tree] : json.Members()) field[key] = SharedTree(*tree);
    }
    JSONObject Write() const {
        auto object = JSONObject::Object();
        for (const auto& [key, tree] : field) object.AddField(key, tree.Get());
        return object;
    }
};

}  // namespace gh::StandIn
