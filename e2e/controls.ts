import type { Page } from "playwright-core";

/** Finds what a screen holds by its role and its whole name. */
export function controlsOf(page: Page) {
  const named = (role: Parameters<Page["getByRole"]>[0]) => (name: string) => page.getByRole(role, { name, exact: true });
  return { button: named("button"), link: named("link"), heading: named("heading"), field: named("textbox") };
}
