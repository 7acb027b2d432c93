/** The service leaves out an empty text, but records are sorted, searched and chosen by their names. */
export const withNames = <Page extends { items: { name: string }[] }>(page: Page): Page => ({
  ...page,
  items: page.items.map((item) => (item.name === undefined ? { ...item, name: "" } : item)),
});
