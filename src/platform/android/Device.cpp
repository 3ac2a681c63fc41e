// The functions of Device.h that differ from those of a desktop, and vibration.
#include "platform/Device.h"
#include "platform/FrameLoop.h"
#include "platform/GameService.h"
#include "platform/android/Java.h"
#include <QGuiApplication>
#include <QJniEnvironment>
#include <QWindow>

using namespace Java;

namespace {

constexpr int usualRate = 60; // frames per second; few screens can show less

// Lets Qt draw less often than the screen shows a frame: Android can't skip any, as a desktop does.
class FrameLimit : public QObject {
  public:
    explicit FrameLimit(int framesPerSecond) : length_(1. / framesPerSecond) { qGuiApp->installEventFilter(this); }
    bool eventFilter(QObject *window, QEvent *event) override {
        if (event->type() != QEvent::UpdateRequest) return false;
        const double now = FrameLoop::Now();
        const bool isEarly = now < next_;
        if (isEarly)
            later_ = FrameLoop::After(next_ - now, [window] { static_cast<QWindow *>(window)->requestUpdate(); });
        else
            next_ = std::max(next_ + length_, now);
        return isEarly;
    }

  private:
    const double length_; // of a frame, in seconds
    double next_ = 0;
    FrameLoop::Pending later_;
};

} // namespace

namespace Device {

// Stays the same if the game is installed again.
QByteArray SystemId() {
    const QJniObject settings =
        Activity().callObjectMethod("getContentResolver", "()Landroid/content/ContentResolver;");
    return QJniObject::callStaticObjectMethod("android/provider/Settings$Secure", "getString",
                                              "(Landroid/content/ContentResolver;Ljava/lang/String;)Ljava/lang/String;",
                                              settings.object(), Text("android_id").object())
        .toString()
        .toUtf8();
}

QString Model() {
    const auto text = [](const char *name) {
        return QJniObject::getStaticObjectField<jstring>("android/os/Build", name).toString();
    };
    return text("MANUFACTURER") + ' ' + text("MODEL");
}

Memory GetMemory() {
    constexpr std::int64_t mega = 1048576;
    const auto own = [](const char *name) {
        return QJniObject::callStaticMethod<jlong>("android/os/Debug", name) / mega;
    };
    const QJniObject all("android/app/ActivityManager$MemoryInfo");
    Service("activity").callMethod<void>("getMemoryInfo", "(Landroid/app/ActivityManager$MemoryInfo;)V", all.object());
    return {own("getNativeHeapSize"), own("getNativeHeapAllocatedSize"), all.getField<jlong>("totalMem") / mega,
            all.getField<jlong>("availMem") / mega};
}

void KeepScreenOn() {
    OnAndroidThread([] {
        constexpr jint keepScreenOn = 0x80; // WindowManager.LayoutParams.FLAG_KEEP_SCREEN_ON
        Window().callMethod<void>("addFlags", "(I)V", keepScreenOn);
    });
}

// Android leaves a game no more than 200 dp of each edge. The lower half of the map is where thumbs begin to drag it.
void TakeSideSwipes(bool taken) {
    OnAndroidThread([taken] {
        const QJniObject whole = WholeView(), places("java/util/ArrayList");
        const jint width = whole.callMethod<jint>("getWidth"), height = whole.callMethod<jint>("getHeight");
        const QJniObject place("android/graphics/Rect", "(IIII)V", 0, height / 2, width, height * 5 / 6);
        if (taken) places.callMethod<jboolean>("add", "(Ljava/lang/Object;)Z", place.object());
        whole.callMethod<void>("setSystemGestureExclusionRects", "(Ljava/util/List;)V", places.object());
    });
}

// Some screens would show 120 frames a second.
void SetFrameRate(int framesPerSecond) {
    OnAndroidThread([] {
        QJniObject attributes =
            Window().callObjectMethod("getAttributes", "()Landroid/view/WindowManager$LayoutParams;");
        attributes.setField<jfloat>("preferredRefreshRate", usualRate);
        Window().callMethod<void>("setAttributes", "(Landroid/view/WindowManager$LayoutParams;)V", attributes.object());
    });
    if (framesPerSecond < usualRate) static FrameLimit limit(framesPerSecond);
}

void MoveToBackground() { Activity().callMethod<jboolean>("moveTaskToBack", "(Z)Z", jboolean(true)); }

} // namespace Device

