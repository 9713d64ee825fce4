/*
 * Builds, copies, changes, merges and frees JSON trees. A node holds its type, its plain value and
 * two lists: the children and, for an object, their keys at the same indices. Setters clear both
 * lists through BecomeValue, additions go through Attach, and look-ups by key go through IndexOf.
 * Moves and assignments end in Swap, which trades contents and leaves the nodes where they are.
 * Copying, freeing and merging work through a list of pending nodes.
 */
#include "engine/text/JSONObject.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace gh {
namespace {

// Casting a double outside the range of int64_t is undefined, so such values stop at the nearest
// limit: -2.7 gives -2, 1e300 the largest int64_t and NaN 0.
int64_t CutTowardZero(double value) {
    using Limits = std::numeric_limits<int64_t>;
    if (std::abs(value) < 0x1p63) return static_cast<int64_t>(value);
    return std::isnan(value) ? 0 : value < 0 ? Limits::min() : Limits::max();
}

bool IsContainer(const JSONObject& node) {
    return node.IsObject() || node.IsArray();
}

}  // namespace

const JSONObject& JSONRef::Nothing() {
    static const JSONObject nothing;
    return nothing;
}

JSONIterator<JSONMember> JSONMembers::end() const {
    return {parent_, parent_->IsObject() ? std::min<size_t>(parent_->Keys().size(), parent_->Count()) : 0};
}

JSONObject JSONObject::Object(std::initializer_list<std::pair<std::string_view, JSONObject>> members) {
    JSONObject object;
    object.type_ = JSONType::Object;
    for (const auto& [key, value] : members) object.AddField(key, value);
    return object;
}

JSONObject JSONObject::Array(std::initializer_list<JSONObject> elements) {
    JSONObject array;
    array.type_ = JSONType::Array;
    for (const auto& element : elements) array.Add(element);
    return array;
}

JSONObject::JSONObject(const JSONObject& other) {
    // Pairs of a new node and the source it is still to be filled from. The pointers hold while
    // list_ grows, because each child is an allocation of its own.
    Merges waiting;
    for (Merges::value_type next{this, &other};; waiting.pop_back()) {
        const auto [copy, source] = next;
        copy->type_ = source->type_;
        copy->bool_ = source->bool_;
        copy->number_ = source->number_;
        copy->real_ = source->real_;
        copy->str_ = source->str_;
        copy->keys_ = source->keys_;
        copy->list_.reserve(source->list_.size());
        for (const auto& child : source->list_) {
            waiting.emplace_back(copy->list_.emplace_back(std::make_unique<JSONObject>()).get(), child.get());
        }
        if (waiting.empty()) return;
        next = waiting.back();
    }
}

JSONObject::JSONObject(JSONObject&& other) noexcept {
    Swap(other);
}

JSONObject& JSONObject::operator=(const JSONObject& other) {
    // The whole copy is made before this node changes, so `other` may be this node or a part of
    // it.
    return *this = JSONObject(other);
}

JSONObject& JSONObject::operator=(JSONObject&& other) noexcept {
    JSONObject taken(std::move(other));  // `other` may be a child of this node.
    Swap(taken);
    return *this;
}

JSONObject::~JSONObject() {
    // Every descendant hands its children up before it goes.
    while (!list_.empty()) {
        // The child dies at the end of the round with an empty list, so its own destructor has
        // nothing to walk and the calls stay one deep.
        const Owned child = std::move(list_.back());
        list_.pop_back();
        if (!child) continue;
        std::ranges::move(child->list_, std::back_inserter(list_));
        child->list_.clear();
    }
}

// Every data member must be traded here, since moves, assignments and NewChildWith carry a value
// over by this alone.
void JSONObject::Swap(JSONObject& other) noexcept {
    std::swap(type_, other.type_);
    std::swap(bool_, other.bool_);
    std::swap(number_, other.number_);
    std::swap(real_, other.real_);
    str_.swap(other.str_);
    list_.swap(other.list_);
    keys_.swap(other.keys_);
}

std::optional<size_t> JSONObject::IndexOf(std::string_view key) const {
    const size_t count = IsObject() ? std::min(keys_.size(), list_.size()) : 0;
    for (size_t i = 0; i < count; ++i) {
        if (keys_[i] == key) return i;
    }
    return {};
}

JSONRef JSONObject::operator[](std::string_view key) const {
    const auto index = IndexOf(key);
    return JSONRef(index ? list_[*index].get() : nullptr);
}

JSONObject* JSONObject::GetField(std::string_view key) {
    const auto index = IndexOf(key);
    return index ? list_[*index].get() : nullptr;
}

JSONIterator<JSONRef> JSONObject::begin() const {
    return {this, 0};
}

JSONIterator<JSONRef> JSONObject::end() const {
    return {this, list_.size()};
}

JSONMembers JSONObject::Members() const {
    return JSONMembers(*this);
}

void JSONObject::BecomeValue(JSONType type) {
    type_ = type;
    bool_ = false;
    number_ = 0;
    real_ = 0;
    list_.clear();
    keys_.clear();
    // SetString has stored its text by now, so a string node keeps it.
    if (type != JSONType::String) str_.clear();
}

