const REMOVAL = /\b(clear|delete|deny|factory default|format|remove|revoke)\b/i;

/** Whether a menu entry, known by its label, is about something that can't be brought back. */
export const isRemoval = (label: string) => REMOVAL.test(label);

/** The look of a `MenuItem` that removes something, here as in the menus that are drawn from a grid's actions. */
export const removalEntry = { color: "ink.error", "& .MuiListItemIcon-root": { color: "inherit" } };
