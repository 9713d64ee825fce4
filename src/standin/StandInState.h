#pragma once

#include <any>
#include <map>
#include <typeindex>

namespace gh {

// What the stand-in game server knows apart from its players, as one record of each type. It lasts for the run.
class StandInState {
public:
    template <class T>
    T& Of() {
        std::any& record = records_[typeid(T)];
        return record.has_value() ? std::any_cast<T&>(record) : record.emplace<T>();
    }

private:
    std::map<std::type_index, std::any> records_;
};

}  // namespace gh
