/*
 * Compares the running app's version with the one that a cloud document names for its platform.
 * CheckUpdate reads the document and keeps the result in the static fields, from which
 * IsNeedUpdate then answers.
 */
#include "core/spare/store_version.h"

#include "core/services/cloud_start.h"
#include "core/services/network.h"
#include "core/services/tester_mode.h"
#include "platform/doors/cloud.h"
#include "platform/doors/device.h"

static const char* versionField() {
    return PlatformDetector::CurrentPlatform() == GamePlatform::iOS ? "Ios_Version" : "Android_Version";
}

// Android 14 is API level 34, so later systems pass too.
bool StoreVersion::IsAndroid14() { return Device::apiLevel() > 33; }
bool StoreVersion::IsNeedUpdate() { return IsUpdateChecked && IsAndroid14() && NewVerion != Device::appVersion(); }

Routine StoreVersion::CheckUpdate(std::function<void(bool)> answer) {
    // Every early return here leaves the callback uncalled, so a caller must not wait for an
    // answer.
    if (isOffline()) co_return;
    co_await FirebaseDataSave::InitializeFirebase();
    if (!FirebaseCommonInitilizer::IsFirebaseInitialized) co_return;
    auto version = Cloud::get("UpdateVersionRoot/Version");
    co_await until([&version] { return version.done(); });
    std::string found = version.result().document.text(versionField());
    if (found.empty()) co_return;
    // Both fields have to be set before the answer, because IsNeedUpdate reads them.
    NewVerion = found;
    IsUpdateChecked = true;
    answer(IsNeedUpdate());
}

// All players read this document: only a tester's build writes it, and only its own platform's field.
Routine StoreVersion::WriteUpdateVersion() {
    if (!CheckQOR_STORE::IsTester()) co_return;
    co_await FirebaseDataSave::InitializeFirebase();
    Cloud::merge("UpdateVersionRoot/Version", {{versionField(), Device::appVersion()}});
}
