// Functions and properties of the device that the game runs on.
#pragma once
#include "platform/Event.h"
#include "platform/Observable.h"
#include <QMargins>
#include <QString>

namespace Device {

QByteArray SystemId();    // the system's own identifier of this device; empty if it has none
QString UniqueId();       // the same for every start on this device
QString PackageId();      // the application's identifier
QString SystemLanguage(); // its English name: "English", "German"
QString Country();        // two-letter country code, from the device's time zone; empty if unknown
QString Model();          // the phone's maker and model; on a desktop, the kind of processor
void KeepScreenOn();
// Whether swipes from the left and right edge are the game's. Phones without buttons have their back key there.
void TakeSideSwipes(bool taken);
void MoveToBackground();

struct Hardware {
    float graphicsMemory = 0, shaderLevel = 0;        // MB; 50 on a current desktop
    float systemMemory = 0;                           // MB
    float processorCount = 0, processorFrequency = 0; // MHz
    QString name, system;
};
const Hardware &GetHardware();

// In MB: memory that the game has reserved and allocated, and the device's total and available memory.
struct Memory {
    std::int64_t reserved = 0, allocated = 0, total = 0, available = 0;
};
Memory GetMemory();

// Margins of the window that notches and system bars cover. Zero on a desktop. Like KeyboardHeight, they are in units
// of QWindow::size(), which are Android's pixels divided by devicePixelRatio().
extern Observable<QMargins> CoveredEdges;
// Height of the part of the window that the on-screen keyboard covers. The game itself keeps the focused field above
// it, so the system must not move the window.
extern Observable<int> KeyboardHeight;

void SetFrameRate(int framesPerSecond); // applies to windows opened from now on

} // namespace Device

// Short vibrations. A platform back end subscribes to Requested; a desktop can't vibrate.
namespace Haptics {

enum class Pattern { Selection, Light, Success, Failure };
inline Event<Pattern> Requested;

} // namespace Haptics

// Message boxes outside the game's own screens. Their implementation subscribes to Requested.
namespace NativeDialog {

struct Message {
    QString title, text, button;
    std::function<void()> onClosed = {}; // closed by `button`
    QString cancelButton = {};           // optional second button
    std::function<void()> onCancelled = {};
};
inline Event<const Message &> Requested;
void Show(Message message);

} // namespace NativeDialog

// Whether the internet can be reached.
namespace Reachability {

enum class Status { Offline, PendingVerification, Error, Mismatch, NetVerified };
const char *NameOf(Status status);
Observable<Status> &Current();
void VerifyAgain();
inline bool isNeeded = true; // false if the game server runs on this device

} // namespace Reachability
