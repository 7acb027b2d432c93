import { expect, it } from "vitest";
import { withStepDefaults } from "./withStepDefaults";

it("fills only what a step leaves open", () => {
  const [step] = withStepDefaults([{ title: "Questions", canClickNext: false, canClickBack: null, nextButtonText: "" }]);
  expect(step).toMatchObject({ title: "Questions", canClickNext: false, canClickBack: true, nextButtonText: "", backButtonText: "Back" });
});
