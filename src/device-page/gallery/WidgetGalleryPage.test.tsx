import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { openScreens } from "~test/screens";
import { createWidgetRegistry, widgetFiles } from "../tree/widgetModuleRegistry";
import { galleryGroups } from "./galleryGroups";
import { WidgetGalleryPage } from "./WidgetGalleryPage";

it("draws every widget, and flips them to disconnected", async () => {
  const registry = createWidgetRegistry(widgetFiles);
  const modules = await Promise.all(
    Object.values(galleryGroups)
      .flat()
      .map(({ type }) => registry.load(`WIDGET_${type}`)),
  );
  expect(modules).not.toContain(undefined);
  const { user } = await openScreens([{ path: "/gallery", element: <WidgetGalleryPage /> }], { path: "/gallery" });
  await screen.findByText("Telnet Control");
  const links = () => document.querySelectorAll("a[href]").length;
  await screen.findAllByText(/Firewall/);
  const before = links();
  await user.click(screen.getByLabelText("Connection State"));
  expect(links()).toBeLessThan(before);
  expect(screen.queryAllByText(/could not be shown/)).toEqual([]);
});
