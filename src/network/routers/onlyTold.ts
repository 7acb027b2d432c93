/** A form gives each of its fields a value. What the router has not told of an entry stays untold until somebody edits it. */
export function onlyTold<Values extends object>(entered: Values, stored: object | undefined, edited: object = {}): Values {
  if (!stored) return entered;
  return Object.fromEntries(Object.entries(entered).filter(([name]) => name in stored || name in edited)) as Values;
}
