/*
 * Describes one group and two switches of the settings page, with a title key and translations for
 * each. The functions keep no state, so iOSSettingsAttribute can put off the call until the first
 * question and store the result.
 */
#include "project/settings/iOSSettingsPage.h"

namespace KippoApp::Content {

iOSSettingsGroupConfig iOSSettingsGroupGeneral::GetiOSSettingsGroupConfig() {
  // GetConfig takes a config equal to an empty one as not yet asked for. This one has content, so
  // it is built once per attribute.
  return {999,
          "General.Title",
          {{"en", "Settings"},
           {"de", "Einstellungen"},
           {"fr", "Paramètres"},
           {"ja", "設定"},
           {"ru", "Настройки"},
           {"zh-Hans", "设定"},
           {"zh-Hant", "設定"},
           {"es", "Configuraciones"},
           {"pt-BR", "Configurações"}}};
}

iOSToggleSwitchConfig iOSSettingsGroupGeneral::GetiOSToggleSwitchConfig_KippoNews() {
  // The leading true is the default value. If a language were listed twice, std::map would keep
  // the first title.
  return {true,
          "General.News",
          {{"en", "Kippo News"},
           {"de", "Kippo-Neuigkeiten"},
           {"fr", "Nouvelles Kippo"},
           {"ja", "Kippoニュース"},
           {"ru", "Новости Kippo"},
           {"zh-Hans", "Kippo新闻"},
           {"zh-Hant", "Kippo新聞"},
           {"es", "Novedades de Kippo"},
           {"pt-BR", "Novidades Kippo"}}};
}

iOSToggleSwitchConfig iOSSettingsGroupGeneral::GetiOSToggleSwitchConfig_ForParents() {
  return {true,
          "General.ForParents",
          {{"en", "For Parents"},
           {"de", "Für Eltern"},
           {"fr", "Pour les parents"},
           {"ja", "大人の方へ"},
           {"ru", "Родителям"},
           {"zh-Hans", "父母专用"},
           {"zh-Hant", "家長專用"},
           {"es", "Para los padres"},
           {"pt-BR", "Para os pais"}}};
}

}  // namespace KippoApp::Content
