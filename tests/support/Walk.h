#pragma once

#include <iosfwd>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/text/JSONObject.h"
#include "net/QFNetResult.h"

namespace gh {

// A request with its data, or else as it is with blank arguments.
struct Deed {
    std::string request, reqdata;

    JSONObject Data() const;
    QFNetResultPtr Ask() const;
};

// What the player of content/accounts/busy.json can do one after another, a request a line. One with several ways, such
// as to promote a guild member or to take the rank back, has a line for each. What only the asking screens keep up to
// date is asked for at the end.
struct Walk {
    std::string name, lines;

    static std::span<const Walk> All();
    static std::vector<Walk> Whole();  // With battles, and questions that take more than blank arguments.
    // What the server can be asked, by name, each with data that suits that player.
    static std::map<std::string, Deed> Questions();
    std::vector<Deed> Deeds() const;  // A line without a request's name goes on with the data of the one above.

    friend void PrintTo(const Walk& walk, std::ostream* out) { *out << walk.name; }
};

}  // namespace gh
