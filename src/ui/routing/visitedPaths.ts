/** The router numbers the entries of the tab's history from 0, and keeps the numbers through a reload. */
export const historyPosition = (): number => history.state?.idx ?? 0;

const keyOf = (position: number) => `visitedPath-${position}`;

/** The browser does not tell where Back leads, so each entry's path is noted. */
export const noteVisit = (pathname: string) => sessionStorage.setItem(keyOf(historyPosition()), pathname);

export const previousPath = () => sessionStorage.getItem(keyOf(historyPosition() - 1)) ?? undefined;
