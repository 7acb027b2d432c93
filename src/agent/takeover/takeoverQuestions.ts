/** Null: not answered yet. */
export type TakeoverAnswers = Record<"newDealer" | "newCustomer" | "keysteadInstalled", "yes" | "no" | null>;

export const takeoverQuestionDefaults: TakeoverAnswers = { newDealer: null, newCustomer: null, keysteadInstalled: null };

type Recommendation = { matcher: Partial<TakeoverAnswers>; displayMessage: string; disabled?: boolean };

/** The first that matches holds. */
const takeoverRecommendations: Recommendation[] = [
  {
    matcher: { newDealer: "yes", newCustomer: "no" },
    displayMessage:
      "These devices are already in your account, so no takeover is needed.\nTransfer them to this location from their device list.",
    disabled: true,
  },
  {
    matcher: { keysteadInstalled: "yes" },
    displayMessage: "Back up the Keystead project before you continue.\nAfter the takeover, check the customer's Keystead account.",
  },
  {
    matcher: { newCustomer: "yes" },
    displayMessage: "Continue with the takeover.\nAfterwards, review who has access to this location.",
  },
];

export function recommendationFor(answers: TakeoverAnswers) {
  return takeoverRecommendations.find(({ matcher }) =>
    Object.entries(matcher).every(([name, answer]) => answers[name as keyof TakeoverAnswers] === answer),
  );
}
