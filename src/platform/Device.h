// What the game asks of the device it runs on. A phone's build replaces Device.cpp.
#pragma once
#include "platform/Event.h"
#include "platform/Observable.h"
#include <QMargins>
#include <QString>

namespace Device {

QString UniqueId();       // the same for every start on this device
QString PackageId();      // the application's identifier
QString SystemLanguage(); // its English name: "English", "German"
QString Country();        // two letters, by the device's time zone; empty when that tells nothing
void KeepScreenOn();
void MoveToBackground();

struct Hardware {
    float graphicsMemory = 0, shaderLevel = 0;        // MB; 50 for what a current desktop offers
    float systemMemory = 0;                           // MB
    float processorCount = 0, processorFrequency = 0; // MHz
    QString name, system;
};
const Hardware &GetHardware();

// In MB: what the game has taken of the system and uses of it, and what the device has and could still give.
struct Memory {
    std::int64_t reserved = 0, allocated = 0, total = 0, available = 0;
};
Memory GetMemory();

// What notches and system bars cover of the window, in its pixels. Nothing on a desktop.
extern Observable<QMargins> CoveredEdges;
// How much of the window's foot the keyboard on the screen covers, in its pixels. The field that is typed into stays
// above it; the system must not push the window up as well.
extern Observable<int> KeyboardHeight;

void SetFrameRate(int framesPerSecond); // of the windows that open from now on

} // namespace Device

// Short vibrations. Whatever can vibrate subscribes to Requested; a desktop can't.
namespace Haptics {

enum class Pattern { Selection, Light, Success, Failure };
extern Event<Pattern> Requested;

} // namespace Haptics

// Message boxes outside of the game's own screens. Whoever draws them subscribes to Requested.
namespace NativeDialog {

struct Message {
    QString title, text, button;
    std::function<void()> onClosed = {}; // by that button
    QString cancelButton = {};           // a second one
    std::function<void()> onCancelled = {};
};
extern Event<const Message &> Requested;
void Show(Message message);

} // namespace NativeDialog

// Whether the internet can be reached.
namespace Reachability {

enum class Status { Offline, PendingVerification, Error, Mismatch, NetVerified };
const char *NameOf(Status status);
Observable<Status> &Current();
void VerifyAgain();
inline bool isNeeded = true; // not by who plays on this device's own server

} // namespace Reachability
