import { matchPath, Outlet, useLocation } from "react-router";
import { RoutedTabBar, type RoutedTabsProps } from "./RoutedTabBar";

type Props = RoutedTabsProps & {
  /** The route pattern below whose match the tabs' paths lie. */
  rootPath?: string;
};

/** `RouteTab`s over the nested routes of the enclosing route. */
export function RouteTabs({ rootPath = "/*", replace = false, ...barProps }: Props) {
  const base = matchPath(rootPath, useLocation().pathname)?.pathnameBase ?? "";
  return <RoutedTabBar {...barProps} base={base} replace={replace} replaceOnRedirect={replace} content={<Outlet />} />;
}
