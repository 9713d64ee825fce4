#include "support/ClientModel.h"

#include <utility>

#include "engine/text/Format.h"

namespace gh {
namespace {

std::map<std::string, JSONObject (*)()>& Models() {
    static std::map<std::string, JSONObject (*)()> models;
    return models;
}

void Flatten(const std::string& path, const JSONObject& node, ClientModel::Values& values) {
    if (!node.IsObject()) {
        values[path] = node.Print();
        return;
    }
    for (const auto [key, member] : node.Members()) Flatten(path + "/" + key, *member, values);
}

std::string ValueAt(const ClientModel::Values& values, const std::string& path) {
    const auto value = values.find(path);
    return value == values.end() ? "nothing" : value->second;
}

}  // namespace

ClientModel::ClientModel(std::string name, JSONObject (*tell)()) {
    Models()[std::move(name)] = tell;
}

ClientModel::Values ClientModel::ReadAll() {
    Values values;
    for (const auto& [name, tell] : Models()) Flatten(name, tell(), values);
    return values;
}

std::string ClientModel::Differences(const Values& played, const Values& loggedIn) {
    Values all = played;
    all.insert(loggedIn.begin(), loggedIn.end());
    std::string lines;
    for (const auto& [path, value] : all) {
        const std::string had = ValueAt(played, path), read = ValueAt(loggedIn, path);
        if (had != read) lines += Format("{0}: {1} in place of {2}\n", path, had, read);
    }
    return lines;
}

void AddThing(JSONObject& told, int64_t id, JSONObject thing) {
    std::string name = std::to_string(id);
    while (told.HasField(name)) name += " again";
    told.AddField(name, std::move(thing));
}

}  // namespace gh
