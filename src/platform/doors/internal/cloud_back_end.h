// What a database must do to stand behind the cloud's door. Its calls block, come from one thread at a time and throw
// when they fail; paths and fields have been checked by the door.
#pragma once
#include <set>
#include <stdexcept>

#include "platform/doors/cloud.h"

namespace engine {

struct CloudRefusal : std::runtime_error {  // the database is there, and says no
    using std::runtime_error::runtime_error;
};

struct DamagedDocument : CloudRefusal {
    DamagedDocument() : CloudRefusal("the document is damaged") {}
};

class CloudBackEnd {
  public:
    struct Unchanged {
        std::string path;
        int64_t version;  // 0: still missing
    };
    struct Watch {
        CloudQuery query;
        std::string id;                  // only this document of the query's collection; "": the query
        std::string mark;                // of the last news; "": none yet
        std::set<std::string> wanted{};  // documents to read whole, of which only a change is known, or nothing
        bool patient = false;            // it may get those that are new to it some seconds later
    };
    struct Change {
        CloudDocument document;  // has only the fields that changed, as a merge; whole when it was missing before
        int64_t since;           // the version before; 0: missing
    };
    struct News {
        // Whole: all that the watch asks for. Otherwise all in its collection that was written or deleted since the
        // mark, whether the query's filters hold or not. A watch with a limit only ever gets whole news, or none, if it
        // isn't patient.
        bool whole = false;
        std::vector<CloudDocument> documents;
        std::string mark;               // "": refused
        std::vector<Change> changes{};  // in place of whole documents, which are the newer ones if there are both
    };

    static std::shared_ptr<CloudBackEnd> at(const std::string& address);  // not yet connected
    virtual ~CloudBackEnd() = default;
    virtual void connect() = 0;
    virtual void readAhead(const std::vector<std::string>& /*paths*/) {}  // they are about to be read, one by one
    virtual CloudDocument get(const std::string& path) = 0;
    virtual std::vector<CloudDocument> find(const CloudQuery& query) = 0;
    virtual int count(const CloudQuery& query) { return int(find(query).size()); }
    // False, with nothing written, when a condition doesn't hold.
    virtual bool commit(const CloudBatch& batch, const std::vector<Unchanged>& conditions, int64_t deviceTime) = 0;
    virtual int64_t takeId(const std::string& path, const std::string& field) = 0;
    virtual std::vector<News> news(const std::vector<Watch>& watches) = 0;
    virtual float secondsBetweenNews(bool hurried) const = 0;
    virtual std::string login() const { return ""; }
};

std::shared_ptr<CloudBackEnd> sqliteCloud(std::string file);
std::shared_ptr<CloudBackEnd> postgresCloud(std::string address);

}  // namespace engine
