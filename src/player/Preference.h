#pragma once

#include <utility>

namespace gh {

// What setting a preference does to the files.
enum class Saves { Account, AccountIfChanged, Device, Later };

void SavePreferences(Saves what);

// One value of a preference record:
//     if (!data.isSecretDungeonTuto()) data.isSecretDungeonTuto.Set(true);
template <class T, Saves saves = Saves::Account>
class Preference {
public:
    Preference() = default;
    Preference(T initial) : value_(std::move(initial)) {}
    Preference(const Preference&) = delete;  // Setting a copy would save without the value.

    const T& operator()() const { return value_; }
    void Set(T value) {
        if (saves == Saves::AccountIfChanged && value == value_) return;
        value_ = std::move(value);
        SavePreferences(saves);
    }

    // For its record, which reads and writes the stored text.
    T& Unsaved() { return value_; }

private:
    T value_{};
};

}  // namespace gh
