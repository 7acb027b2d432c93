/**
 * A device numbers a new item itself, and may take a minute to list it. Until then the item can't be opened, changed or chosen, and
 * its list is read again this often, in ms. Takes the numbers of the items.
 */
export const pollUntilNumbered = (numbers: unknown[] | undefined) => (numbers?.includes(undefined) ? 10_000 : 0);
