/** How many of the application's own entries lie behind this one. None for a screen that was opened by its address. */
export const historyDepth = (): number => history.state?.idx ?? 0;
