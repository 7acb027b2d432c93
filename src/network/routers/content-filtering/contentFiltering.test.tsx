/*
 * Checks content filtering from the outside, through the screens and the requests they send. One
 * test saves twice and follows the result from page to widget. The other two cover the flag: a
 * router that needs it is turned away when it is off, but nobody is while its value is still on
 * the way.
 */
import { screen, waitFor } from "@testing-library/react";
import { useRoutes } from "react-router";
import { expect, it } from "vitest";
import { FlagProvider } from "~/services/flags/FlagProvider";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { deviceScreens } from "~test/devicePage";
import { setFlags } from "~test/flags";
import { controlTime, passTime, renderInApp } from "~test/render";
import { openRouter, pressButton } from "~test/routers";
import { changeDevice, service } from "~test/service";

const PUT = "PUT /v1/devices/contentfiltering";

// Clicking "Medium", the stored level shown in the widget, opens the settings page. Finding
// "Strict" later proves two things at once: saving led back to the tab, and the widget shows the
// new level.
it("saves a level, which the widget then shows, and sends none when switched off", async () => {
  const { user } = openRouter("farmhouse", "configure");
  await user.click(await screen.findByText("Medium"));
  await user.click(await screen.findByText("Basic Security + Strict Filtering"));
  await pressButton(user, "Save");
  await pressButton(user, "Confirm");
  await user.click(await screen.findByText("Strict"));

  await user.click(await screen.findByLabelText("Enable Basic Security"));
  await pressButton(user, "Save");
  await pressButton(user, "Confirm");
  await screen.findByText("Disabled");
  // The order matters: the first body carries the level, and the second, sent with the switch off,
  // has no option at all.
  expect(service.bodies(PUT)).toEqual([
    { deviceId: "farmhouse-router", enableContentFiltering: true, contentFilteringOption: "STRICT" },
    { deviceId: "farmhouse-router", enableContentFiltering: false },
  ]);
});

it("turns a router of the current platform away while the flag is off", async () => {
  setFlags({ routerR70ShowContentFiltering: false });
  // The lower case is deliberate input: the platform is compared in capitals, so "r70" must count
  // as "R70".
  changeDevice("farmhouse-router", { platform: "r70" });
  openRouter("farmhouse", "configure-content-filtering");
  await screen.findByText("Content Filtering is not available for this device.");
  await screen.findByText("Configure LAN Settings");
  // Being turned away must come before the read, so the record is never requested, neither by the
  // page nor by the widget on the tab it lands on.
  expect(service.requests("GET /v1/devices/contentfiltering")).toEqual([]);
});

it("turns nobody away before the flags have arrived", async () => {
  controlTime();
  // Holds back the answer with the flags until `release` is called.
  const release = service.hold("POST /flags/ofrep/v1/evaluate/flags");
  const pages = (
    <FlagProvider userName="dealer@velmora.example">
      <DialogProvider>
        <DevicePages />
      </DialogProvider>
    </FlagProvider>
  );
  renderInApp(pages, { path: "/customers/cidery/farmhouse/device/farmhouse-router/configure-content-filtering" });
  // Loading the page's module here keeps its import from being what the later steps wait for.
  await import("./RouterContentFilteringPage");
  await waitFor(() => expect(service.requests("GET /v2/devices/networksettings")).not.toEqual([]));
  // A second passes with the flags still unanswered. Had the page taken that for a no, it would
  // have left by now, and the heading below would never appear.
  await passTime(1000);
  release();
  await screen.findByText("Enable Basic Security");
});

/**
 * It may stand below the tests, since their bodies run only after the module has been evaluated.
 */
const DevicePages = () => useRoutes(deviceScreens);
