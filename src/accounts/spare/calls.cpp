#include "accounts/spare/calls.h"

#include "accounts/unique_id.h"

Task<> OnlyForIDExistTest(std::string Platform, std::string PlatformID, std::function<void(const std::string&)> call) {
    using Ids = FirebaseUniqueIDManager;
    if (Ids::IsUserFromTervanco())
        call((co_await Ids::IsUniqueIDExistFor(Platform, PlatformID)).value_or(CloudPlayer()).id);
}
