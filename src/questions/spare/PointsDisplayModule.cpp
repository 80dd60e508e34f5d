/*
 * Keeps a label on the series' score. ResetModule writes 0 and each state change writes the
 * TotalScore it carries, so the module holds no count of its own and follows whoever fills
 * QuestionData.
 */
#include "engine/canvas/Text.h"
#include "questions/modular/QuestionModule.h"
#include "services/texts/Localisation.h"

namespace vexmo::questions {

// A label with the score so far.
class PointsDisplayModule : public QuestionModule {
 public:
  void ResetModule() override { ShowPoints(0); }
  void OnStateChange(const QuestionData& data) override { ShowPoints(data.TotalScore); }

  static constexpr auto Fields() { return FieldTable(Field("text", &PointsDisplayModule::_text)); }

 private:
  void ShowPoints(int points) {
    _text->Content = services::Localisation::Text("RATING_POINTS") + ": " + std::to_string(points);
  }

  Ref<Text> _text;
};

const Register<PointsDisplayModule> registered;

}  // namespace vexmo::questions
