import type { ReactElement } from "react";

/** The paths of the tabs that stand for `path`. A tab with `routes` also stands for the paths below its own. */
export function getMatchingTabPaths(path: string, tabs: ReactElement<{ to: string; routes?: unknown }>[] = []): string[] {
  return tabs.filter(({ props: { to, routes } }) => (routes ? path.includes(to) : path === to)).map((tab) => tab.props.to);
}