namespace {

void Vibrate(Haptics::Pattern pattern) {
    constexpr jint effects[] = {4, 1, 16, 17}; // HapticFeedbackConstants: CLOCK_TICK, VIRTUAL_KEY, CONFIRM, REJECT
    const jint effect = effects[static_cast<int>(pattern)];
    OnAndroidThread([effect] { WholeView().callMethod<jboolean>("performHapticFeedback", "(I)Z", effect); });
}

// Measures what covers the game, on Android's thread.
void Measure() {
    const QJniObject whole = WholeView();
    const QJniObject insets = whole.callObjectMethod("getRootWindowInsets", "()Landroid/view/WindowInsets;");
    constexpr jint content = 0x01020002; // android.R.id.content
    const QJniObject game = Activity()
                                .callObjectMethod("findViewById", "(I)Landroid/view/View;", content)
                                .callObjectMethod("getChildAt", "(I)Landroid/view/View;", jint(0));
    const QJniObject area("android/graphics/Rect"); // of the game in the whole window
    if (!insets.isValid() || !game.isValid()
        || !game.callMethod<jboolean>("getGlobalVisibleRect", "(Landroid/graphics/Rect;)Z", area.object()))
        return;

    const auto covered = [&](std::initializer_list<const char *> kinds) {
        jint types = 0;
        for (const char *kind : kinds)
            types |= QJniObject::callStaticMethod<jint>("android/view/WindowInsets$Type", kind);
        const QJniObject inset = insets.callObjectMethod("getInsets", "(I)Landroid/graphics/Insets;", types);
        const auto side = [&](const char *name, int free) { return std::max(0, inset.getField<jint>(name) - free); };
        return QMarginsF(side("left", area.getField<jint>("left")), side("top", area.getField<jint>("top")),
                         side("right", whole.callMethod<jint>("getWidth") - area.getField<jint>("right")),
                         side("bottom", whole.callMethod<jint>("getHeight") - area.getField<jint>("bottom")));
    };
    FrameLoop::Post([edges = covered({"systemBars", "displayCutout"}), keyboard = covered({"ime"})] {
        const double pixels = qGuiApp->devicePixelRatio();
        Device::CoveredEdges.Set((edges / pixels).toMargins());
        Device::KeyboardHeight.Set(qCeil(keyboard.bottom() / pixels));
    });
}

void Start() {
    const auto onGlobalLayout = +[](JNIEnv *, jobject) { Measure(); };
    QJniEnvironment().registerNativeMethods("client/GameActivity",
                                            {{"onGlobalLayout", "()V", reinterpret_cast<void *>(onGlobalLayout)}});
    OnAndroidThread([] {
        WholeView()
            .callObjectMethod("getViewTreeObserver", "()Landroid/view/ViewTreeObserver;")
            .callMethod<void>("addOnGlobalLayoutListener", "(Landroid/view/ViewTreeObserver$OnGlobalLayoutListener;)V",
                              Activity().object());
        Measure();
    });
}

const Subscription vibration = Haptics::Requested.Subscribe(Vibrate);
const bool started = (FrameLoop::Post(Start), true);
// Already main() asks for it.
const bool isOnComputer = GameService::isOnComputer =
    Activity()
        .callObjectMethod("getPackageManager", "()Landroid/content/pm/PackageManager;")
        .callMethod<jboolean>("hasSystemFeature", "(Ljava/lang/String;)Z",
                              Text("com.google.android.play.feature.HPE_EXPERIENCE").object());

} // namespace
