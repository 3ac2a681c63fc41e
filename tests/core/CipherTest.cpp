#include "TestMain.h"
#include "core/utils/Cipher.h"
#include "core/utils/MD5HashGenerator.h"

using namespace Utils;

namespace {

TEST(Cipher, TextsComeBack) {
    for (const QString &text :
         {QString(""), QString("Iron Fist"), QString("Железный кулак 铁拳 😀"), QString(200'000, 'x')}) {
        EXPECT_EQ(Decrypt(Encrypt(text)), text);
        EXPECT_EQ(QString::fromUtf8(DecompressData(CompressData(text))), text);
    }
}

TEST(Cipher, WritesTheFormsThatFilesHold) {
    EXPECT_EQ(Encrypt("").size(), 24);
    // The output of openssl enc -aes-256-cbc with the same key and a zero IV
    EXPECT_EQ(Encrypt("Iron Fist"), "n43hmJiz76NxSUWfqM8CzQ==");
    // Raw Deflate, no header or checksum: every encoder writes so short a text as one final block with fixed codes
    EXPECT_EQ(CompressData("a"), QByteArray::fromHex("4b0400"));
}

TEST(Cipher, DamageIsAnError) {
    EXPECT_THROW(Decrypt("not Base64!"), std::invalid_argument);
    EXPECT_THROW(Decrypt("AAAAAAAAAAAAAAAAAAAAAA=="), std::runtime_error);
    const QByteArray compressed = CompressData("a text that is longer than nothing");
    EXPECT_THROW(DecompressData(compressed.chopped(3)), std::runtime_error);
    EXPECT_THROW(DecompressData("\xff\xff\xff"), std::runtime_error);
    EXPECT_THROW(DecompressData(""), std::runtime_error);
}

TEST(Cipher, Digests) {
    EXPECT_EQ(GenerateMD5("abc"), "900150983CD24FB0D6963F7D28E17F72");
    EXPECT_EQ(HashEmailForGravatar("Ann@Example.com"), HashEmailForGravatar("ann@example.com"));
    EXPECT_EQ(HashEmailForGravatar("abc"), "900150983cd24fb0d6963f7d28e17f72");

    const QStringList north = {"North", "1"}, south = {"South", "1"};
    EXPECT_EQ(MD5HashGenerator::GenerateKey(&north).size(), 32);
    EXPECT_NE(MD5HashGenerator::GenerateKey(&north), MD5HashGenerator::GenerateKey(&south));
    EXPECT_THROW(MD5HashGenerator::GenerateKey<QString>(nullptr), std::invalid_argument);
}

TEST(Cipher, DeviceCodesCannotBeGuessed) {
    EXPECT_EQ(ClockToLetters(638400000000000000), "@ieaaaaaaa");
    EXPECT_EQ(ClockToLetters(638712345678901234), "@ihmI4hijamI");
    const FrameLoop::ManualTime sameMoment;
    const QString code = GenerateUniqueCode();
    EXPECT_THAT(code.toStdString(), testing::MatchesRegex("[0-9A-F]{32}"));
    EXPECT_NE(GenerateUniqueCode(), code);
}

} // namespace
