#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <iosfwd>
#include <iterator>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace gh {

class JSONObject;
struct JSONMember;
template <class Item>
class JSONIterator;
class JSONMembers;

enum class JSONType : uint8_t { Null, String, Number, Object, Array, Bool, Real };

// A node of somebody's JSON tree, or none: what a look-up answers and what a reader takes as its parameter. None reads
// like the JSON null: as 0, false, "", and without children. So a reader need not ask what is there:
//     const int level = reply["unit"]["level_now"].Int32();
//     for (const JSONRef skill : reply["skills"]) ...
// It owns nothing; to keep a part of a tree, copy it into a JSONObject.
class JSONRef {
public:
    JSONRef() = default;
    JSONRef(const JSONObject& node [[clang::lifetimebound]]) : node_(&node) {}
    explicit JSONRef(const JSONObject* node) : node_(node) {}

    explicit operator bool() const { return node_ != nullptr; }  // A member that holds the JSON null is there.
    bool IsNull() const;                                         // None, or the JSON null.

    // For what keeps another value then.
    int32_t Int32Or(int32_t absent) const { return IsNull() ? absent : Int32(); }
    int64_t Int64Or(int64_t absent) const { return IsNull() ? absent : Int64(); }
    bool BoolOr(bool absent) const { return IsNull() ? absent : Bool(); }
    std::string StrOr(std::string_view absent) const { return IsNull() ? std::string(absent) : Str(); }

    // What these mean on a JSONObject.
    const JSONObject& operator*() const { return node_ ? *node_ : Nothing(); }
    const JSONObject* operator->() const { return &**this; }
    JSONType Type() const;
    int32_t Int32() const;
    int64_t Int64() const;
    float Float() const;
    double Double() const;
    bool Bool() const;
    const std::string& Str() const;
    template <class Enumeration>
    Enumeration Enum() const {
        return static_cast<Enumeration>(Int32());
    }
    JSONRef operator[](std::string_view key) const;
    JSONRef operator[](std::integral auto index) const;
    bool HasField(std::string_view key) const;
    int Count() const;
    JSONIterator<JSONRef> begin() const;
    JSONIterator<JSONRef> end() const;
    JSONMembers Members() const;
    std::string Print() const;

private:
    static const JSONObject& Nothing();

    const JSONObject* node_ = nullptr;
};

// The JSON node of requests, replies and local files. It owns its children and copies like a value; a child stays
// where it is while others are added. Nothing here recurses, so no depth of nesting can exhaust the stack.
//     auto data = JSONObject::Object({{"unit_id", id}, {"materials", ids}, {"name", "Wren"}});
//     data.AddField("auto", true);
class JSONObject {
public:
    using Owned = std::unique_ptr<JSONObject>;

    JSONObject() = default;
    JSONObject(std::string text) : type_(JSONType::String), str_(std::move(text)) {}  // A string node: not parsed.
    JSONObject(std::string_view text) : JSONObject(std::string(text)) {}
    JSONObject(const char* text) : JSONObject(std::string(text)) {}
    template <class T>
        requires std::is_arithmetic_v<T> || std::is_enum_v<T>
    JSONObject(T value) {
        if constexpr (std::same_as<T, bool>)
            SetBool(value);
        else if constexpr (std::floating_point<T>)
            SetReal(value);
        else
            SetNumber(static_cast<int64_t>(value));
    }
    template <std::convertible_to<JSONObject> T>
    JSONObject(const std::vector<T>& elements) : type_(JSONType::Array) {
        for (const T& element : elements) Add(element);
    }
    static JSONObject Object(std::initializer_list<std::pair<std::string_view, JSONObject>> members = {});
    static JSONObject Array(std::initializer_list<JSONObject> elements = {});

    // Standard JSON. An empty or broken text gives a null node, or none from TryParse.
    static JSONObject Parse(std::string_view text);
    static std::optional<JSONObject> TryParse(std::string_view text);
    // Compact, with the members in their order.
    std::string Print() const;

    JSONObject(const JSONObject& other);
    JSONObject(JSONObject&& other) noexcept;
    JSONObject& operator=(const JSONObject& other);
    JSONObject& operator=(JSONObject&& other) noexcept;
    virtual ~JSONObject();
    // Equal when they print the same.
    bool operator==(const JSONObject& other) const { return Print() == other.Print(); }

    // Values are not converted: a node of another type reads as 0, false or "". Numbers and reals read as either.
    JSONType Type() const { return type_; }
    bool IsNull() const { return type_ == JSONType::Null; }
    bool IsObject() const { return type_ == JSONType::Object; }
    bool IsArray() const { return type_ == JSONType::Array; }
    int32_t Int32() const { return static_cast<int32_t>(number_); }  // the low 32 bits
    int64_t Int64() const { return number_; }
    float Float() const { return static_cast<float>(real_); }
    double Double() const { return real_; }
    bool Bool() const { return bool_; }
    const std::string& Str() const { return str_; }

    // Children are the elements of an array or the member values of an object.
    JSONRef operator[](std::string_view key) const [[clang::lifetimebound]];
    JSONRef operator[](std::integral auto index) const [[clang::lifetimebound]] {
        return JSONRef(static_cast<size_t>(index) < list_.size() ? list_[index].get() : nullptr);
    }
    bool HasField(std::string_view key) const { return IndexOf(key).has_value(); }
    int Count() const { return static_cast<int>(list_.size()); }
    const std::vector<std::string>& Keys() const { return keys_; }
    JSONIterator<JSONRef> begin() const;
    JSONIterator<JSONRef> end() const;
    JSONMembers Members() const [[clang::lifetimebound]];  // for (auto [key, value] : json.Members())

