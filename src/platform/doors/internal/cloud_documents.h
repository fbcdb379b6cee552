// What paths, writes and queries of the cloud mean, whichever database keeps the documents.
#pragma once
#include "platform/doors/cloud.h"

namespace engine {

// The keys of the values that the database works out.
namespace fieldWord {
inline constexpr char increment[] = "$increment", arrayUnion[] = "$union", deleteField[] = "$delete",
                      serverTime[] = "$serverTime";
}

struct DocumentPath {
    std::string collection, id;
    explicit DocumentPath(const std::string& path);
};

bool isDocumentPath(std::string_view path);

// Each throws a CloudRefusal.
void checkDocumentPath(std::string_view path);
void checkQuery(const CloudQuery& query);
void checkBatch(const CloudBatch& batch);
std::string storedText(const Json& fields);

// None when the text is damaged, or built to wear out its reader.
std::shared_ptr<const Json> readFields(std::string_view text);

// The fields after a write other than a removal; `before` may be none.
Json written(const Json* before, const CloudBatch::Write& write, int64_t now);

bool matches(const CloudQuery& query, const CloudDocument& document);
bool comesBefore(const CloudQuery& query, const CloudDocument& a, const CloudDocument& b);

}  // namespace engine
