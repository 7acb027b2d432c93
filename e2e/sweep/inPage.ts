// biome-ignore-all lint/performance/useDomNodeTextContent: only the text that is drawn counts

// Each of these functions runs in the page, and can use nothing outside itself.

/** The source of a pattern, since only plain values can be handed to the page. */
export const FAILURE_WORDS = "could not|couldn't|unable to|failed|went wrong|error|try again";

/** What is wrong with the screen as it stands. */
export function visibleFaults(failureWords: string): string[] {
  const shown = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)].filter((element) => element.checkVisibility());
  const isBlank = (area: HTMLElement) =>
    ["", "There is nothing to show here."].includes(area.innerText.trim()) && !area.querySelector("img, canvas, video, iframe, input");
  const faults: string[] = [];

  for (const { innerText } of shown("[role=alert]"))
    if (new RegExp(failureWords, "i").test(innerText)) faults.push(`a failure: ${innerText}`);

  if (shown("main").some(isBlank) && shown("[role=dialog]").length === 0) faults.push("an empty page");
  // The older tab bar draws its screen into the element that follows it.
  const tabScreens = [...shown("[role=tabpanel]"), ...document.querySelectorAll<HTMLElement>("main nav + [style*='display: contents']")];
  if (tabScreens.some((screen) => screen.hasChildNodes() && isBlank(screen))) faults.push("an empty tab");

  for (const { scrollWidth, clientWidth } of shown("html, #page-scroller")) {
    if (scrollWidth > clientWidth) faults.push(`a page ${scrollWidth} px wide in ${clientWidth} px`);
  }
  return faults;
}

export function missingValues(): string[] {
  const shown = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)].filter((element) => element.checkVisibility());
  const texts = [
    document.title,
    ...document.body.innerText.split("\n"),
    ...shown("input:not([type=checkbox], [type=radio]), textarea").map((field) => (field as HTMLInputElement).value),
    ...shown("[aria-label]").map((element) => element.ariaLabel ?? ""),
    ...shown("a[href]").map((link) => link.getAttribute("href") ?? ""),
  ];
  return texts.filter((text) => /\bundefined\b|\bNaN|Invalid Date|\[object Object\]/.test(text)).map((text) => `a missing value: ${text}`);
}

/** The screen's lines of text and the contents of its fields. Every number but 0 is "#", since clocks and counters move on. */
export function shownValues(): string[] {
  const fields = [...document.querySelectorAll<HTMLInputElement>("main input, main textarea")].filter((field) => field.checkVisibility());
  const contentOf = ({ type, checked, value }: HTMLInputElement) => (["checkbox", "radio"].includes(type) ? checked : value);
  const values = [
    ...(document.querySelector("main")?.innerText.split(/[\n\t]/) ?? []),
    ...fields.map((field) => `${field.ariaLabel ?? field.labels?.[0]?.innerText ?? field.name}: ${contentOf(field)}`),
  ];
  return [
    ...new Set(
      values.map((value) =>
        value
          .replaceAll("\u200b", "")
          .trim()
          .replace(/\d{2,}|[1-9]/g, "#"),
      ),
    ),
  ];
}

/** Every kind of element that the screen draws, with its style. What comes from the same components in the same state has the same. */
export function drawnParts(): string {
  const parts = [...document.querySelectorAll("main *, [role=dialog] *")].map((element) => `${element.localName} ${element.className}`);
  return [...new Set(parts)].sort().join();
}

export function offeredSaves(): string[] {
  return [...document.querySelectorAll<HTMLElement>("button:enabled")]
    .filter((button) => button.checkVisibility() && /^(save|apply)\b/i.test(button.innerText))
    .map((button) => button.innerText);
}

export function linkedAddresses(): string[] {
  return [...document.querySelectorAll("a[href^='#/']")].map((link) => link.getAttribute("href")?.slice(1) ?? "");
}

/** Opens the cards that are folded, but no menus, and not the rows of a list. */
export function unfoldCards(): number {
  const folded = document.querySelectorAll<HTMLElement>("main [aria-expanded=false]:not([aria-haspopup], [role=combobox], [role*=grid] *)");
  for (const card of folded) card.click();
  return folded.length;
}

type Row = { path: string; subPaths?: Row[] };
type Fiber = {
  child?: Fiber;
  sibling?: Fiber;
  stateNode: { current: Fiber };
  memoizedProps?: { config?: Row[]; value?: { matches?: { pathnameBase: string }[] } };
};

/** The rows of the route tables now in use, as whole addresses: read from the `config` of each `GeneratedRoutes` in React's tree. */
export function routeRows(): string[] {
  const rows: string[] = [];
  function addRows(table: Row[], base: string) {
    for (const { path, subPaths } of table) {
      const address = `${base}/${path}`.replace(/\/+/g, "/").replace(/\/\*?$/, "");
      rows.push(address);
      if (subPaths) addRows(subPaths, address);
    }
  }
  function search(first: Fiber | undefined, base: string) {
    for (let fiber = first; fiber; fiber = fiber.sibling) {
      const { config, value } = fiber.memoizedProps ?? {};
      if (Array.isArray(config) && config.every((row) => typeof row?.path === "string")) addRows(config, base);
      search(fiber.child, value?.matches?.at?.(-1)?.pathnameBase ?? base);
    }
  }
  const root = Object.entries(document.getElementById("root") ?? {}).find(([key]) => key.startsWith("__reactContainer"))?.[1] as Fiber;
  search(root.stateNode.current, "");
  return rows.filter(Boolean);
}
