/*
 * Compares key derivation, encryption and hashing with results from other programs, so that both
 * sides can read each other's data, and checks that malformed input is refused.
 */
#include "utils/storage/AESHasher.h"

#include <gtest/gtest.h>

#include "utils/storage/MD5Hash.h"

using namespace KippoUtils;

// The expected values are those of the commands `openssl kdf`, `openssl enc` and `md5sum`.
namespace {

TEST(AESHasherTest, AgreesWithOtherPrograms) {
  const AESHasher::Key key = AESHasher::GetHashKey("frogs hop", "sälz");
  EXPECT_EQ(key, (AESHasher::Key{0xB8, 0xA1, 0x2F, 0x9B, 0x9B, 0x16, 0xF5, 0xCF, 0xE0, 0x92, 0xC7, 0xD1, 0x55,
                                 0xD6, 0x49, 0x37}));
  struct Case {
    std::string Text;
    size_t Padding;
    const char* Encrypted;
  };
  // Texts are filled with zero bytes up to whole blocks of 16: 17 letters take 32 bytes, which
  // leaves 15. The ä counts as two bytes, so the last text has 41 and gets 7 more.
  for (const Case& one : {Case{"", 0, ""},
                          {"sixteen letters!", 0, "Z8rKoSkGxopJ56gm/bufZw=="},
                          {"seventeen letters", 15, "zS6MtNyV4YOIjSNTiwCpFe7lEgvqNlKUuHlqTGQyD8I="},
                          {"three blocks, with a bär in the last one", 7,
                           "rF4FJeHpmvHrtULgPeKcck4FQm+qRCi8mQyexMYrQsouMlbEA6wz/zZ2PFmSRJum"}}) {
    EXPECT_EQ(AESHasher::Encrypt(key, one.Text), one.Encrypted);
    // Decrypt leaves the filling on the text, so callers have to deal with it.
    EXPECT_EQ(AESHasher::Decrypt(key, one.Encrypted), one.Text + std::string(one.Padding, '\0'));
  }
  // With a byte below 16.
  EXPECT_EQ(MD5Hash::Hash("a"), "0cc175b9c0f1b6a831c399e269772661");
}

TEST(AESHasherTest, RefusesWhatItCannotHaveMade) {
  // Among them are valid base64 of only three bytes, which is no whole block, a text that lacks
  // its last sign, and one with a character outside the alphabet.
  for (const char* text : {"=", "====", "Z8rK", "Z8rKoSkGxopJ56gm/bufZw=", "Z8rKoSkGxopJ56gm!bufZw=="})
    EXPECT_THROW(AESHasher::Decrypt(AESHasher::Key(), text), std::invalid_argument) << text;
}

}  // namespace
