// The basis of all tests: a Qt application without a display, a data folder of its own, and a clock that stands still.
#pragma once
#include "platform/FrameLoop.h"
#include <QStringList>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

// A test with a clock that it advances itself. It leaves no files, settings, player or routines to the next one.
class GameTest : public testing::Test {
  protected:
    GameTest();
    ~GameTest() override;
    FrameLoop::ManualTime time;
};

// Errors that the crash log has received since the test began.
const QStringList &ReportedErrors();

// Qt's and our own warnings, such as those of a QML file.
const QStringList &Warnings();
void ClearWarnings();

void PrintTo(const QString &text, std::ostream *out);
