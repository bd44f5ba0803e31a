/*
 * Samples the view transitions at fixed points of their time and checks which labels a view
 * repaints without bold. Each transition is a task that the view runs, and its effect is read back
 * as alpha, height and scale.
 */
#include "app/views/View.h"

#include "app/views/TransitionUtil.h"
#include "engine/ui/Label.h"
#include "localization/Locale.h"
#include "tests/ui/CanvasFixture.h"

using namespace Engine;
using namespace KippoApp;
using KippoLocalization::Language;
using KippoLocalization::Locale;

namespace {

struct ViewTest : CanvasFixture {
  View& view = Add<View>();

  // Its alpha, its height above the middle, and its scale.
  Vector3 GetLook() const {
    const Transform& transform = view.GetTransform();
    return {view.GetGroup().GetAlpha(), transform.GetLocalPosition().Y, transform.GetLocalScale().X};
  }
};

TEST_F(ViewTest, TransitionsLeadFromTheirStartToTheirEnd) {
  struct Case {
    FrameTask (*Transition)(View&, bool);
    float Duration;
    Vector3 Start, Quarter, ThreeQuarters, End;
  };
  // FadeIn eases out by a cubic curve: after a quarter of the time its alpha is 1 - 0.75³ = 0.578.
  // SlideOut has the values of SlideIn in reverse.
  const Case cases[] = {
      {TransitionUtil::FadeIn, 0.3f, {0, 0, 1}, {0.578f, 0, 1}, {0.984f, 0, 1}, {1, 0, 1}},
      {TransitionUtil::FadeOut, 0.3f, {1, 0, 1}, {0.422f, 0, 1}, {0.016f, 0, 1}, {0, 0, 1}},
      {TransitionUtil::PopIn, 0.7f, {0, 0, 0.7f}, {0.995f, 0, 1.033f}, {1, 0, 0.9985f}, {1, 0, 1}},
      {TransitionUtil::PopOut, 0.7f, {1, 0, 1}, {1, 0, 0.667f}, {0.579f, 0, 0.7015f}, {0, 0, 0.7f}},
      {TransitionUtil::SlideIn, 0.3f, {0, -40, 1}, {0.756f, -16.875f, 1}, {1, -0.625f, 1}, {1, 0, 1}},
      {TransitionUtil::SlideOut, 0.3f, {1, 0, 1}, {1, -0.625f, 1}, {0.756f, -16.875f, 1}, {0, -40, 1}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(&c - cases);
    // Off the middle in both directions, as a transition has to set the place itself.
    view.GetTransform().SetLocalPosition({30, 70});
    TaskHandle task = view.StartTask(c.Transition(view, true));
    EXPECT_EQ(GetLook(), c.Start);
    world.RunFrame(c.Duration / 4);
    EXPECT_THAT(GetLook(), IsAbout(c.Quarter));
    world.RunFrame(c.Duration / 4);
    world.RunFrame(c.Duration / 4);
    EXPECT_THAT(GetLook(), IsAbout(c.ThreeQuarters));
    // This passes the end of either duration, but the task needs one more frame to finish.
    world.RunFrame(0.3);
    EXPECT_TRUE(task.IsRunning());
    Run();
    EXPECT_FALSE(task.IsRunning());
    EXPECT_EQ(GetLook(), c.End);
    EXPECT_EQ(view.GetTransform().GetLocalPosition().X, 0);

    // Without animation the end is reached within StartTask, whatever the look was before.
    view.GetGroup().SetAlpha(0.5f);
    EXPECT_FALSE(view.StartTask(c.Transition(view, false)).IsRunning());
    EXPECT_EQ(GetLook(), c.End);
  }
}

TEST_F(ViewTest, LettersArePlainForThoseWhoReadJapaneseOrChineseFirst) {
  SceneObject& hidden = SceneObject::Create("Hidden", &view.GetSceneObject());
  hidden.SetActive(false);
  Label& label = hidden.AddComponent<Label>();
  struct Case {
    const char *First, *Second;
    FontStyle Style;
  };
  // Japanese in second place makes letters plain after Spanish but not after English, and "jam"
  // must not be taken for "ja".
  for (const Case& c : {Case{"es", "ja", FontStyle::Normal}, Case{"zh-Hant", "de", FontStyle::Normal},
                        Case{"en", "ja", FontStyle::Bold}, Case{"jam", "pt-BR", FontStyle::Bold}}) {
    // An earlier round may have left it plain.
    label.SetStyle(FontStyle::Bold);
    Locale::SetCurrent(Locale(c.First, {Language(c.First), Language(c.Second)}));
    view.Repaint();
    EXPECT_EQ(label.GetStyle(), c.Style) << c.First;
  }
}

}  // namespace
