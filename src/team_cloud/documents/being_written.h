// The fields of records that this game is writing. What the cloud tells of a record meanwhile may be older, so they lie
// on top of all that is read: a slow cloud undoes nothing that was just done.
#pragma once
#include <list>
#include <string>

#include "platform/json.h"

template <class Record>
class BeingWritten {
  public:
    BeingWritten(std::string id, engine::Json fields)
        : mine_(all().insert(all().end(), {std::move(id), std::move(fields)})) {}
    ~BeingWritten() { all().erase(mine_); }
    BeingWritten(const BeingWritten&) = delete;

    static void addTo(Record& record, const std::string& id) {
        for (auto& [written, fields] : all())
            if (written == id) record.adopt(fields);
    }

  private:
    using All = std::list<std::pair<std::string, engine::Json>>;
    static All& all() {
        static All fields;
        return fields;
    }
    typename All::iterator mine_;
};
