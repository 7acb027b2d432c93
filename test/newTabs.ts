import { vi } from "vitest";

/** Stands in for the empty tabs that the application opens, and notes where each was led. */
export function watchNewTabs() {
  const tabs: { opener: unknown; closed: boolean; link?: { href: string; rel: string } }[] = [];
  vi.spyOn(window, "open").mockImplementation(() => {
    const tab: (typeof tabs)[number] = { opener: window, closed: false };
    const link = { href: "", rel: "", click: () => Object.assign(tab, { link }) };
    tabs.push(tab);
    return Object.assign(tab, {
      close: () => Object.assign(tab, { closed: true }),
      document: { createElement: () => link },
    }) as unknown as Window;
  });
  return tabs;
}
