/*
 * Checks when `useHasModules` lets a tab be drawn, using a registry with one module that loads at
 * once and another that waits for the test. The waiting widget sits inside the quick one, so the
 * hook must look into children to know of it.
 */
import { act, renderHook } from "@testing-library/react";
import type { ReactNode } from "react";
import { expect, it } from "vitest";
import { controlTime, passTime } from "~test/render";
import type { WidgetProps } from "../WidgetProps";
import { LazyWidget, useHasModules } from "./LazyWidget";
import { createWidgetRegistry, WidgetRegistryContext } from "./widgetModuleRegistry";

const widgetModule = { default: () => null };

function openTab() {
  // A promise runs its executor at once, so the real `arrive` is in place before it is returned.
  let arrive = () => {};
  const late = new Promise<typeof widgetModule>((resolve) => {
    arrive = () => resolve(widgetModule);
  });
  const registry = createWidgetRegistry({ "WIDGET_QUICK.tsx": async () => widgetModule, "WIDGET_LATE.tsx": () => late });
  const inner = <LazyWidget key="late" moduleName="WIDGET_LATE" props={{ widgetData: {} } as WidgetProps} />;
  const outer = <LazyWidget moduleName="WIDGET_QUICK" props={{ widgetData: {}, children: [inner] } as unknown as WidgetProps} />;
  const wrapper = ({ children }: { children: ReactNode }) => <WidgetRegistryContext value={registry}>{children}</WidgetRegistryContext>;
  return { arrive, tab: renderHook(() => useHasModules([outer]), { wrapper }).result };
}

it("draws a tab's widgets once the module of each has come, also of those inside another", async () => {
  const { arrive, tab } = openTab();
  // An empty `act` lets the quick module settle, so the `false` below is owed to the nested one
  // alone.
  await act(async () => {});
  expect(tab.current).toBe(false);
  await act(async () => arrive());
  expect(tab.current).toBe(true);
});

it("keeps no widget back for a file that does not come", async () => {
  controlTime();
  const { tab } = openTab();
  // Matches the hook's own limit of 3000 ms; `arrive` is not called here, so only the timer can
  // turn the result true.
  await passTime(3000);
  expect(tab.current).toBe(true);
});
