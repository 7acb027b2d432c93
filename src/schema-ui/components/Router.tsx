/*
 * Draws the first child whose route matches the start of the current path, or a not-found card. It
 * also publishes the route base as Zintra meta, from which `Tabs` builds its addresses.
 */
import Card from "@mui/material/Card";
import CardContent from "@mui/material/CardContent";
import CardHeader from "@mui/material/CardHeader";
import { memo, useEffect } from "react";
import { matchPath, useLocation } from "react-router";
import { useRouteBase } from "~/ui/routing/useRouteBase";
import { readableScope, useSetZintraMeta, useStaticData } from "../engine/dataHooks";
import { addressBelow, type BaseMatch, type RouteData, RouteMeta } from "../engine/routeData";
import { createZintraComponent, type ZintraElementProps } from "../engine/ZintraComponentRecord";
import { useZintraContext } from "../engine/ZintraContext";

function Router({ originalChildren = [], children = [] }: ZintraElementProps) {
  const { logger } = useZintraContext();
  const { get } = useStaticData();
  const { pathname } = useLocation();
  const base = useRouteBase();
  const setMeta = useSetZintraMeta();

  // This runs after the first draw, so a `Tabs` below draws nothing until the base has arrived.
  useEffect(() => {
    setMeta(RouteMeta.RouteBaseMatch, { path: base, url: base } satisfies BaseMatch);
  }, [base, setMeta]);

  // `originalChildren` gives the scope and `children` the drawn element, paired by index. A child
  // that can't be routed leaves undefined in its slot.
  const routes = originalChildren.map((element, index) => {
    const scope = readableScope(element);
    if (!scope) return void logger.error(`No scope found for child: ${element.type}`);
    const routeData = get<RouteData>(scope);
    if (!routeData) return void logger.error(`No schema found for child: ${element.type}`);
    if (!children[index]) return void logger.error(`No child found for routeData: ${routeData.path}`);
    return { path: addressBelow(base, String(routeData.path ?? "")), content: children[index] };
  });

  // `end: false` accepts longer paths, so order matters: a child at "/device" also takes
  // "/device/details" ahead of its later siblings.
  const matched = routes.find((route) => route && matchPath({ path: route.path, end: false }, pathname));
  if (matched) return matched.content;
  return (
    <Card>
      <CardHeader title="Page Not Found" />
      <CardContent>Sorry, the page you are looking for does not exist.</CardContent>
    </Card>
  );
}

export default createZintraComponent({ name: "Router", component: memo(Router) });
