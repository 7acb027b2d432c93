/*
 * Tests the waits for a controller that is being set up or is changing its optimisation mode. Each
 * wait has an end time in browser storage, either begun through the hooks or written there
 * beforehand, and the tests move a controlled clock past it. The service's own state is changed
 * separately, so a wait can end in success, in failure or without an answer.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { localJson } from "~/services/storage/useStorage";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";
import { watchHook } from "~test/watchHook";
import { openWifi, wifiAt, wifiPath } from "~test/wifi";
import { useSkylaneNetworksLocalStorageState } from "./useSkylaneNetworksLocalStorageState";
import { useSkylaneNetworksProgressController } from "./useSkylaneNetworksProgressController";

const WIZARD_KEY = "SkylaneNetworksWizard-lodge";
const COMPLETE = "Skylane Networks setup complete";

beforeEach(controlTime);

/**
 * Changes the service's side alone; the page has to find out by asking.
 */
const finishSetup = () => Object.assign(wifiAt("lodge").orb, { isFactory: false, masterId: "lodge-den" });
/**
 * A negative number stores a wait whose time is already over.
 */
const storeWait = (endsInMs: number) =>
  localJson.write(WIZARD_KEY, { masterId: "lodge-den", progressEndDate: new Date(Date.now() + endsInMs).toISOString() });

/** Passes the time in steps, so that each request is answered before the next check. */
async function passSeconds(seconds: number) {
  // Rounds up to whole steps: 25 seconds would pass 30.
  for (let passed = 0; passed < seconds; passed += 10) await passTime(10_000);
}

async function startSetup() {
  // Both hooks run in one component and are merged. For a key that both return, the progress
  // controller's value holds.
  const hook = watchHook(wifiPath("lodge", "configuration/skylane-networks-wizard"), () => ({
    ...useSkylaneNetworksLocalStorageState("lodge"),
    ...useSkylaneNetworksProgressController("lodge"),
  }));
  // The countdown may start once the first read has shown that a set-up is needed.
  await hook.until({ isLoading: false, isSetupRequired: true });
  act(() => hook.result.current.beginWizardCountdown("lodge-den"));
  await hook.until({ isSetupInProgress: true });
  return hook;
}

it("leaves the controller alone during a set-up, and ends the wait two minutes after its time", async () => {
  const { until } = await startSetup();
  // Counts the requests to the controller's own paths, so other polling does not disturb the
  // comparison.
  const controllerRequests = () => service.requests().filter(({ path }) => path.startsWith("/v1/orb")).length;
  const before = controllerRequests();
  await passSeconds(240);
  finishSetup();
  await passSeconds(40);
  // 280 seconds in, the wait still runs although the set-up was done at 240. The 20 seconds below
  // bring it to 300, where it ends.
  await until({ isSetupInProgress: true });
  expect(controllerRequests()).toBe(before);

  await passSeconds(20);
  expect(await screen.findByText(COMPLETE)).toBeVisible();
  await until({ isSetupInProgress: false, isSetupRequired: false, channelOptimizationMode: "compatibility" });
  // A completed set-up also leaves the wizard for the Wi-Fi start page.
  expect(currentPath()).toBe(wifiPath("lodge", ""));
});

// The same 300 seconds without finishSetup, so the controller is still in its factory state when
// the wait ends.
it("says so when a set-up never finishes", async () => {
  const { until } = await startSetup();
  await passSeconds(300);
  expect(await screen.findByText(/setup did not complete/)).toBeVisible();
  await until({ isSetupInProgress: false, isSetupRequired: true });
  expect(screen.queryByText(COMPLETE)).toBeNull();
});

it("ends a wait that is over at once, but not before the controller has answered", async () => {
  // Seven minutes over, well past the two minutes of grace, so nothing but the held answer can
  // delay the end.
  storeWait(-420_000);
  finishSetup();
  const release = service.hold("GET /v1/orb/status");
  openWifi("lodge");
  // Once the request is out and unanswered, the missing message shows that the end waits for the
  // answer.
  await waitFor(() => expect(service.requests("GET /v1/orb/status")).not.toEqual([]));
  expect(screen.queryByText(COMPLETE)).toBeNull();
  release();
  expect(await screen.findByText(COMPLETE)).toBeVisible();
  // The ended wait is cleared, so another load would not announce it again.
  expect(localJson.read(WIZARD_KEY)).toEqual({});
});

it("resumes a wait after a reload", async () => {
  storeWait(60_000);
  openWifi("lodge");
  expect(await screen.findByText(/setup is in progress/)).toBeVisible();
  expect(screen.queryByRole("link", { name: "Configure Network" })).toBeNull();
});

it("announces nothing for a controller that lists no access points while no wait is stored, and notices when it lists them", async () => {
  let isSetUp = false;
  // An empty list counts as a set-up in progress even with no wait stored. The flag later lets the
  // real answer through.
  service.intercept("GET /v1/orb/status", (_, pass) => (isSetUp ? pass() : Response.json({ orbWapsList: [] })));
  const path = wifiPath("villa", "networks");
  const { until } = watchHook(path, () => useSkylaneNetworksProgressController("villa"));
  await until({ isSetupInProgress: true });
  await passSeconds(20);
  isSetUp = true;
  await passSeconds(40);
  await until({ isSetupInProgress: false });
  expect(screen.queryByText(COMPLETE)).toBeNull();
  // Without a stored wait the user is not sent to the start page either.
  expect(currentPath()).toBe(path);
});

it("ends an optimisation update one minute after its time", async () => {
  const { result, until } = watchHook(wifiPath("villa", "networks"), () => useSkylaneNetworksProgressController("villa"));
  await until({ isLoading: false, channelOptimizationMode: "compatibility" });
  act(() => result.current.beginOptimizationUpdateCountdown());
  // The service has the new mode from the start. That the hook still gives the old one at 220
  // seconds shows that it does not take it over during the wait.
  wifiAt("villa").orb.optimizationMode = "performance";
  await passSeconds(220);
  await until({ isOptimizationUpdateInProgress: true, channelOptimizationMode: "compatibility" });

  await passSeconds(20);
  expect(await screen.findByText("Skylane Networks optimization update complete")).toBeVisible();
  await until({ isOptimizationUpdateInProgress: false, channelOptimizationMode: "performance" });
});

it("does not call an optimisation update complete when the controller stays away", async () => {
  // Two minutes over, past the one minute of grace. This key holds a bare date, unlike the
  // wizard's record.
  localJson.write("SkylaneNetworksOptimization-villa", new Date(Date.now() - 120_000).toISOString());
  // Keeps the controller away for longer than the test lasts.
  wifiAt("villa").orb.reboot(3_600_000);
  const { until } = watchHook(wifiPath("villa", "networks"), () => useSkylaneNetworksProgressController("villa"));
  await until({ isLoading: false, isOptimizationUpdateInProgress: true });
  await passSeconds(20);
  expect(await screen.findByText(/has not answered since the optimization update/)).toBeVisible();
  expect(screen.queryByText(/update complete/)).toBeNull();
});
