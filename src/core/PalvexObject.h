#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "core/QFDictionary.h"

namespace gh {

class JSONObject;

// A JSON tree whose values keep their exact types: reading one as another type raises InvalidCastError.
// Only flat objects can be read from text.
class PalvexObject {
public:
    enum class Type : int32_t { ARRAY, OBJECT, STRING, VALUE, EMPTY };
    using Node = std::shared_ptr<PalvexObject>;
    using Scalar = std::variant<int32_t, int64_t, float, double, bool, std::string>;

    explicit PalvexObject(Type type = Type::EMPTY) : type(type) {}
    explicit PalvexObject(std::string_view text);
    static PalvexObject Deserialize(std::string_view text);
    // Empty for anything but an object or an array.
    static std::string Serialize(const PalvexObject& node);
    std::string ToString() const { return Serialize(*this); }

    int32_t i() const;
    int64_t l() const;
    float f() const;
    double d() const;
    bool b() const;
    std::optional<std::string> s() const;  // none while nothing is stored
    void Set(Scalar value);

    int32_t Count() const;  // 1 for anything but an object or an array
    void Clear();

    // On a node of the wrong type, reading answers none and writing does nothing.
    Node Item(std::string_view key) const;
    Node Item(int32_t index) const;
    Node GetField(std::string_view key) const { return Item(key); }
    void SetItem(std::string_view key, Node node);
    void SetItem(int32_t index, Node node);  // The index may be the one behind the last.
    // These ignore an absent node, and a key that is there keeps its value.
    void AddField(std::string_view key, Node node);
    void AddField(std::string_view key, Scalar value) { AddField(key, Wrap(std::move(value))); }
    void Add(Node node);
    void Add(Scalar value) { Add(Wrap(std::move(value))); }

    Type type = Type::EMPTY;

private:
    static Node Wrap(Scalar value);
    static JSONObject ToPacketNode(const PalvexObject* node);

    QFDictionary<std::string, Node> m_dic;
    std::vector<Node> m_list;
    std::optional<Scalar> m_obj;
};

}  // namespace gh
