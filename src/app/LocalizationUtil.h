#pragma once

#include "localization/references/LocalizedStringReference.h"

// The app's own texts. The value is the answer when no table has the key:
//
//   m_Title->SetText(LocalizationUtil::GetString("Gate.Title", "For parents"));
namespace KippoApp::LocalizationUtil {

// Loaded on first use. Null when the app was built without it.
KippoLocalization::LocalizedStringReference* GetLocalizedStringReference();

std::string GetString(std::string_view key, std::string_view value,
                      const KippoLocalization::LookupLanguages& locale = {});
std::string GetStringFormat(std::string_view key, std::string_view value,
                            KippoLocalization::LocalizedStringReference::FormatArguments arguments,
                            const KippoLocalization::LookupLanguages& locale = {});

}  // namespace KippoApp::LocalizationUtil
