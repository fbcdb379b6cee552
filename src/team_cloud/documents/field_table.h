// How the members of a record and the fields of its document go together. Only for the records' own source files.
#pragma once
#include <unordered_map>
#include <variant>

#include "platform/json.h"
#include "team_cloud/documents/texts.h"

// Ties field names to members of a record, so that one table serves both reading and writing. read
// converts the known fields of a document by way of their text; write yields every field of the
// table. With differences and patched a record can send only what changed and renew its copy of
// the document. The names are held as views, so they must outlive the table, as string literals
// do.
template <class Record>
class FieldTable {
  public:
    using Json = engine::Json;
    using Member = std::variant<std::string Record::*, bool Record::*, int Record::*, int64_t Record::*>;
    using Field = std::pair<std::string_view, Member>;

    FieldTable(std::initializer_list<Field> fields) : fields_(fields), byKey_(fields.begin(), fields.end()) {}

    // A value counts by its text, whatever its type; one that makes no sense reads as 0 or false.
    void read(Record& record, const Json& document) const {
        for (auto field = document.begin(); field != document.end(); ++field) {
            auto known = byKey_.find(field.key());
            // Unknown and null fields leave the member as it was, so what the caller set
            // beforehand survives.
            if (known == byKey_.end() || field->is_null()) continue;
            std::visit([&](auto member) { readInto(record.*member, *field); }, known->second);
        }
    }
    template <class Value>
    static void readInto(Value& value, const Json& field) {
        take(value, textOf(field));
    }
    const Member* find(std::string_view key) const {
        auto known = byKey_.find(key);
        return known == byKey_.end() ? nullptr : &known->second;
    }
    Json write(const Record& record) const {
        Json document = Json::object();
        for (const Field& field : fields_)
            std::visit([&](auto member) { document[std::string(field.first)] = record.*member; }, field.second);
        return document;
    }

    static Json differences(const Json& now, const Json& before) {
        Json changed = Json::object();
        // before must have every field of now, since at throws on a missing one; two results of
        // write from the same table do.
        for (auto field = now.begin(); field != now.end(); ++field)
            if (before.at(field.key()) != *field) changed[field.key()] = *field;
        return changed;
    }
    static std::shared_ptr<const Json> patched(const std::shared_ptr<const Json>& document, const Json& fields) {
        // The old document is copied rather than changed, as other records may share it. Fields
        // that aren't named in the new ones stay.
        auto result = std::make_shared<Json>(document ? *document : Json::object());
        result->update(fields);
        return result;
    }

  private:
    static std::string textOf(const Json& value) {
        if (value.is_string()) return value.get<std::string>();
        if (value.is_boolean()) return value.get<bool>() ? "True" : "False";
        if (value.is_number_unsigned()) return std::to_string(value.get<uint64_t>());
        if (value.is_number_integer()) return std::to_string(value.get<int64_t>());
        // Lists and objects become an empty text, which reads as 0 or false. A fraction keeps its
        // point, so 1.5 is no whole number and reads as 0.
        return value.is_structured() ? "" : engine::jsonText(value);
    }
    static void take(std::string& member, std::string text) { member = std::move(text); }
    static void take(bool& member, std::string text) {
        for (char& letter : text) letter = char(std::tolower(static_cast<unsigned char>(letter)));
        member = withoutBlanks(text) == "true";
    }
    template <class Whole>
    static void take(Whole& member, const std::string& text) {
        // A number that doesn't fit gives 0, not the nearest bound: 3000000000 becomes 0 in an
        // int.
        member = wholeNumber<Whole>(text).value_or(0);
    }

    std::vector<Field> fields_;
    std::unordered_map<std::string_view, Member> byKey_;
};
