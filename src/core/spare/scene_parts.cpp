/*
 * Components that check their own settings and then pass the work to shared services for
 * analytics, sound or pictures. ImageURLLoader keeps the last address asked for, and its own
 * callback compares each result with that. It uses the image cacher without testing for it, so one
 * must exist before a picture is requested.
 */
#include "core/spare/scene_parts.h"

#include "core/services/analytics.h"
#include "core/services/debug_log.h"
#include "core/services/supplement.h"
#include "core/text_sound/sound_manager.h"

void StepCallScript::RaiseOnStepCall() {
    // The default Step of -1 sends nothing. A SubStep below 1 means the step has no parts and is
    // sent alone.
    if (!FirebaseAnalyticsStepCalls::instance || Step <= 0) return;
    if (SubStep < 1)
        FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(Step);
    else
        FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(Step, SubStep);
}

void ReporterController::onStart() {
    // A node assigned beforehand wins over the search by name.
    if (!Reporter) Reporter = Scenes::find("Reporter");
    if (Reporter && !CheckIsTester()) Reporter->destroy();
}

void SoundPlayInAnimation::PlaySoundIndex(int index) {
    // An index outside the list throws; a negative one does too, as it turns into a huge unsigned
    // number.
    const std::string& clip = audioClips.at(size_t(index));
    if (clip.empty()) return DebugClass::DebugNormalMessage("PleaseProvideSound");
    if (auto& sound = SoundManager::instance)
        sound->PlayGameplayAudios(clip, 1, ApplyMultiFilters::ApplyDuplicateFilter);
}

void ImageURLLoader::onStart() {
    if (isLoadOnStart) OnStartLoadImage();
}

void ImageURLLoader::OnStartLoadImage() {
    if (isBlank(url)) return;
    // A cell of a list may show somebody else by the time it comes.
    OnStartLoadImage(url, [self = Ref(this)](const ImageLoadProcessResult& result) {
        // The loader may be gone when the result arrives, so self is tested before its address is
        // read.
        if (self && result.isLoadSuccessfull && result.loadURL == self->url)
            self->targetImage->texture = result.loadedImage;
    });
}

void ImageURLLoader::OnStartLoadImage(std::string address, DownloadImageCacher::Callback callback,
                                      std::string folderName) {
    // Stored before the download starts, so that a late result for an earlier address no longer
    // matches.
    url = std::move(address);
    DownloadImageCacher::Instance->OnStartDownloadImage(url, std::move(callback), std::move(folderName));
}

bool ImageURLLoader::IsLocalCacheAvailable(const std::string& address, const std::string& folderName) const {
    return !isBlank(url) && DownloadImageCacher::Instance->IsImageCacheAvailableLocally(address, folderName);
}
