// Fits screens, cameras and pictures to the shape of the device, for scenes that want another measure than a Screen's:
// larger signs on a tablet, a camera that keeps to a frame. No scene does. Sizes are design units.
#pragma once
#include <vector>

#include "core/engine.h"
#include "shell/launch/screen_fitting.h"

// The kinds of screen, by width / height.
enum class DetectDevice { Ipad, OldMobileDevice, NewAndroidDevice, VerticalFold, MyDefault };
struct DeviceThresholds {  // the highest share of each kind; a VerticalFold is wider than all
    float DefaultSize = 1.2f, IpadSize = 1.5f, OldMobileSize = 1.78f, NewAnroidDeviceSize = 2.4f;
    DetectDevice kindOf(float aspect) const;
};

// Half of what a camera sees from top to bottom. The engine's camera counts the design area, and a narrow screen shows
// more.
float halfView(const Camera& camera);
float GetScreenHeight();

// Lays a node that fills its Screen out as if the design area matched the screen's width (0), its height (1) or a
// mixture.
void matchCanvas(Node& canvas, float widthOrHeight);
// As a Screen does it: all of the design area is visible.
void expandCanvas(Node& canvas);

class AutoCanvasScaler : public Component {
  public:
    Ref<Node> MyCanvasScaller;  // fills its Screen
    bool isOverrideIpadScale = false;
    float overrideIpadScale = 0;
    DeviceThresholds thresholds;
    DetectDevice DeviceType{};
    void SetSizeFit();
    void onEnable() override { SetSizeFit(); }
};

class AutoCanvasScaler_American : public Component {
  public:
    Ref<Node> MyCanvasScaller;
    bool IsCanvasMatchingAllowed = false;
    DeviceThresholds thresholds{.OldMobileSize = 1.7f};
    DetectDevice DeviceType{};
    void SetSizeFit();
    void onStart() override { SetSizeFit(); }
};

class ObjectScalerForScreen : public Component {
  public:
    Ref<Node> TargetObject;
    Vec2 CustomSizeForIpad{1, 1}, OldMobileDevice{1, 1}, NewAndroidDevice{1, 1}, CustomSizeForVerticalFold{1, 1};
    DeviceThresholds thresholds{.IpadSize = 1.4f, .OldMobileSize = 1.7f};
    DetectDevice DeviceType{};
    void SetSizeFit();
    void onEnable() override { SetSizeFit(); }
};

// The design area fills the view; what doesn't fit is cut off.
class CameraSizeResolver : public BaseScreenDetails {
  public:
    void onWake() override;
};

// A picture in the world fills the view.
class ScreenMatcher : public Component {
  public:
    void ResizeSpriteToScreen();
    void onStart() override { ResizeSpriteToScreen(); }
};

// Shows all of one frame and nothing beyond another. A frame is a node's place and size.
class CameraBoundSetter : public Single<CameraBoundSetter> {
  public:
    Ref<Camera> targetCameraToSet;
    Ref<Node> minAllowBounds, maxAllowBounds;
    float MinAllowAspect() const;
    float MaxAllowAspect() const;
    void SetCameraBounds();
};

// What the camera saw when CameraController set it last, for scenes that stand things at its edges.
struct CameraStaticValues {
    static inline Ref<Camera> CurrentCamera;
    static inline float OrtographicSize = 0, Width = 0, Height = 0, Aspect = 0;  // the first is half the height
    static inline Vec2 Right, Left, Top, Center, Bottom;
    static inline float DialogDownY = 0, DialogUpY = 0;  // where a panel is out of sight
    static inline bool IsPortrait = false, IsIpad = false;
};

// For an upright scene: one panel across the middle of the view, between a bar at the top and a panel at the foot.
class CameraController : public First<CameraController> {
  public:
    Ref<Camera> CurrentMainCamera;
    Ref<Node> BottomPanel, CenterPanel;  // each may be missing
    float DesiredWidth = 700, HeightOfBottomPanel = 150, HeightOfTopPanel = 150;
    float aspectRatioForTab = .625f;
    bool isIpad = false;
    float CurrentScale = 1;

    void SetCameraSize();
    void UpdateCameraSize() { SetCameraSize(); }
    virtual void PortraitSetup();

    void onEnable() override { SetCameraSize(); }
};

// Zooms out for as long as it runs: for trying out how a scene looks from afar.
class CAMHelper2 : public Component {
  public:
    void onLateFrame() override;
};
class CamHelper : public Component {
  public:
    Ref<Camera> MyCam;
    Ref<CAMHelper2> Helper;
    void onWake() override;
};
