#pragma once

#include <map>
#include <string>

#include "engine/text/JSONObject.h"

namespace gh {

// What the client believes of one part of the player, so that a test can compare it with what a fresh login reads. A
// feature tells its own in a file of support/models/:
//
//     const ClientModel tower("tower", [] { return JSONObject::Object({{"floor", TowerInfo().floor}}); });
//
// Tell only what the server or the device keeps, and add things by their ids where their order does not matter.
class ClientModel {
public:
    using Values = std::map<std::string, std::string>;  // "heroes/101/level" is "3"

    ClientModel(std::string name, JSONObject (*tell)());

    static Values ReadAll();
    // One line for each value that differs; empty when none does.
    static std::string Differences(const Values& played, const Values& loggedIn);
};

// Adds a thing of a list under its id. One that stands there twice is told twice.
void AddThing(JSONObject& told, int64_t id, JSONObject thing);

// The things of a store under their ids. None is an empty store.
JSONObject ById(const auto* things, auto tell) {
    auto told = JSONObject::Object();
    if (!things) return told;
    for (const auto& entry : *things) told.AddField(std::to_string(entry.Key), tell(*entry.Value));
    return told;
}

// Of a thing that may be none.
int64_t IdOf(const auto& thing) {
    return thing ? thing->id : 0;
}

}  // namespace gh
