#pragma once

#include <string>
#include <string_view>
#include <type_traits>

#include "engine/text/JSONObject.h"

namespace gh {

template <class K, class V>
class QFDictionary;

// A JSON node whose children come from JSONObjectPool, with the reader of the server's replies.
class ManagedJSONObject final : public JSONObject {
public:
    ManagedJSONObject& Set(JSONType type);
    template <class T>
        requires std::is_arithmetic_v<T>
    ManagedJSONObject& Set(T value) {
        JSONObject::operator=(JSONObject(value));
        return *this;
    }
    // Adds a string member for each pair.
    ManagedJSONObject& Set(const QFDictionary<std::string, std::string>& members);

    // Reads compact JSON, in which blanks may stand only behind commas and around numbers. Anything else gives null
    // nodes or missing members, and in broken text brackets count even inside quotes. Only these raise an error: an
    // integer beyond 64 bits, a lone quote, blanks from a comma up to the end, an escape that is no code point.
    ManagedJSONObject& Set(std::string_view text);

    void AddFieldObjByString(std::string_view key, std::string_view json) override;
    Owned Copy() const override;

    // A reserved node never goes back to the pool. Setting it reaches all descendants.
    bool Reserve() const { return b_reserve; }
    void SetReserve(bool reserve);

    // Gives all descendants back to the pool; this node stays with its owner, as a null node.
    void Release();

private:
    friend class JSONObjectPool;
    friend class ReplyReader;

    Owned NewChild() const override;

    bool b_reserve = false;
};

}  // namespace gh
