/** Loads the application anew, which empties every cache; at `path` when given, in place of the current history entry. */
export function reloadPage(path?: string) {
  if (path !== undefined) history.replaceState(null, "", `#${path}`);
  location.reload();
}
