/*
 * Runs both routed tab bars through the same cases, then the tabs that keep their choice outside
 * the address. Two functions build equivalent camera routes, one with nested routes and one with
 * the pages as children of the tabs. The routed cases look at the page, the selected tab and the
 * address.
 */
import Home from "@mui/icons-material/Home";
import { screen } from "@testing-library/react";
import { Route, Routes, useNavigationType } from "react-router";
import { describe, expect, it, vi } from "vitest";
import { currentPath, renderInApp } from "~test/render";
import { DeviceRouteTab, DeviceRouteTabs } from "./DeviceRouteTabs";
import type { RoutedTabsProps } from "./RoutedTabBar";
import { RouteTab } from "./RouteTab";
import { RouteTabs } from "./RouteTabs";
import { WorkflowPanel, WorkflowTabs } from "./WorkflowTabs";

/**
 * The navigation type stands in an attribute, so a test can read from the page whether a push or a
 * replacement led to it.
 */
const Page = ({ name }: { name: string }) => <p data-arrival={useNavigationType()}>{name} page</p>;

/**
 * The `false` child is what a tab left out by a condition looks like; the bar must skip it. Only
 * Patrol has `routes`, so only it stays selected on deeper paths.
 */
const withNestedRoutes = (props: RoutedTabsProps) => (
  <Routes>
    <Route
      path="camera/:id/*"
      element={
        <RouteTabs rootPath="/camera/:id/*" {...props}>
          <RouteTab to="preset" label="Preset" icon={<Home />} />
          {false}
          <RouteTab to="patrol" label="Patrol" routes />
        </RouteTabs>
      }
    >
      <Route path="preset" element={<Page name="Preset" />} />
      <Route path="patrol/*" element={<Page name="Patrol" />} />
    </Route>
  </Routes>
);

const withOwnContent = (props: RoutedTabsProps) => (
  <Routes>
    <Route
      path="camera/:id/*"
      element={
        <DeviceRouteTabs {...props}>
          <DeviceRouteTab to="/preset" label="Preset" icon={<Home />}>
            <Page name="Preset" />
          </DeviceRouteTab>
          {false}
          <DeviceRouteTab to="/patrol" label="Patrol" routes>
            <Page name="Patrol" />
          </DeviceRouteTab>
        </DeviceRouteTabs>
      }
    />
  </Routes>
);

describe.each([
  { name: "RouteTabs", draw: withNestedRoutes },
  { name: "DeviceRouteTabs", draw: withOwnContent },
])("$name", ({ draw }) => {
  // In turn: an empty `defaultTab` opens the first tab; a trailing slash leaves no double one;
  // Preset has no `routes`, so /camera/7/preset/3 matches no tab and goes to the default; Patrol
  // covers its deeper path, so that address stays, still encoded.
  it.each([
    { from: "/camera/7", defaultTab: "", to: "/camera/7/preset", tab: "Preset" },
    { from: "/camera/7/", defaultTab: "/patrol", to: "/camera/7/patrol", tab: "Patrol" },
    { from: "/camera/7/preset/3", defaultTab: "/patrol", to: "/camera/7/patrol", tab: "Patrol" },
    { from: "/camera/a%20b/patrol/3", defaultTab: "", to: "/camera/a%20b/patrol/3", tab: "Patrol" },
  ])("$from ends at $to", async ({ from, defaultTab, to, tab }) => {
    renderInApp(draw({ defaultTab }), { path: from });
    expect(await screen.findByText(`${tab} page`)).toBeVisible();
    expect(screen.getByRole("tab", { selected: true })).toHaveTextContent(tab);
    expect(currentPath()).toBe(to);
  });

  it.each([
    { replace: false, arrival: "PUSH" },
    { replace: true, arrival: "REPLACE" },
  ])("on a phone, an icon-only tab keeps its name and navigates by $arrival", async ({ replace, arrival }) => {
    // The start address already matches Patrol, so no redirect happens and the arrival type comes
    // from the click alone.
    const { user } = renderInApp(draw({ replace }), { path: "/camera/7/patrol", phone: true });
    const tab = screen.getByRole("tab", { name: "Preset" });
    // The name comes from `aria-label`, since a narrow tab with an icon draws no label.
    expect(tab.textContent).toBe("");
    expect(tab).toHaveAttribute("id", "Tab-/camera/7/preset");
    await user.click(tab);
    expect(await screen.findByText("Preset page")).toHaveAttribute("data-arrival", arrival);
  });
});

it.each([
  { phone: false, key: "{ArrowDown}" },
  { phone: true, key: "{ArrowRight}" },
])("WorkflowTabs shows the chosen panel alone (phone: $phone)", async ({ phone, key }) => {
  const onChange = vi.fn();
  const { user } = renderInApp(
    <WorkflowTabs defaultValue="General" onChange={onChange}>
      <WorkflowPanel label="General">Names</WorkflowPanel>
      <WorkflowPanel label="Power" value="power">
        Outlets
      </WorkflowPanel>
    </WorkflowTabs>,
    { phone },
  );
  expect(screen.getByRole("tabpanel", { name: "General" })).toHaveTextContent("Names");
  await user.tab();
  // The arrow fits the bar's orientation and moves only the focus; Enter then chooses the tab.
  await user.keyboard(`${key}{Enter}`);
  expect(screen.getByRole("tabpanel")).toHaveTextContent("Outlets");
  expect(onChange).toHaveBeenCalledWith("power", expect.anything());
});
