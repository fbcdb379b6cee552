// A returning player's services, with a cloud in a file that the test can also reach by itself.
#pragma once
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "platform/doors/cloud_direct.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "steps.h"
#include "temporary_folder.h"

// From the environment: how many random players there are, and the like.
inline int setting(const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

struct WithAccounts : testing::Test {
    TemporaryFolder folder;
    DirectCloud cloud{folder.path + "/cloud.db"};

    WithAccounts() {
        Preferences::open(":memory:");
        Cloud::open(folder.path + "/cloud.db", false);
    }
    ~WithAccounts() override { Cloud::close(); }

    static void startServices() {
        for (const char* service : {"Services/OldProgress", "FirstScreenObjects/Database", "Services/PlayState",
                                    "Services/Numbering", "Services/Progress", "Services/Telemetry"})
            copyTemplate(service, &Scenes::lasting());
        step(10);
    }
    template <class T>
    static T answerOf(Task<T> task) {
        for (int frame = 0; frame < 2000 && !task.done(); ++frame) step();
        return task.done() ? task.result() : throw std::runtime_error("there is no answer");
    }
    void put(const std::string& path, const Json& fields) { cloud.commit(CloudBatch().set(path, fields)); }
    Json fieldsOf(const std::string& path) {
        auto fields = cloud.get(path).fields;
        return fields ? *fields : Json::object();
    }
};