void JSONObject::SetNumber(int64_t value) {
    BecomeValue(JSONType::Number);
    number_ = value;
    real_ = static_cast<double>(value);
}

void JSONObject::SetReal(double value) {
    BecomeValue(JSONType::Real);
    number_ = CutTowardZero(value);
    real_ = value;
}

void JSONObject::SetBool(bool value) {
    BecomeValue(JSONType::Bool);
    bool_ = value;
}

void JSONObject::SetString(std::string_view text) {
    str_ = text;  // First, since the text may be a child's.
    BecomeValue(JSONType::String);
}

void JSONObject::Clear() {
    BecomeValue(JSONType::Null);
}

JSONObject::Owned JSONObject::NewChild() const {
    return std::make_unique<JSONObject>();
}

JSONObject::Owned JSONObject::NewChildWith(JSONObject value) const {
    Owned child = NewChild();
    // Trading contents keeps the node that NewChild made, which a derived class may choose.
    child->Swap(value);
    return child;
}

void JSONObject::Attach(Owned child) {
    if (!child) return;
    type_ = JSONType::Array;
    // An object's member values stay as elements and lose their keys: {"a":1} with an added 2
    // becomes [1,2].
    keys_.clear();
    list_.push_back(std::move(child));
}

void JSONObject::Attach(std::string_view key, Owned child) {
    std::string ownKey(key);  // The key may be the one that is about to be removed.
    RemoveField(ownKey);
    // The old member is gone by now, so a null child amounts to a removal.
    if (!child) return;
    type_ = JSONType::Object;
    // A value without a key, or a key without a value, would pair the new member wrongly.
    const size_t count = std::min(keys_.size(), list_.size());
    // An array has no keys, so count is 0 and its elements are dropped when it becomes an object.
    keys_.resize(count);
    list_.resize(count);
    keys_.push_back(std::move(ownKey));
    list_.push_back(std::move(child));
}

JSONObject& JSONObject::Add(JSONObject value) {
    Attach(NewChildWith(std::move(value)));
    return *list_.back();
}

void JSONObject::Add(JSONRef value) {
    if (value) Add(*value);
}

JSONObject& JSONObject::AddField(std::string_view key, JSONObject value) {
    Attach(key, NewChildWith(std::move(value)));
    return *list_.back();
}

void JSONObject::AddField(std::string_view key, JSONRef value) {
    // The copy is complete before Attach removes anything, so the value may be the very member
    // that is replaced.
    Attach(key, value ? NewChildWith(*value) : nullptr);
}

void JSONObject::AddFieldObjByString(std::string_view key, std::string_view json) {
    AddField(key, Parse(json));
}

JSONObject& JSONObject::SetField(std::string_view key, JSONObject value) {
    JSONObject* member = GetField(key);
    // Assignment changes the content inside the same node, so pointers to the member stay valid.
    // Setting a to 3 in {"a":1,"b":2} gives {"a":3,"b":2}, where AddField would give
    // {"b":2,"a":3}.
    return member ? *member = std::move(value) : AddField(key, std::move(value));
}

void JSONObject::RemoveField(std::string_view key) {
    if (const auto index = IndexOf(key)) {
        keys_.erase(keys_.begin() + *index);
        list_.erase(list_.begin() + *index);
    }
}

void JSONObject::Merge(const JSONObject& read) {
    if (&read == this) return;
    for (Merges waiting{{this, &read}}; !waiting.empty();) {
        const auto [target, source] = waiting.back();
        waiting.pop_back();
        if (target->IsNull())
            *target = *source;
        else if (target->IsObject() && source->IsObject())
            target->MergeMembers(*source, waiting);
        else if (target->IsArray() && source->IsArray())
            target->MergeElements(*source, waiting);
    }
}

void JSONObject::MergeMembers(const JSONObject& read, Merges& deeper) {
    for (const auto [key, value] : read.Members()) {
        if (&*read[key] != &*value) continue;  // Of a key that stands twice, look-ups see the first.
        JSONObject* member = GetField(key);
        // Merging {"a":[2],"b":3} into {"a":1,"b":[1]} gives {"a":1,"b":3}: the array is queued
        // and then meets a number, which Merge leaves alone, while a plain value replaces whatever
        // was there.
        if (member && IsContainer(*value))
            deeper.emplace_back(member, &*value);
        else
            AddField(key, value);
    }
}

void JSONObject::MergeElements(const JSONObject& read, Merges& deeper) {
    if (read.list_.size() > list_.size()) return;
    for (size_t i = 0; i < read.list_.size(); ++i) {
        const JSONObject& element = *read.list_[i];
        // [1,"a",3] merged with [9,8] becomes [9,"a",3]. Number and Real count as different types,
        // and a null element is not filled by a value, unlike a null member.
        if (element.type_ != list_[i]->type_) continue;
        if (IsContainer(element))
            deeper.emplace_back(list_[i].get(), &element);
        else
            *list_[i] = element;
    }
}

JSONObject::Owned JSONObject::Copy() const {
    return std::make_unique<JSONObject>(*this);
}

}  // namespace gh
