#include "platform/doors/internal/cloud_documents.h"

#include <algorithm>

#include "platform/doors/internal/cloud_back_end.h"
#include "platform/json.h"
#include "platform/shared_json.h"

namespace engine {

static constexpr size_t mostBytes = 1 << 20, longestId = 200;
static constexpr int mostFields = 10'000;

static const Json* fieldOf(const CloudDocument& document, const std::string& field) {
    if (!document.fields) return nullptr;
    auto found = document.fields->find(field);
    return found == document.fields->end() ? nullptr : &*found;
}

static bool isWhole(const Json* value) {
    return value && value->is_number_integer() &&
           !(value->is_number_unsigned() && value->get<uint64_t>() > uint64_t(INT64_MAX));
}

std::string CloudDocument::text(const std::string& field, const std::string& otherwise) const {
    const Json* value = fieldOf(*this, field);
    return value && value->is_string() ? value->get<std::string>() : otherwise;
}
int64_t CloudDocument::number(const std::string& field, int64_t otherwise) const {
    const Json* value = fieldOf(*this, field);
    return isWhole(value) ? value->get<int64_t>() : otherwise;
}

// ------------------------------------------------------------------ Paths

static bool isUtf8(std::string_view text) try {
    return std::ranges::all_of(text, [](unsigned char c) { return c < 0x80; }) || !jsonText(text).empty();
} catch (const Json::exception&) { return false; }

bool Cloud::isId(std::string_view text) {
    return isUtf8(text) && !text.empty() && text.size() <= longestId && text != "." && text != ".." &&
           std::ranges::none_of(text, [](unsigned char c) { return c == '/' || c < ' '; });
}

DocumentPath::DocumentPath(const std::string& path)
    : collection(path.substr(0, path.rfind('/'))), id(path.substr(path.rfind('/') + 1)) {}

// 0 for a path with a bad piece.
static int piecesOf(std::string_view path) {
    for (int pieces = 1;; ++pieces) {
        size_t cut = path.find('/');
        if (!Cloud::isId(path.substr(0, cut))) return 0;
        if (cut == path.npos) return pieces;
        path.remove_prefix(cut + 1);
    }
}

bool isDocumentPath(std::string_view path) {
    int pieces = piecesOf(path);
    return pieces > 0 && pieces % 2 == 0;
}

void checkDocumentPath(std::string_view path) {
    if (!isDocumentPath(path)) throw CloudRefusal("not the path of a document");
}

// ------------------------------------------------------------------ Fields

// Looks at JSON text without building it.
static bool withinBounds(std::string_view text) {
    int fields = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if (quoted && c == '\\') {
            if (text.substr(++i).starts_with("u0000")) return false;
        } else if (c == '"') {
            quoted = !quoted;
        } else if (!quoted && c == ':' && ++fields > mostFields) {
            return false;
        }
    }
    return text.size() <= mostBytes;
}

std::string storedText(const Json& fields) {
    if (!fields.is_object()) throw CloudRefusal("a document is an object");
    try {
        std::string text = jsonText(fields);
        if (withinBounds(text) && !nestsTooDeep(text)) return text;
    } catch (const Json::exception&) { throw CloudRefusal("a text is not UTF-8"); }
    throw CloudRefusal("the document is too large, or holds the character 0");
}

std::shared_ptr<const Json> readFields(std::string_view text) {
    if (!withinBounds(text)) return nullptr;
    try {
        auto fields = std::make_shared<const Json>(parseSharedJson(text));
        return fields->is_object() ? fields : nullptr;
    } catch (const Json::exception&) { return nullptr; }
}

void checkBatch(const CloudBatch& batch) {
    for (const CloudBatch::Write& write : batch.writes) {
        checkDocumentPath(write.path);
        if (write.fields) storedText(*write.fields);
    }
}

static void writeField(Json& fields, const std::string& name, const Json& value, int64_t now) {
    std::string_view word = value.is_object() && value.size() == 1 ? std::string_view(value.begin().key()) : "";
    if (word == fieldWord::deleteField) {
        fields.erase(name);
        return;
    }
    Json& field = fields[name];
    if (word == fieldWord::serverTime) {
        field = now;
    } else if (word == fieldWord::increment) {
        int64_t sum = 0;
        if (__builtin_add_overflow(isWhole(&field) ? field.get<int64_t>() : 0, value.front().get<int64_t>(), &sum))
            throw CloudRefusal("a number grows too large");
        field = sum;
    } else if (word == fieldWord::arrayUnion) {
        if (!field.is_array()) field = Json::array();
        for (const Json& entry : value.front())
            if (std::find(field.begin(), field.end(), entry) == field.end()) field.push_back(entry);
    } else {
        field = value;
    }
}

static std::string firstFree(const Json& fields, const std::string& name) {
    int64_t number = std::stoll(name);
    while (fields.contains(std::to_string(number))) ++number;
    return std::to_string(number);
}

Json written(const Json* before, const CloudBatch::Write& write, int64_t now) {
    if (!before && write.kind == CloudBatch::Write::update) throw CloudRefusal("there is no document to update");
    Json fields = before && write.kind != CloudBatch::Write::set ? *before : Json::object();
    for (const auto& field : write.fields->items()) {
        const bool appends = write.kind == CloudBatch::Write::append;
        writeField(fields, appends ? firstFree(fields, field.key()) : field.key(), field.value(), now);
    }
    return fields;
}

// ------------------------------------------------------------------ Queries

void checkQuery(const CloudQuery& query) {
    if (piecesOf(query.collection) % 2 == 0) throw CloudRefusal("not the path of a collection");
    auto check = [](const std::string& field) {
        if (field.empty() || !std::ranges::all_of(field, [](unsigned char c) { return std::isalnum(c) || c == '_'; }))
            throw CloudRefusal("a query's fields are named in letters and digits");
    };
    for (const CloudQuery::Filter& filter : query.filters) {
        check(filter.field);
        storedText({{filter.field, filter.text}});
    }
    for (const std::string& field : query.orders) check(field);
}

static bool holds(const CloudQuery::Filter& filter, const Json* value) {
    auto isText = [&](const Json& it) { return it.is_string() && it.get_ref<const std::string&>() == filter.text; };
    switch (filter.kind) {
        case CloudQuery::Filter::equal: return value && isText(*value);
        case CloudQuery::Filter::greater: return isWhole(value) && value->get<int64_t>() > filter.number;
        case CloudQuery::Filter::contains:
            return value && value->is_array() && std::any_of(value->begin(), value->end(), isText);
    }
    return false;
}

bool matches(const CloudQuery& query, const CloudDocument& document) {
    return document.fields &&
           std::ranges::all_of(query.filters, [&](auto& it) { return holds(it, fieldOf(document, it.field)); }) &&
           std::ranges::all_of(query.orders, [&](auto& field) { return isWhole(fieldOf(document, field)); });
}

bool comesBefore(const CloudQuery& query, const CloudDocument& a, const CloudDocument& b) {
    for (const std::string& field : query.orders)
        if (int64_t first = a.number(field), second = b.number(field); first != second) return first > second;
    return a.id < b.id;
}

}  // namespace engine
