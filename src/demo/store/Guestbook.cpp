/*
 * Keeps a small record of visits and taps in the store and shows it as text and as the object's
 * place. OnStart counts the visit, and OnFrame stores each new touch. Both then call
 * ShowStoredValues, which reads everything back, so the page shows what the store really holds.
 * The footnote takes another way, through a second thread and the dispatcher.
 */
#include "demo/store/Guestbook.h"

#include <thread>

#include "demo/choir/Touches.h"
#include "engine/core/Log.h"
#include "engine/scene/Transform.h"
#include "localization/Locale.h"
#include "utils/device/AndroidDiskUtil.h"
#include "utils/storage/AndroidStorage.h"
#include "utils/threads/MainThreadDispatcher.h"

using namespace Engine;
using namespace KippoUtils;

namespace Demo {
namespace {

constexpr char Visits[] = "demo.visits", LastVisit[] = "demo.lastVisit", Taps[] = "demo.taps", X[] = "demo.x",
               Y[] = "demo.y";

void CountOneMore(const char* key) {
  // A key that is not there yet counts as 0, so the first call stores 1.
  AndroidStorage::WriteIntToStore(key, AndroidStorage::ReadIntFromStore(key, 0) + 1);
}

}  // namespace

void Guestbook::Declare(ClassBuilder& c) {
  c.Field("Page", &Guestbook::m_Page);
  c.Field("Footnote", &Guestbook::m_Footnote);
}

void Guestbook::OnStart() {
  // The old time has to be read before it is overwritten below. On the first visit there is none,
  // and the text stays "never".
  if (AndroidStorage::StoreContainsKey(LastVisit)) {
    // Without the country: "de-AT" would count as a language that the app does not speak.
    KippoLocalization::Language language(KippoLocalization::Locale::GetCurrent().GetLanguageCode());
    m_LastVisit = DateTimeUtil::ToLocalizedString(AndroidStorage::ReadDateTimeFromStore(LastVisit, {}),
                                                  language, "f", true);
  }
  AndroidStorage::WriteDateTimeToStore(LastVisit, DateTimeUtil::Now());
  CountOneMore(Visits);
  ShowStoredValues();
  WriteFootnoteFromAnotherThread();
}

void Guestbook::OnFrame() {
  for (const SceneTouch& touch : GetTouches()) {
    // A touch that is held or moved is seen in many frames but counts once.
    if (!touch.IsNew) continue;
    AndroidStorage::WriteDoubleToStore(X, touch.Position.X);
    AndroidStorage::WriteDoubleToStore(Y, touch.Position.Y);
    CountOneMore(Taps);
    ShowStoredValues();
  }
}

void Guestbook::ShowStoredValues() {
  Vector3 position = GetTransform().GetLocalPosition();
  // Until the first tap is stored, the object stays where the scene put it.
  position.X = static_cast<float>(AndroidStorage::ReadDoubleFromStore(X, position.X));
  position.Y = static_cast<float>(AndroidStorage::ReadDoubleFromStore(Y, position.Y));
  GetTransform().SetLocalPosition(position);
  int visits = AndroidStorage::ReadIntFromStore(Visits, 0), taps = AndroidStorage::ReadIntFromStore(Taps, 0);
  m_Page->SetText(Format("Visit {0}, taps so far: {1}\nLast here: {2}", visits, taps, m_LastVisit));
  Log::Message(this, "Guestbook: visit {0} taps {1} at {2:F1} {3:F1}", visits, taps, position.X, position.Y);
}

void Guestbook::WriteFootnoteFromAnotherThread() {
  // The text is made before the thread starts, so the thread only has to pass it on. 2500000000
  // free bytes are shown as 2.5 GB.
  std::string text = !AndroidStorage::IsSupported()
                         ? "Kept in the preferences only"
                         : Format("Kept on the external storage, which has {0:F1} GB free",
                                  static_cast<double>(AndroidDiskUtil::AvailableBytes(true)) / 1e9);
  // Waiting for the thread keeps every play the same.
  std::thread([footnote = m_Footnote, text] {
    // The join waits for this call only. The text itself is set when the dispatcher runs the
    // function.
    MainThreadDispatcher::Enqueue([footnote, text] {
      // The footnote may be destroyed before its turn comes.
      if (!footnote) return;
      footnote->SetText(text);
      Log::Message(footnote.Get(), "Footnote: {0}", text);
    });
  }).join();
}

}  // namespace Demo

ENGINE_CLASS(Demo::Guestbook)
