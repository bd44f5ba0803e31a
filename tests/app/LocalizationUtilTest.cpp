/*
 * Sets the current locale from a dozen device names in turn and compares the text that a key then
 * yields with the one written here. The device's name is first turned into an identifier, and that
 * becomes the current locale, which the later lookups share. One lookup passes its own locale
 * instead, and the last one formats a default for a key that is not there.
 */
#include "app/LocalizationUtil.h"

#include <gmock/gmock.h>

#include "engine/frame/World.h"
#include "localization/DeviceLocale.h"
#include "tests/RecordedLog.h"

using namespace KippoApp;
using KippoLocalization::DeviceLocale;
using KippoLocalization::Locale;

namespace {

TEST(AppLocalizationUtilTest, EachFamilyReadsItsLanguageOrEnglish) {
  Engine::World world;
  Engine::Testing::RecordedLog log;
  const char* gate = "AgeVerificationParentalLock.Title.Text";
  const char* offline = "NavigateToErrorSceneController.Error.Text.OdrErrorNoInternet";
  struct Case {
    const char *Device, *Key, *Text;
  };
  for (const Case& c : {Case{"en_GB.UTF-8", gate, "Are you a grown-up?"},
                        {"de_AT.UTF-8", gate, "Bist du erwachsen?"},
                        {"es_MX", gate, "¿Eres mayor de edad?"},
                        {"fr_CA", offline, "Oups\u00a0! Pas de connexion Internet."},
                        {"ja_JP", gate, "おとなの方ですか？"},
                        {"pt_BR", gate, "Você é gente grande?"},
                        {"pt_PT", offline, "Ops! Sem conexão com a internet."},
                        {"ru_RU", offline, "Ой! Нет подключения к интернету."},
                        {"zh_CN", gate, "你是大人吗？"},
                        {"zh_TW", gate, "你是大人嗎？"},
                        {"zh_HK", offline, "哎呀，沒有網路連線！"},
                        {"fi_FI", offline, "Oops. No internet connection!"}}) {
    Locale::SetCurrent(Locale(DeviceLocale::ToIdentifier(c.Device)));
    EXPECT_EQ(LocalizationUtil::GetString(c.Key, "none"), c.Text) << c.Device;
  }
  EXPECT_EQ(LocalizationUtil::GetString(gate, "none", Locale("de")), "Bist du erwachsen?");
  // Taken before the lookup of Nowhere, so whatever that one logs is not judged here.
  EXPECT_THAT(log.Take(), testing::IsEmpty());
  // The missing key yields the default, which is then formatted: 85 in four digits gives 0085, and
  // the brace that never closes stays as it is.
  EXPECT_EQ(LocalizationUtil::GetStringFormat("Nowhere", "{0:D4} {1", {85}), "0085 {1");
}

}  // namespace
