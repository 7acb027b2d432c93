/** The texts of one column of a table, top to bottom. Only the rows in view are drawn: about sixteen. */
export const columnTexts = (field: string, scope: ParentNode = document) =>
  [...scope.querySelectorAll(`.rdg-row > [data-field="${field}"]`)].map((cell) => cell.textContent);

export const headerTexts = (scope: ParentNode = document) =>
  [...scope.querySelectorAll("[role=columnheader]")].map((header) => header.textContent).filter(Boolean);

/** The row of a table, or the card, with that row id. */
export function gridRow(id: string | number, scope: ParentNode = document) {
  const row = scope.querySelector<HTMLElement>(`[data-id="${id}"]`);
  if (!row) throw new Error(`No row or card with the id ${id} is drawn`);
  return row;
}
