#include "LocalizationTest.h"
#include "localization/Accessors.h"
#include "localization/ScriptLocalization.h"
#include <QRegularExpression>

using testing::ElementsAre;

TEST(TranslationFileTest, ReadsCellsAsSpreadsheetsWriteThem) {
    const auto file = TranslationFile::Read("Key,Type,Desc,English [en],$Klingon,French[fr],,Latin\n"
                                            "Plain,Text,,Yes,,Oui\n"
                                            "\n"
                                            "Quoted,Text,\"a, b\",\"One, \"\"two\"\"\nthree\",,\"\"\"Non\"\"\",x,y\n"
                                            "Default/Set\\Term ,Text,,First,,Premier\n"
                                            "Set/Term,Text,,,,Second\n"
                                            "Empty,Text,,-,,-\n"
                                            "Short,Text\n"
                                            "Tap[touch],Text,,Tap here\n"
                                            "Tap,Text,,Click here,,Clic\n"
                                            "Tap[Controller],Text,,Press A\n"
                                            "Last,Text,,End");
    ASSERT_TRUE(file);
    std::vector<QStringList> languages;
    for (const auto &language : file->Languages())
        languages.push_back({language.name, language.code, language.enabled ? "on" : "off"});
    EXPECT_THAT(languages, ElementsAre(QStringList{"English", "en", "on"}, QStringList{"Klingon", "", "off"},
                                       QStringList{"French", "fr", "on"}, QStringList{"Latin", "la", "on"}));

    const auto text = [&](int language, const char *term) { return file->Text(term, language); };
    EXPECT_EQ(file->Terms().size(), 7);
    EXPECT_EQ(text(2, "Plain"), "Oui");
    EXPECT_EQ(text(0, "Quoted"), "One, \"two\"\nthree");
    EXPECT_EQ(text(2, "Quoted"), "\"Non\"");
    EXPECT_EQ(text(3, "Quoted"), "y");
    EXPECT_EQ(text(0, "Set/Term"), "First");
    EXPECT_EQ(text(2, "Set/Term"), "Second");
    EXPECT_TRUE(text(0, "Empty").isNull());
    EXPECT_TRUE(text(0, "Short").isNull());
    EXPECT_EQ(text(0, "Tap"), "Tap here");
    EXPECT_EQ(text(2, "Tap"), "Clic");
    EXPECT_EQ(text(0, "Last"), "End");
}

// The program knows the positions of its texts, so that it needn't search for them at every start.
TEST_F(LocalizationTest, TheGameFindsItsOwnTexts) {
    const auto file = TranslationFile::Read(shipped_).value();
    const TranslationFile own(shipped_, Localization::shippedRows);
    ASSERT_EQ(own.Terms(), file.Terms());
    for (const QString &term : file.Terms()) EXPECT_EQ(own.Text(term, 3), file.Text(term, 3)) << term.toStdString();
}

TEST(TranslationFileTest, TellsForeignFilesFromDamagedOnes) {
    for (const char *foreign : {"", "<html>Not found</html>", "Name,English\nOk,Yes\n", "Key\nOk\n"})
        EXPECT_FALSE(TranslationFile::Read(foreign)) << foreign;
    EXPECT_THROW(TranslationFile::Read("Key,English\nOk,\"Yes\nCancel,No\n"), std::runtime_error);
}

TEST_F(LocalizationTest, AccessorsReadTheCurrentLanguage) {
    Localization::Import("Key,French [fr],English [en],American English [en-US]\n"
                         "ActionNotCompleted,Raté,Failed,\n"
                         "Off,Éteint,Off,Turned off\n"
                         "Reconnect,Reconnecter,Reconnect,---\n"
                         "2ndBuilderName,Second ouvrier,{AMOUNT} builders,\n"
                         "SuperWonderHowItWorksParticipationRequirementsDescription2,Deux,Two,\n"
                         "Loading,Un moment,,\n");
    Localization::SetLanguage("American English");
    EXPECT_EQ(ScriptLocalization::ActionNotCompleted(), "Failed") << "the same language of another region comes first";
    EXPECT_EQ(ScriptLocalization::Off(), "Turned off");
    EXPECT_EQ(ScriptLocalization::Loading(), "Un moment") << "then any other";
    EXPECT_EQ(ScriptLocalization::Reconnect(), "");
    EXPECT_FALSE(ScriptLocalization::Reconnect().isNull()) << "three hyphens stand for a text without words";
    EXPECT_EQ(ScriptLocalization::_2ndBuilderName(), "{AMOUNT} builders");
    EXPECT_EQ(ScriptLocalization::SuperWonderHowItWorksParticipationRequirementsDesc_2(), "Two");
    EXPECT_EQ(ScriptLocalization::Cancel(), "Cancel") << "what the file lacks is still known to the game itself";

    Localization::SetLanguage("French");
    EXPECT_EQ(ScriptLocalization::ActionNotCompleted(), "Raté");
    EXPECT_EQ(Localization::Text("ActionNotCompleted"), "Raté");
    EXPECT_EQ(ScriptLocalization::Cancel(), "Annuler");
    EXPECT_TRUE(Localization::Text("actionNotCompleted").isNull());
}