    // A child to change, or null.
    JSONObject* GetField(std::string_view key);
    JSONObject* GetElement(size_t index) { return index < list_.size() ? list_[index].get() : nullptr; }

    void SetNumber(int64_t value);
    void SetReal(double value);  // As an integer it reads cut toward zero.
    void SetBool(bool value);
    void SetString(std::string_view text);
    void Clear();

    // Makes this node an array and appends the value. Answers the new child.
    JSONObject& Add(JSONObject value);
    // Makes this node an object and adds the member last, in place of one with that key. Answers the new child.
    JSONObject& AddField(std::string_view key, JSONObject value);
    // The same with a copy of another tree's node, or with a node that is handed over. None adds nothing.
    void Add(JSONRef value);
    void AddField(std::string_view key, JSONRef value);
    template <std::derived_from<JSONObject> Node>
    void Add(std::unique_ptr<Node> node) {
        Attach(std::move(node));
    }
    template <std::derived_from<JSONObject> Node>
    void AddField(std::string_view key, std::unique_ptr<Node> node) {
        Attach(key, std::move(node));
    }
    // Adds the member that a JSON text describes.
    virtual void AddFieldObjByString(std::string_view key, std::string_view json);
    // Like AddField, but a member that exists keeps its place.
    JSONObject& SetField(std::string_view key, JSONObject value);
    void RemoveField(std::string_view key);

    // Lays `read` over this tree. A null node takes everything; objects merge member by member; arrays merge the
    // elements that are of the same type, and only when `read` is not longer; any other pairing changes nothing.
    void Merge(const JSONObject& read);
    virtual Owned Copy() const;

protected:
    // Where the children that this node makes come from: a null node.
    virtual Owned NewChild() const;
    // For a derived node's own reader and pool. Children are never null; look-ups bear lists that are out of step.
    static std::vector<Owned>& ListOf(JSONObject& node) { return node.list_; }
    static std::vector<std::string>& KeysOf(JSONObject& node) { return node.keys_; }

    JSONType type_ = JSONType::Null;
    bool bool_ = false;
    int64_t number_ = 0;
    double real_ = 0;
    std::string str_;
    std::vector<Owned> list_;
    std::vector<std::string> keys_;  // parallel to list_ in an object

private:
    friend class JSONReader;
    using Merges = std::vector<std::pair<JSONObject*, const JSONObject*>>;

    std::optional<size_t> IndexOf(std::string_view key) const;
    Owned NewChildWith(JSONObject value) const;
    void Attach(Owned child);
    void Attach(std::string_view key, Owned child);
    void BecomeValue(JSONType type);
    void Swap(JSONObject& other) noexcept;
    void MergeMembers(const JSONObject& read, Merges& deeper);
    void MergeElements(const JSONObject& read, Merges& deeper);
};

std::ostream& operator<<(std::ostream& stream, const JSONObject& node);

struct JSONMember {
    const std::string& key;
    JSONRef value;
};

// Walks the children of a node, as JSONRef or as JSONMember.
template <class Item>
class JSONIterator {
public:
    using value_type = Item;
    using difference_type = std::ptrdiff_t;
    using iterator_concept = std::forward_iterator_tag;

    JSONIterator() = default;
    JSONIterator(const JSONObject* parent, size_t index) : parent_(parent), index_(index) {}

    Item operator*() const {
        if constexpr (std::same_as<Item, JSONMember>)
            return {parent_->Keys().at(index_), (*parent_)[index_]};
        else
            return (*parent_)[index_];
    }
    JSONIterator& operator++() { return ++index_, *this; }
    JSONIterator operator++(int) { return {parent_, index_++}; }
    bool operator==(const JSONIterator&) const = default;

private:
    const JSONObject* parent_ = nullptr;
    size_t index_ = 0;
};

class JSONMembers {
public:
    explicit JSONMembers(const JSONObject& parent) : parent_(&parent) {}
    JSONIterator<JSONMember> begin() const { return {parent_, 0}; }
    JSONIterator<JSONMember> end() const;

private:
    const JSONObject* parent_;
};

// clang-format off
inline bool JSONRef::IsNull() const { return !node_ || node_->IsNull(); }
inline JSONType JSONRef::Type() const { return (**this).Type(); }
inline int32_t JSONRef::Int32() const { return (**this).Int32(); }
inline int64_t JSONRef::Int64() const { return (**this).Int64(); }
inline float JSONRef::Float() const { return (**this).Float(); }
inline double JSONRef::Double() const { return (**this).Double(); }
inline bool JSONRef::Bool() const { return (**this).Bool(); }
inline const std::string& JSONRef::Str() const { return (**this).Str(); }
inline JSONRef JSONRef::operator[](std::string_view key) const { return (**this)[key]; }
inline JSONRef JSONRef::operator[](std::integral auto index) const { return (**this)[index]; }
inline bool JSONRef::HasField(std::string_view key) const { return (**this).HasField(key); }
inline int JSONRef::Count() const { return (**this).Count(); }
inline JSONIterator<JSONRef> JSONRef::begin() const { return (**this).begin(); }
inline JSONIterator<JSONRef> JSONRef::end() const { return (**this).end(); }
inline JSONMembers JSONRef::Members() const { return (**this).Members(); }
inline std::string JSONRef::Print() const { return (**this).Print(); }
// clang-format on

}  // namespace gh
