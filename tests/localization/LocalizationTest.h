#pragma once
#include "TestMain.h"
#include "localization/Localization.h"
#include <QFile>

// Starts with the texts that are shipped with the game, in English.
class LocalizationTest : public GameTest {
  protected:
    LocalizationTest() {
        QFile file(":/assets/texts/texts.csv");
        EXPECT_TRUE(file.open(QIODevice::ReadOnly));
        shipped_ = file.readAll();
        Localization::SetLanguage("English");
    }
    QByteArray shipped_;
};
