// A connection of its own to a cloud, whose calls block and throw. For scripts and tools, never for the game.
#pragma once
#include "platform/doors/cloud.h"

namespace engine {

class CloudBackEnd;

class DirectCloud {
  public:
    explicit DirectCloud(const std::string& address);
    CloudDocument get(const std::string& path);
    std::vector<CloudDocument> find(const CloudQuery& query);
    void commit(const CloudBatch& batch);
    bool create(const std::string& path, const Json& fields);  // false, with nothing written, when it is there
    int64_t takeId(const std::string& path, const std::string& field);

  private:
    std::shared_ptr<CloudBackEnd> backEnd_;
};

}  // namespace engine