TEST_F(LocalizationTest, TheChosenLanguageIsRemembered) {
    EXPECT_TRUE(Localization::HasLanguage("German (Austria)"));
    EXPECT_FALSE(Localization::HasLanguage("Klingon"));
    Localization::SetLanguage("Klingon");
    EXPECT_EQ(Localization::CurrentLanguage().code, "en");

    Localization::SetLanguage("German (Austria)");
    EXPECT_EQ(Localization::CurrentLanguage().code, "de");
    Localization::Import("Key,Spanish [es]\nOk,Sí\n");
    EXPECT_EQ(Localization::CurrentLanguage().code, "es") << "a file without it must do with another";
    Localization::Import("Key,Spanish [es],German [de]\nOk,Sí,Ja\n");
    EXPECT_EQ(ScriptLocalization::Ok(), "Ja");
}

TEST_F(LocalizationTest, ABadFileLeavesTheTextsAlone) {
    EXPECT_FALSE(Localization::Import("<html>Not found</html>"));
    EXPECT_THROW(Localization::Import("Key,English\nOk,\"Yes\n"), std::runtime_error);
    EXPECT_EQ(ScriptLocalization::Cancel(), "Cancel");
    EXPECT_TRUE(Localization::HasLanguage("German"));
}

TEST_F(LocalizationTest, ArabicIsLeftForTheRendererToShape) {
    Localization::Import("Key,Arabic [ar]\nOk,موافق 12\n");
    Localization::SetLanguage("Arabic");
    EXPECT_EQ(ScriptLocalization::Ok(), "موافق 12");
}

TEST_F(LocalizationTest, TurkishCapitalsKeepTheirDots) {
    Localization::SetLanguage("Turkish");
    EXPECT_EQ(Localization::InCapitals("Kralın Eli"), "KRALIN ELİ");
}

// A translator who loses a placeholder or a tag breaks the sentence that the player reads.
TEST_F(LocalizationTest, TranslationsKeepPlaceholdersAndTags) {
    static const QRegularExpression marks(R"(\{RARITY(?=[FMN]\})|\{[^}]*\}|</?\w+[^>]*>|%s)"); // of any gender
    const auto marksOf = [](const QString &text) {
        QStringList found;
        for (const auto &match : marks.globalMatch(text)) found.append(match.captured());
        found.removeDuplicates();
        found.sort();
        return found;
    };
    const auto file = TranslationFile::Read(shipped_).value();
    for (const QString &term : file.Terms()) {
        const QStringList english = marksOf(file.Text(term, 0));
        for (int language = 1; language < static_cast<int>(file.Languages().size()); ++language)
            EXPECT_EQ(marksOf(file.Text(term, language)), english)
                << (file.Languages()[language].name + ' ' + term).toStdString();
    }
}

// Otherwise an Arabic name would turn a German sentence, and an Arabic text would reorder an alliance's tag.
TEST_F(LocalizationTest, NamesAreIsolatedInAllTexts) {
    static const QRegularExpression bareName(R"((?<!\x{2068})\{((PLAYER_|ALLIANCE_)?NAME|PRICE)\}(?![^<{}]*>))");
    const QStringList terms = TranslationFile::Read(shipped_).value().Terms();
    for (const char *language : {"Arabic", "German"}) {
        Localization::SetLanguage(language);
        for (const QString &term : terms)
            EXPECT_FALSE(Localization::Text(term).contains(bareName)) << term.toStdString();
    }
}

// Players whose device speaks none of the game's languages get the first one.
TEST_F(LocalizationTest, EnglishIsTheFirstLanguage) { EXPECT_EQ(Localization::Languages().front().code, "en"); }

TEST_F(LocalizationTest, RefreshesAreMerged) {
    int raised = 0;
    const auto subscription = Localization::TextsChanged.Subscribe([&] { ++raised; });
    Localization::RefreshTexts();
    Localization::RefreshTexts();
    EXPECT_EQ(raised, 0);
    time.Advance(0);
    EXPECT_EQ(raised, 1);
}
