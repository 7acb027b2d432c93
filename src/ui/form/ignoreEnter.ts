import type { KeyboardEvent } from "react";

/** The `onKeyDown` of a field, such as a search, that stands in a form without being one of its values: Enter would submit it. */
export function ignoreEnter(event: KeyboardEvent) {
  if (event.key === "Enter") event.preventDefault();
}
