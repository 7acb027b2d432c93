/** Null: not answered yet. */
export type TakeoverAnswers = Record<"newDealer" | "newCustomer" | "keysteadInstalled", "yes" | "no" | null>;

export const takeoverQuestionDefaults: TakeoverAnswers = { newDealer: null, newCustomer: null, keysteadInstalled: null };
