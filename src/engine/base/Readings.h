#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

namespace gh {

// What was read from a text and follows from it alone. A client reads each once. A process with many runs, such as the
// tests', calls Keep, and then a text is read once in the process: the runs share what nobody can change.
//
//     table_ = Readings::Of<Texts>(text, [&] { return Parse(text); });
class Readings {
public:
    static void Keep() { keeps_ = true; }

    // The read must depend on nothing but the text. For the main thread.
    template <class T, class Read>
    static std::shared_ptr<const T> Of(std::string_view text, Read read) {
        if (!keeps_) return std::make_shared<const T>(read());
        static std::map<std::string, std::shared_ptr<const T>, std::less<>> kept;
        const auto known = kept.find(text);
        if (known != kept.end()) return known->second;
        auto made = std::make_shared<const T>(read());
        return kept.emplace(text, std::move(made)).first->second;
    }

private:
    static inline bool keeps_ = false;
};

}  // namespace gh
