#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/QFDictionary.h"
#include "engine/text/DateTime.h"

namespace gh::Quillfen {

namespace Json {
class Value;
}

// The forgiving JSON tree in which the answers of the phone's modules are read. Values are kept as the text that was
// read and converted when asked for; what is missing or does not convert reads as 0, false or "".
class JSONObject {
public:
    enum class Type : int32_t { ARRAY, OBJECT, STRING, VALUE, EMPTY };

    JSONObject() = default;
    // Malformed text gives a partial tree. Text that is cut off raises ArgumentError, as does absurdly deep nesting.
    explicit JSONObject(std::string_view text);
    // Leaves the position behind the value and the white space after it.
    JSONObject(std::string_view text, size_t& position);
    static JSONObject obj() { return {Type::OBJECT, ""}; }
    static JSONObject arr() { return {Type::ARRAY, ""}; }
    static JSONObject MakeValue(int64_t v) { return {Type::VALUE, std::to_string(v)}; }
    static JSONObject MakeString(std::string_view v) { return {Type::STRING, EncodeJsonEscape(v)}; }

    Type type() const { return m_type; }
    // A node of another type becomes an empty container.
    void UseObject();
    void UseArray();

    // What is not there is an EMPTY node. A negative index raises ArgumentError.
    const JSONObject& operator[](int32_t index) const;
    const JSONObject& operator[](std::string_view key) const { return GetItem(key); }
    const JSONObject& GetItem(std::string_view key) const;
    const JSONObject* GetField(std::string_view key) const;  // The same, but none unless this is an object.
    bool IsExists(std::string_view key) const { return m_dic.ContainsKey(key); }
    std::vector<JSONObject> list() const;  // the elements, or the member values
    std::vector<Json::Value> GetList(std::string_view key) const;
    // To change a tree in place: a member, or none; the list of an array, or none.
    JSONObject* EditField(std::string_view key) { return m_dic.Find(key); }
    std::vector<JSONObject>* EditList() { return m_type == Type::ARRAY ? &m_arr : nullptr; }

    bool b() const;     // "true", "false", a number other than 0, or else any text that is not empty
    int32_t i() const;  // A real is cut toward zero.
    int64_t l() const;
    float f() const;
    double n() const;
    std::string str() const;  // with its escapes decoded; the value null is ""
    const std::string& raw() const { return m_val; }
    DateTime safeDate() const { return SafeDateParse(str()); }
    std::string safeDate8() const { return SafeDate8(safeDate()); }

    bool safeBool() const { return b(); }
    bool asBool() const { return b(); }
    int32_t safeInt() const { return i(); }
    int32_t asInt() const { return i(); }
    int64_t safeLong() const { return l(); }
    float safeFloat() const { return f(); }
    float asFloat() const { return f(); }
    double safeDouble() const { return n(); }
    std::string safeStr() const { return str(); }
    std::string asString() const { return str(); }

    void SetL(int64_t value) { *this = MakeValue(value); }
    void SetF(float value);
    void SetN(double value);
    void SetStr(std::string text) { *this = {Type::STRING, std::move(text)}; }  // Stored as given, not escaped.

    // Makes this an object. A key that is there keeps its place.
    void SetField(std::string_view key, JSONObject node);
    void SetField(std::string_view key, std::string_view v) { SetField(key, MakeString(v)); }
    void SetField(std::string_view key, DateTime v);
    template <class T>
        requires std::is_arithmetic_v<T>
    void SetField(std::string_view key, T v) {
        JSONObject node;
        if constexpr (std::same_as<T, bool>)
            node = {Type::VALUE, v ? "true" : "false"};
        else if constexpr (std::floating_point<T>)
            node.SetN(v);
        else
            node.SetL(v);
        SetField(key, std::move(node));
    }
    void AddField(std::string_view key, JSONObject node) { SetField(key, std::move(node)); }
    // Makes this an array.
    void Add(JSONObject node);

    std::string ToString() const;        // compact
    std::string ToStringFormat() const;  // indented
    std::string LogAllKeys() const;

    static std::string EncodeJsonEscape(std::string_view text);
    static std::string DecodeJsonEscape(std::string_view text);  // A broken "\u" escape raises FormatError.
    static DateTime DefaultDate() { return {2012, 1, 1}; }
    static DateTime SafeDateParse(std::string_view text) { return DateTime::TryParse(text).value_or(DefaultDate()); }
    static std::string SafeDate8(DateTime date) { return date.ToString("yyyyMMdd"); }

private:
    class Parser;

    JSONObject(Type type, std::string text) : m_val(std::move(text)), m_type(type) {}
    void Print(std::string& out, int depth, bool readable) const;

    // Only the one that belongs to the type is filled.
    QFDictionary<std::string, JSONObject> m_dic;
    std::vector<JSONObject> m_arr;
    std::string m_val;
    Type m_type = Type::EMPTY;
};

// A node that is only asked for its members.
class Json::Value {
public:
    explicit Value(JSONObject json) : m_json(std::move(json)) {}
    explicit Value(std::string_view text) : m_json(text) {}

    const JSONObject& operator[](std::string_view key) const { return m_json.GetItem(key); }

private:
    JSONObject m_json;
};

}  // namespace gh::Quillfen
