import { Fragment } from "react";
import { useRoutes } from "react-router";
import { useRouteBase } from "~/ui/routing/useRouteBase";
import { RoutedTabBar, type RoutedTabsProps, tabElements } from "./RoutedTabBar";

export { RouteTab as DeviceRouteTab } from "./RouteTab";

/** Tabs that bring their own content as children. The enclosing route's path must end in "/*". */
export function DeviceRouteTabs(props: RoutedTabsProps) {
  return <RoutedTabBar {...props} base={useRouteBase()} replaceOnRedirect content={<TabContent>{props.children}</TabContent>} />;
}

function TabContent({ children }: Pick<RoutedTabsProps, "children">) {
  return useRoutes(
    tabElements(children).map(({ props: { to, children: content } }) => ({
      path: `${to.replace(/^\//, "")}/*`,
      // Without the key, two tabs that show the same component would share its state.
      element: <Fragment key={to}>{content}</Fragment>,
    })),
  );
}
