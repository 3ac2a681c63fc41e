// Links, shortcuts and notifications, which Android passes to the game as "intents", and texts that the player shares.
#include "platform/AppShortcuts.h"
#include "platform/DeepLink.h"
#include "platform/FrameLoop.h"
#include "platform/Json.h"
#include "platform/Preferences.h"
#include "platform/PushMessages.h"
#include "platform/Sharing.h"
#include "platform/android/Java.h"
#include <QtCore/private/qandroidextras_p.h> // the only way that Qt offers to new intents and to most permissions

using namespace Java;

namespace {

constexpr char shortcutType[] = "shortcut"; // the entry of an intent that names the chosen shortcut

QString Entry(const QJniObject &entries, const QString &name) {
    return entries.callObjectMethod("getString", "(Ljava/lang/String;)Ljava/lang/String;", Text(name).object())
        .toString();
}

void Open(const QJniObject &intent) {
    const QJniObject entries = intent.callObjectMethod("getExtras", "()Landroid/os/Bundle;");
    if (!entries.isValid()) return;
    const QString link = Entry(entries, "link"); // see LinkActivity
    if (!link.isEmpty()) DeepLink::Activated(link);
    const QString shortcut = Entry(entries, shortcutType);
    if (!shortcut.isEmpty()) AppShortcuts::Chosen(shortcut);

    // When the player taps a notification, Firebase adds its data, and some entries of its own.
    if (Entry(entries, "google.message_id").isEmpty()) return;
    json::object data;
    const QJniObject names =
        entries.callObjectMethod("keySet", "()Ljava/util/Set;").callObjectMethod("iterator", "()Ljava/util/Iterator;");
    while (names.callMethod<jboolean>("hasNext")) {
        const QString name = names.callObjectMethod("next", "()Ljava/lang/Object;").toString();
        if (!name.startsWith("google.") && !name.startsWith("gcm.") && name != "from" && name != "collapse_key")
            data[name.toStdString()] = Entry(entries, name).toStdString();
    }
    PushMessages::Opened(data);
}

// Receives the intents that arrive while the game runs, on Android's thread.
struct Listener : QtAndroidPrivate::NewIntentListener {
    Listener() { QtAndroidPrivate::registerNewIntentListener(this); }
    bool handleNewIntent(JNIEnv *, jobject intent) override {
        FrameLoop::Post([intent = QJniObject(intent)] { Open(intent); });
        return false; // others may listen, too
    }
};

void Offer(const QString &list) {
    const QJniObject activity = Activity(), package = activity.callObjectMethod<jstring>("getPackageName");
    const QJniObject apps = activity.callObjectMethod("getPackageManager", "()Landroid/content/pm/PackageManager;");
    const QJniObject files = activity.callObjectMethod("getResources", "()Landroid/content/res/Resources;");
    const QJniObject shortcuts("java/util/ArrayList");
    const JsonPtr document = ParseJson(list.toStdString());
    ForEach(Node(document)["shortcuts"], [&](Node shortcut) {
        const QJniObject type = Text(ConvertJson::ToString(shortcut["type"]));
        const QJniObject intent = apps.callObjectMethod(
            "getLaunchIntentForPackage", "(Ljava/lang/String;)Landroid/content/Intent;", package.object());
        intent.callObjectMethod("putExtra", "(Ljava/lang/String;Ljava/lang/String;)Landroid/content/Intent;",
                                Text(shortcutType).object(), type.object());
        const jint image =
            files.callMethod<jint>("getIdentifier", "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)I",
                                   Text(ConvertJson::ToString(shortcut["image"]).toLower()).object(),
                                   Text("drawable").object(), package.object());
        const QJniObject icon = QJniObject::callStaticObjectMethod(
            "android/graphics/drawable/Icon", "createWithResource",
            "(Ljava/lang/String;I)Landroid/graphics/drawable/Icon;", package.object(), image);

        const QJniObject builder("android/content/pm/ShortcutInfo$Builder",
                                 "(Landroid/content/Context;Ljava/lang/String;)V", activity.object(), type.object());
        const auto set = [&](const char *name, const char *kind, const QJniObject &value) {
            const QByteArray signature = QByteArray("(L") + kind + ";)Landroid/content/pm/ShortcutInfo$Builder;";
            builder.callObjectMethod(name, signature, value.object());
        };
        set("setShortLabel", "java/lang/CharSequence", Text(ConvertJson::ToString(shortcut["title"])));
        set("setIcon", "android/graphics/drawable/Icon", icon);
        set("setIntent", "android/content/Intent", intent);
        const QJniObject info = builder.callObjectMethod("build", "()Landroid/content/pm/ShortcutInfo;");
        shortcuts.callMethod<jboolean>("add", "(Ljava/lang/Object;)Z", info.object());
    });
    Service("shortcut").callMethod<jboolean>("setDynamicShortcuts", "(Ljava/util/List;)Z", shortcuts.object());
}

void Share(const QString &text) {
    const QJniObject intent("android/content/Intent", "(Ljava/lang/String;)V",
                            Text("android.intent.action.SEND").object());
    intent.callObjectMethod("setType", "(Ljava/lang/String;)Landroid/content/Intent;", Text("text/plain").object());
    intent.callObjectMethod("putExtra", "(Ljava/lang/String;Ljava/lang/String;)Landroid/content/Intent;",
                            Text("android.intent.extra.TEXT").object(), Text(text).object());
    const QJniObject choice = QJniObject::callStaticObjectMethod(
        "android/content/Intent", "createChooser",
        "(Landroid/content/Intent;Ljava/lang/CharSequence;)Landroid/content/Intent;", intent.object(), jobject());
    Activity().callMethod<void>("startActivity", "(Landroid/content/Intent;)V", choice.object());
}

// Android asks twice at most. After that, only its own settings can change the answer. From a game that nobody has
// opened for months, it takes the permission away; then the player is asked again.
void AskToNotify(bool isAtSettings) {
    static constexpr char asked[] = "askedToNotify", permission[] = "android.permission.POST_NOTIFICATIONS";
    Preferences &preferences = Preferences::Plain();
    if (Service("notification").callMethod<jboolean>("areNotificationsEnabled")) return preferences.Delete(asked);
    const QJniObject activity = Activity();
    const bool isFirst = !preferences.Has(asked);
    const bool isRefusedOnce = activity.callMethod<jboolean>("shouldShowRequestPermissionRationale",
                                                             "(Ljava/lang/String;)Z", Text(permission).object());
    if (!isAtSettings && (!isFirst || isRefusedOnce)) return;
    if (QNativeInterface::QAndroidApplication::sdkVersion() >= 33 && (isFirst || isRefusedOnce)) {
        preferences.Set(asked, 1);
        QtAndroidPrivate::requestPermission(permission);
    } else if (isAtSettings) {
        const QJniObject settings("android/content/Intent", "(Ljava/lang/String;)V",
                                  Text("android.settings.APP_NOTIFICATION_SETTINGS").object());
        settings.callObjectMethod("putExtra", "(Ljava/lang/String;Ljava/lang/String;)Landroid/content/Intent;",
                                  Text("android.provider.extra.APP_PACKAGE").object(),
                                  activity.callObjectMethod<jstring>("getPackageName").object());
        activity.callMethod<void>("startActivity", "(Landroid/content/Intent;)V", settings.object());
    }
}

Listener listener;
const Subscription subscriptions[] = {AppShortcuts::Offered.Subscribe(Offer), Sharing::Requested.Subscribe(Share),
                                      PushMessages::PermissionNeeded.Subscribe(AskToNotify)};
const bool started =
    (FrameLoop::Post([] { Open(Activity().callObjectMethod("getIntent", "()Landroid/content/Intent;")); }), true);

} // namespace
