/*
 * Turns the children into a routed tab bar. A child's scope supplies name and path, the element's
 * own scope supplies the icons, and the base published by `Router` completes the address. Routes
 * are collected first and turned into tabs in a second step, which logs what is missing.
 */
import { memo } from "react";
import { useLocation } from "react-router";
import { FontIcon } from "~/ui/icons/FontIcon";
import { RoutedTabBar } from "~/ui/tabs/RoutedTabBar";
import { RouteTab } from "~/ui/tabs/RouteTab";
import { readableScope, useData, useStaticData, useZintraMeta } from "../engine/dataHooks";
import { addressBelow, type BaseMatch, type RouteData, RouteMeta, tabLabel } from "../engine/routeData";
import { createZintraComponent, type ZintraElementProps } from "../engine/ZintraComponentRecord";
import { useZintraContext } from "../engine/ZintraContext";

type TabsData = { path?: string; subRoutes?: Record<string, RouteData | undefined> };

function Tabs({ scope: ownScope, originalChildren = [], children = [] }: ZintraElementProps) {
  const { logger } = useZintraContext();
  const { get } = useStaticData();
  const { state } = useData<TabsData>(ownScope);
  const { pathname } = useLocation();
  const baseMatch = useZintraMeta<BaseMatch>(RouteMeta.RouteBaseMatch);
  // The base is written in an effect of `Router`, so it can be absent on the first draw.
  if (!baseMatch) return null;

  // A failed child keeps its slot as undefined, so that indexes still line up with
  // `originalChildren`.
  const routes = originalChildren.map(readableScope).map((scope, index) => {
    if (!state) return void logger.error("No base route found");
    if (!scope) return void logger.error("No scope found for child");
    const { name, path } = get<RouteData>(scope) ?? {};
    if (!name) return void logger.error(`No name found for child with scope ${scope}`);
    // A missing or empty path gives a falsy `url`, which the next step reports.
    const url = path && addressBelow(baseMatch.url, path);
    return { url, label: tabLabel(name), icon: state.subRoutes?.[name]?.icon, content: children[index] };
  });

  const tabs = routes.flatMap((own, position) => {
    const { scope } = originalChildren[position];
    if (!own) logger.error(`No route data found for child with scope ${scope}`);
    else if (!own.url) logger.error(`No path found for child with scope ${scope}`);
    // The first child's route stands in for a child that has none.
    const route = own ?? routes[0];
    return route?.url ? [{ ...route, url: route.url, position }] : [];
  });

  const selected = tabs.find(({ url }) => url === pathname);
  // Unselected content is hidden instead of left out, so changing tabs does not remove it from
  // this array.
  const content = tabs.map((tab) => (
    <div key={tab.position} hidden={tab !== selected}>
      {tab.content}
    </div>
  ));

  return (
    <RoutedTabBar base="" replaceOnRedirect content={content}>
      {tabs.map(({ position, url, label, icon }) => (
        <RouteTab key={position} to={url} label={label} icon={icon ? <FontIcon variant={icon} /> : undefined} />
      ))}
    </RoutedTabBar>
  );
}

export default createZintraComponent({ name: "Tabs", component: memo(Tabs) });
