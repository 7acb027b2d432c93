const LOSS = /\b(clear|delete|deny|factory default|format|remove|revoke)\b/i;

/**
 * Whether a question, known by its title or by what its button says, is about something that can't be brought back.
 * Its button is a filled red one, in every dialog of the application.
 */
export const isRemoval = (text: unknown) => typeof text === "string" && LOSS.test(text);

/** Of a menu's entry that has no colour of its own. */
export const entryColor = (label: string) => (isRemoval(label) ? "error" : "inherit");
