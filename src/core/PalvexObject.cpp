/*
 * Holds a JSON tree in which a node is a dictionary, a list or a single typed value, and converts
 * it from and to text by way of JSONObject. Reading boxes each member of a flat object into a node
 * of its own; writing walks the tree recursively, so nested trees can be written though not read
 * back. The type field decides which of the three stores the item methods and the writer use.
 */
#include "core/PalvexObject.h"

#include "engine/base/Error.h"
#include "engine/text/JSONObject.h"

namespace gh {
namespace {

// Nothing is converted, not even between numbers: a stored int32_t 5 read through l() raises the
// error, as does a node without a value.
template <class T>
T Unbox(const std::optional<PalvexObject::Scalar>& box) {
    if (!box || !std::holds_alternative<T>(*box)) throw InvalidCastError("the JSON value is of another type");
    return std::get<T>(*box);
}

PalvexObject::Scalar Box(JSONRef value) {
    switch (value.Type()) {
        case JSONType::String: return value.Str();
        case JSONType::Bool: return value.Bool();
        // Fractions are always boxed as double, so a value read from text answers to d() and not
        // to f().
        case JSONType::Real: return value.Double();
        case JSONType::Number:
            // The size of the number picks the type: 2147483647 becomes int32_t and is read with
            // i(), while 2147483648 becomes int64_t and needs l().
            if (std::in_range<int32_t>(value.Int64())) return value.Int32();
            return value.Int64();
        default: throw InvalidCastError("the JSON object is not flat");
    }
}

}  // namespace

PalvexObject::PalvexObject(std::string_view text) {
    // Empty text leaves the node of type EMPTY instead of reaching the parser.
    if (!text.empty()) *this = Deserialize(text);
}

PalvexObject PalvexObject::Deserialize(std::string_view text) {
    PalvexObject object(Type::OBJECT);
    const JSONObject read = JSONObject::Parse(text);
    for (const auto [key, value] : read.Members()) {
        // Null members are dropped here, because Box has no type for them and would raise an
        // error.
        if (!value.IsNull()) object.AddField(key, Box(value));
    }
    return object;
}

std::string PalvexObject::Serialize(const PalvexObject& node) {
    return node.type == Type::OBJECT || node.type == Type::ARRAY ? ToPacketNode(&node).Print() : "";
}

JSONObject PalvexObject::ToPacketNode(const PalvexObject* node) {
    // An array can hold an empty pointer, put there by SetItem with an index in range; it is
    // written as null.
    if (!node) return {};
    if (node->type == Type::OBJECT) {
        JSONObject object = JSONObject::Object();
        for (const auto& [key, member] : node->m_dic) object.AddField(key, ToPacketNode(member.get()));
        return object;
    }
    if (node->type == Type::ARRAY) {
        JSONObject array = JSONObject::Array();
        for (const Node& element : node->m_list) array.Add(ToPacketNode(element.get()));
        return array;
    }
    return node->m_obj ? std::visit([](const auto& value) { return JSONObject(value); }, *node->m_obj) : JSONObject();
}

int32_t PalvexObject::i() const {
    return Unbox<int32_t>(m_obj);
}

int64_t PalvexObject::l() const {
    return Unbox<int64_t>(m_obj);
}

float PalvexObject::f() const {
    return Unbox<float>(m_obj);
}

double PalvexObject::d() const {
    return Unbox<double>(m_obj);
}

bool PalvexObject::b() const {
    return Unbox<bool>(m_obj);
}

std::optional<std::string> PalvexObject::s() const {
    // Only a node without a value gives none; a stored value that is not text still raises the
    // error.
    return m_obj ? std::optional(Unbox<std::string>(m_obj)) : std::nullopt;
}

void PalvexObject::Set(Scalar value) {
    // The type is read off before the value is moved away in the next step.
    type = std::holds_alternative<std::string>(value) ? Type::STRING : Type::VALUE;
    m_obj = std::move(value);
}

PalvexObject::Node PalvexObject::Wrap(Scalar value) {
    auto node = std::make_shared<PalvexObject>();
    node->Set(std::move(value));
    return node;
}

int32_t PalvexObject::Count() const {
    if (type == Type::OBJECT) return m_dic.Count();
    return type == Type::ARRAY ? static_cast<int32_t>(m_list.size()) : 1;
}

void PalvexObject::Clear() {
    if (type == Type::OBJECT) m_dic.Clear();
    if (type == Type::ARRAY) m_list.clear();
}

PalvexObject::Node PalvexObject::Item(std::string_view key) const {
    return type == Type::OBJECT ? m_dic[key] : nullptr;
}

PalvexObject::Node PalvexObject::Item(int32_t index) const {
    // The type is tested first because Count answers 1 for single values, which have no list
    // elements.
    return type == Type::ARRAY && index >= 0 && index < Count() ? m_list[index] : nullptr;
}

void PalvexObject::SetItem(std::string_view key, Node node) {
    if (type == Type::OBJECT) m_dic.Add(key, std::move(node));
}

void PalvexObject::SetItem(int32_t index, Node node) {
    if (type != Type::ARRAY || index < 0) return;
    // With two elements, index 2 appends the node, and the assignment below then stores the same
    // pointer there again. Add ignores an empty node, so the count stays 2 and the error follows.
    if (index >= Count()) Add(node);
    if (index >= Count()) throw ArgumentError("the JSON array has no such position");
    m_list[index] = std::move(node);
}

void PalvexObject::AddField(std::string_view key, Node node) {
    if (node && !m_dic.ContainsKey(key)) SetItem(key, std::move(node));
}

void PalvexObject::Add(Node node) {
    if (node && type == Type::ARRAY) m_list.push_back(std::move(node));
}

}  // namespace gh
