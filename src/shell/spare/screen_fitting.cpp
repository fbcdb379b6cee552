/*
 * Chooses scales and camera sizes from the screen's aspect, its width divided by its height. The
 * canvas and object scalers first sort the aspect into a DetectDevice and then pick a scale for
 * it. The camera parts work with half the height that is really seen, and halfView() and
 * setHalfView() convert between that and the engine's halfHeight. CameraController sets its main
 * camera first, then publishes the result in CameraStaticValues, and adjusts the current camera
 * last.
 */
#include "shell/spare/screen_fitting.h"

#include "core/services/debug_log.h"
#include "shell/spare/calls.h"

// The first limit that isn't exceeded wins, so the limits must rise from DefaultSize to
// NewAnroidDeviceSize. A limit belongs to its own kind: with the default values 1.2 is MyDefault,
// 1.33 and 1.5 are Ipad, and 2.5 is VerticalFold.
DetectDevice DeviceThresholds::kindOf(float aspect) const {
    if (aspect <= DefaultSize) return DetectDevice::MyDefault;
    if (aspect <= IpadSize) return DetectDevice::Ipad;
    if (aspect <= OldMobileSize) return DetectDevice::OldMobileDevice;
    if (aspect <= NewAnroidDeviceSize) return DetectDevice::NewAndroidDevice;
    return DetectDevice::VerticalFold;
}

static void fillScreen(Node& canvas, float scale) {
    canvas.setAnchor({.5f, .5f});
    canvas.setScale(scale);
    // The size is divided by the scale so that the scaled node still covers the screen: at scale
    // 2, a visible width of 1000 needs a node 500 wide.
    canvas.setSize(Screen::visible() / scale);
}

void matchCanvas(Node& canvas, float widthOrHeight) {
    Vec2 visible = Screen::visible();
    // Blends the two ratios by powers, not by a plain average: ratios of 1 for the width and 1.44
    // for the height give 1.2 at .5.
    fillScreen(canvas, std::pow(visible.x / designSize.x, 1 - widthOrHeight) *
                           std::pow(visible.y / designSize.y, widthOrHeight));
}
void expandCanvas(Node& canvas) { fillScreen(canvas, 1); }

void AutoCanvasScaler::SetSizeFit() {
    if (!MyCanvasScaller) return;
    DeviceType = thresholds.kindOf(Screen::aspect());
    switch (DeviceType) {
        case DetectDevice::MyDefault: return matchCanvas(*MyCanvasScaller, 1);
        case DetectDevice::Ipad: return matchCanvas(*MyCanvasScaller, isOverrideIpadScale ? overrideIpadScale : .25f);
        case DetectDevice::NewAndroidDevice: return expandCanvas(*MyCanvasScaller);
        // OldMobileDevice and VerticalFold come here and weigh width and height equally.
        default: return matchCanvas(*MyCanvasScaller, .5f);
    }
}

void AutoCanvasScaler_American::SetSizeFit() {
    // The kind is stored before the checks, so DeviceType is right even when no canvas is set or
    // matching is switched off.
    DeviceType = thresholds.kindOf(Screen::aspect());
    if (!MyCanvasScaller) return DebugClass::DebugErrorMessage(node().name);
    if (!IsCanvasMatchingAllowed) return;
    bool widthTells = DeviceType == DetectDevice::Ipad || DeviceType == DetectDevice::OldMobileDevice;
    matchCanvas(*MyCanvasScaller, widthTells ? 0 : .5f);
}

void ObjectScalerForScreen::SetSizeFit() {
    DeviceType = thresholds.kindOf(Screen::aspect());
    switch (DeviceType) {
        case DetectDevice::Ipad: return TargetObject->setScale(CustomSizeForIpad);
        case DetectDevice::OldMobileDevice: return TargetObject->setScale(OldMobileDevice);
        case DetectDevice::NewAndroidDevice: return TargetObject->setScale(NewAndroidDevice);
        case DetectDevice::VerticalFold: return TargetObject->setScale(CustomSizeForVerticalFold);
        // Leaves the scale as it is; a scale set by an earlier call isn't taken back.
        case DetectDevice::MyDefault: return;
    }
}

// With a halfHeight of 500, a design height of 1000 and 1200 visible, the camera really sees 600
// to each side of its middle.
float halfView(const Camera& camera) { return camera.halfHeight * Screen::visible().y / designSize.y; }
float GetScreenHeight() {
    Camera* camera = Camera::current();
    return camera ? 2 * halfView(*camera) : Screen::visible().y;
}
static void setHalfView(Camera& camera, float half) { camera.halfHeight = half * designSize.y / Screen::visible().y; }

void CameraSizeResolver::onWake() {
    if (Camera* camera = Camera::current())
        setHalfView(*camera,
                    IsRatioNormalized(*this) ? GetOrthographicSizeHeight(*this) : GetOrthographicSizeWidth(*this));
}

void ScreenMatcher::ResizeSpriteToScreen() {
    const float height = GetScreenHeight();
    // Each axis gets its own scale, so the picture fills the view even if its proportions have to
    // change. The node's size must not be zero.
    if (node().get<Picture>()) node().setScale({height * Screen::aspect() / node().size().x, height / node().size().y});
}

