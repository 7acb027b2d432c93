/*
 * Opens the gallery with all its entries and checks that they can be drawn both connected and
 * disconnected.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { openApp } from "~test/openApp";
import { createWidgetRegistry, widgetFiles } from "../tree/widgetModuleRegistry";
import { galleryGroups } from "./galleryGroups";

it("draws every widget, and flips them to disconnected", async () => {
  const registry = createWidgetRegistry(widgetFiles);
  // Loads each listed module by name first. A type without a module gives undefined, which fails
  // here with a clearer cause than a gap on the page.
  const modules = await Promise.all(
    Object.values(galleryGroups)
      .flat()
      .map(({ type }) => registry.load(`WIDGET_${type}`)),
  );
  expect(modules).not.toContain(undefined);
  const { user } = openApp("/widget-gallery");
  const titles = ["Telnet Control", "LED Brightness", "Backup and Restore", "Mute TV", "Picture Mode", /^Power Performance/];
  for (const title of titles) await screen.findAllByText(title);
  // Counted anew at each call. The widgets arrive one by one, so several titles are awaited before
  // the first count; fewer links afterwards mean that some widgets withdrew theirs on
  // disconnection.
  const links = () => document.querySelectorAll("a[href]").length;
  await screen.findAllByText(/Firewall/);
  const before = links();
  await user.click(screen.getByLabelText("Connection State"));
  expect(links()).toBeLessThan(before);
  expect(screen.queryAllByText(/could not be shown/)).toEqual([]);
});
