// What every test may lean on: a Qt application without a display, a data folder of its own, and time that stands
// still.
#pragma once
#include "platform/FrameLoop.h"
#include <QStringList>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

// A test with a clock that it moves itself and an empty data folder.
class GameTest : public testing::Test {
  protected:
    GameTest();
    ~GameTest() override;
    FrameLoop::ManualTime time;
};

// What the crash log received since the test began, errors only.
const QStringList &ReportedErrors();

// Qt's and our own warnings, such as those of a QML file.
const QStringList &Warnings();
void ClearWarnings();

void PrintTo(const QString &text, std::ostream *out);