static Rect frameOf(const Node& node) { return Rect::around(node.worldPosition(), node.size()); }

float CameraBoundSetter::MinAllowAspect() const { return minAllowBounds->size().x / minAllowBounds->size().y; }
float CameraBoundSetter::MaxAllowAspect() const { return maxAllowBounds->size().x / maxAllowBounds->size().y; }

// How far a view has to move to lie within the frame, along one axis.
static float back(float low, float high, float frameLow, float frameHigh) {
    // For a view that fits into the frame at most one term differs from zero: a view from -10 to
    // 10 in a frame from -5 to 30 moves by 5.
    return std::max(0.f, frameLow - low) + std::min(0.f, frameHigh - high);
}

void CameraBoundSetter::SetCameraBounds() {
    Rect least = frameOf(*minAllowBounds), most = frameOf(*maxAllowBounds);
    // Takes the larger need, so the whole inner frame is seen: 600 by 400 at aspect .5 needs a
    // height of 1200 for its width, hence a half of 600.
    float half = std::max(least.size.y, least.size.x / Screen::aspect()) / 2;
    setHalfView(*targetCameraToSet, half);
    Rect view = Rect::around(least.middle(), {2 * half * Screen::aspect(), 2 * half});
    view.corner += {back(view.corner.x, view.end().x, most.corner.x, most.end().x),
                    back(view.corner.y, view.end().y, most.corner.y, most.end().y)};
    targetCameraToSet->node().setWorldPosition(view.middle());
}

void CameraController::PortraitSetup() {
    const float other = (isIpad ? 150.f : 50.f) + HeightOfTopPanel + HeightOfBottomPanel;
    float half = (other + DesiredWidth) / 2;
    CurrentScale = 2 * half * Screen::aspect() / DesiredWidth;
    // The height taken from the panels may leave too little width. With the default sizes and
    // aspect .5625, half is 525 and the scale .84, so the width decides instead: half becomes
    // about 622 and the scale 1.
    if (CurrentScale < 1) {
        half = DesiredWidth / (2 * Screen::aspect());
        CurrentScale = 1;
    }
    // The rounded-down aspect adds nothing on an upright screen and a worldUnit or more once the
    // width reaches the height.
    half += 140 + std::floor(Screen::aspect()) * worldUnit;
    setHalfView(*CurrentMainCamera, half);

    const Vec2 middle = CurrentMainCamera->node().worldPosition();
    const float bottomHalf = (BottomPanel ? CurrentScale : 1) * HeightOfBottomPanel / 2;
    float foot = middle.y - half;
    if (BottomPanel) {
        foot += bottomHalf;
        BottomPanel->setRotation(0);
        BottomPanel->setWorldPosition({middle.x, foot});
    }
    const float top = middle.y + half - HeightOfTopPanel / 2;
    // foot is the bottom panel's middle if there is one, else the view's lower edge, so adding
    // bottomHalf keeps the panel's room free in both cases. The centre panel goes halfway between
    // that height and top, then 139 lower.
    if (CenterPanel) CenterPanel->setWorldPosition({0, (top + foot + bottomHalf) / 2 - 139});
}

void CameraController::SetCameraSize() {
    // Must come first: what is published below is read back from the camera that this call sets.
    PortraitSetup();
    using Now = CameraStaticValues;
    const float half = halfView(*CurrentMainCamera);
    const Vec2 up{0, half}, right{half * Screen::aspect(), 0};
    Now::CurrentCamera = CurrentMainCamera;
    Now::Aspect = Screen::aspect();
    Now::OrtographicSize = half;
    Now::Height = 2 * half;
    Now::Width = 2 * right.x;
    Now::Center = CurrentMainCamera->node().worldPosition();
    Now::Right = Now::Center + right;
    Now::Left = Now::Center - right;
    Now::Top = Now::Center + up;
    Now::Bottom = Now::Center - up;
    // A whole view's height beyond the edge: with the middle at 0 and a half of 600, the two
    // places are -1800 and 1800.
    Now::DialogDownY = Now::Bottom.y - Now::Height;
    Now::DialogUpY = Now::Top.y + Now::Height;
    Now::IsPortrait = true;
    Now::IsIpad = Screen::aspect() >= aspectRatioForTab;

    Camera* shown = Camera::current();
    if (!shown) return;
    // The current camera needn't be CurrentMainCamera. Here its width becomes exactly
    // DesiredWidth: 700 at aspect .5 gives a half of 700 and so a width of 700.
    if (node().name != "GCam")
        setHalfView(*shown, DesiredWidth / (2 * Screen::aspect()));
    else if (Screen::aspect() > .6f)
        setHalfView(*shown, halfView(*shown) + worldUnit);
}

void CAMHelper2::onLateFrame() {
    // The step is per frame, not per second, so the zoom is faster at a higher frame rate, and it
    // has no limit.
    if (Camera* camera = Camera::current()) setHalfView(*camera, halfView(*camera) + worldUnit / 10);
}
void CamHelper::onWake() {
    MyCam = Camera::current();
    if (MyCam) Helper = MyCam->node().get<CAMHelper2>();
}
