/** The look of a `MenuItem` that removes something, here as in the menus that are drawn from a grid's actions. */
export const removalEntry = { color: "ink.error", "& .MuiListItemIcon-root": { color: "inherit" } };
