/*
 * Calls a cloud's back end straight on the caller's thread, without the door's queue and rounds;
 * `get`, `find`, `commit` and `create` check what they are given first, and what the checks or the
 * database throw reaches the caller.
 */
#include "platform/doors/cloud_direct.h"

#include "platform/doors/internal/cloud_back_end.h"
#include "platform/doors/internal/cloud_documents.h"
#include "platform/scene/clock.h"

namespace engine {

DirectCloud::DirectCloud(const std::string& address) : backEnd_(CloudBackEnd::at(address)) {}

CloudDocument DirectCloud::get(const std::string& path) {
    checkDocumentPath(path);
    return backEnd_->get(path);
}
std::vector<CloudDocument> DirectCloud::find(const CloudQuery& query) {
    checkQuery(query);
    return backEnd_->find(query);
}
void DirectCloud::commit(const CloudBatch& batch) {
    checkBatch(batch);
    backEnd_->commit(batch, {}, deviceMicroseconds());
}
bool DirectCloud::create(const std::string& path, const Json& fields) {
    const CloudBatch batch = CloudBatch().set(path, fields);
    checkBatch(batch);
    // Version 0 stands for a missing document, so the commit holds only if the path is free.
    return backEnd_->commit(batch, {{path, 0}}, deviceMicroseconds());
}
int64_t DirectCloud::takeId(const std::string& path, const std::string& field) { return backEnd_->takeId(path, field); }

}  // namespace engine
