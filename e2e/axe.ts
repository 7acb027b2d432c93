import axe from "axe-core";
import type { Page } from "playwright-core";

const WCAG_A_AND_AA = ["wcag2a", "wcag2aa", "wcag21a", "wcag21aa", "wcag22aa"];

// A grid's toolbar is announced as a row of that grid, though it is drawn above the grid's element.
const GRID_TOOLBAR = "[role=row][id$='-toolbar']";

/** By rule, the elements that are known to break it. */
const knownBreaches: Record<string, string[]> = {
  "aria-required-parent": [GRID_TOOLBAR],
  "aria-required-children": [GRID_TOOLBAR],
  // A marker must stand where its place is, however near the next one; WCAG exempts it.
  "target-size": [".maplibregl-marker"],
  "label-content-name-mismatch": [
    // Its two letters stand in for a flag; the name spells the country out.
    "[aria-label^='Country: ']",
    // On a phone it shows only its icon and the count.
    "#appBar__notificationsIcon",
    // Named for what they do, in other words than they show.
    "[aria-label='VELMORA Status']",
    "[aria-label='Add new location']",
    "#customerUsers-addUser",
    "[aria-label='update mode']",
    "#moreLocationsMenu__callOption",
    "#moreLocationsMenu__emailOption",
  ],
};

export const installAxe = (page: Page) => page.addInitScript(axe.source);

/** One line for each element on the screen, or in what `within` matches, that breaks a rule of WCAG A or AA. */
export function wcagViolations(page: Page, within = "html") {
  return page.evaluate(
    async ({ tags, known, within }) => {
      // Half-way through a fade, every text is too faint.
      for (const animation of document.getAnimations()) if (animation.effect?.getTiming().iterations !== Infinity) animation.finish();
      const checker = (window as unknown as { axe: typeof axe }).axe;
      const { violations } = await checker.run(within, { runOnly: tags, resultTypes: ["violations"], elementRef: true });
      return violations.flatMap(({ id, nodes }) =>
        nodes
          .filter(({ element }) => !known[id]?.some((selector) => element?.matches(selector)))
          .map(({ html, failureSummary }) => `${id}: ${html} ${failureSummary}`),
      );
    },
    { tags: WCAG_A_AND_AA, known: knownBreaches, within },
  );
}
