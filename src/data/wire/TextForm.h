#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace gh {

struct GhRSC;

// The static data as people edit it: one text for each table, named after the root's field, and one for the root's own
// version. content/data/README.md describes the form.
namespace TextForm {

constexpr std::string_view kExtension = ".txt";
constexpr std::string_view kRootFile = "GhRSC.txt";

using Files = std::map<std::string, std::string>;  // file name -> text

Files Print(const GhRSC& root);

// Throws FormatError at the first mistake:  unit.txt:12: speed: expected a whole number, found "fast"
std::unique_ptr<GhRSC> Parse(const Files& files);

}  // namespace TextForm
}  // namespace gh
