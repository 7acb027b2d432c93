/*
 * Checks the test cards through the whole workspace against a simulated service, and the text
 * formatters directly. The scenarios in the describe block run twice, with the dashboard flag on
 * and off, so their assertions must hold for the newer and the older cards alike. Each scenario
 * prepares the service's world or answers first, then opens the dashboard and acts as a user
 * would.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { testHistoryOf } from "~service/agent/speedTests.routes";
import { locationActivityOf } from "~service/locations/locationHeader.routes";
import { setFlags } from "~test/flags";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { latencyText, speedText } from "./older/testTexts";
import { formatSpeeds } from "./testResults";

const BOATHOUSE = "/customers/harbour/boathouse/dashboard";
const SPEED = "POST /v1/locations/speedtest";
const PING = "POST /v1/locations/pingtest";

/**
 * Relies on the accessible name that TestCard gives its group.
 */
const findCard = (name: "speed" | "latency") => screen.findByRole("group", { name: `${name} test` });
const button = (card: HTMLElement, name: string) => within(card).getByRole("button", { name });

describe.each([true, false])("newer cards: %s", (isNewer) => {
  function open() {
    setFlags({ locationDashboardUpdates: isNewer });
    return openWorkspace(BOATHOUSE);
  }

  it("runs both tests at once, and shows both results and the provider that was found", async () => {
    controlTime();
    // With no provider known, the one in the answer counts as new, which makes useSpeedTest reload
    // the location. The last assertion of this scenario depends on that.
    Object.assign(service.world.locations.get("boathouse") ?? {}, { ispName: "" });
    const { user } = open();
    const [speed, latency] = [await findCard("speed"), await findCard("latency")];
    await user.click(button(speed, "Run test"));
    await user.click(button(latency, "Run test"));
    // The label and the disabled state both come from the running mutation, so this must be
    // checked before time moves on.
    expect(button(speed, "Running...")).toBeDisabled();
    await waitFor(() => expect(service.bodies(PING)).toEqual([{ locationId: "boathouse" }]));
    await passTime(3100);

    const history = testHistoryOf(service.world, "boathouse");
    // With 61 entries, index 60 below is the last one.
    expect(history.speed).toHaveLength(61);
    // Title and value stand next to each other in the text content, hence no space after "Speed".
    // Both kinds of card round to whole Mbps here.
    await waitFor(() => expect(speed).toHaveTextContent(`Download Speed${Math.round(history.speed[60].download)} Mbps`));
    // The unit is left out because the cards format differently: 12.5 appears as "12.5 ms" on the
    // newer card and as "12.50 ms" on the older one, and the text up to "12.5" is found in both.
    await waitFor(() => expect(latency).toHaveTextContent(`WAN Latency${history.wan.at(-1)?.result}`));
    await waitFor(() => expect(document.getElementById("dashboard_isp")).toHaveTextContent("Fiberline"));
  });

  it("keeps the last results when a test fails, and does not read the location again for the same provider", async () => {
    service.refuse(PING);
    const stopRefusing = service.refuse(SPEED);
    const { user } = open();
    const [speed, latency] = [await findCard("speed"), await findCard("latency")];
    // The whole text is kept, button labels included, so the comparison below also proves that
    // "Running..." has gone back to "Run test".
    const before = [speed.textContent, latency.textContent];
    await user.click(button(speed, "Run test"));
    await screen.findByText("There was a problem running speed test. Please try again.");
    await user.click(button(latency, "Run test"));
    await screen.findByText("There was a problem running ping test. Please try again.");
    await waitFor(() => expect([speed.textContent, latency.textContent]).toEqual(before));

    stopRefusing();
    // 87.6 is rounded to "88 Mbps" by both formatters. The provider equals the known one, so no
    // reload may follow.
    service.answer(SPEED, { downloadSpeed: 87.6, uploadSpeed: 9, serviceProvider: service.world.locations.get("boathouse")?.ispName });
    await user.click(button(speed, "Run test"));
    await screen.findByText("88 Mbps");
    // The one request is that of opening the page.
    expect(service.requests("GET /v3/locations")).toHaveLength(1);
  });

  it("knows a running test again when the dashboard was left meanwhile", async () => {
    // Keeps the answer back until `finish` is called, so the test is still running while the user
    // visits another page.
    const finish = service.hold(SPEED);
    const { user, goTo } = open();
    await user.click(button(await findCard("speed"), "Run test"));
    await goTo("/customers/harbour/boathouse/notes");
    // The old card must be gone first, or the search below could find it instead of the newly
    // mounted one.
    await waitFor(() => expect(screen.queryByRole("group", { name: "speed test" })).toBeNull());
    await goTo(BOATHOUSE);
    // The new card has no local state from before; it finds the running mutation through its fixed
    // cache key.
    expect(button(await findCard("speed"), "Running...")).toBeDisabled();
    finish();
    // The card is looked up anew on each attempt, so a replaced element does not leave a stale
    // reference.
    await waitFor(async () => expect(button(await findCard("speed"), "Run test")).toBeEnabled());
  });

  it("offers no test while the agent is busy or away", async () => {
    // An online but busy hub keeps the buttons visible and disables only the run button.
    locationActivityOf(service.world, "boathouse").isTakeoverRunning = true;
    const { reload } = open();
    expect(button(await findCard("speed"), "Run test")).toBeDisabled();

    // In this state the hint takes the place of both buttons, so "Run test" must be absent and not
    // merely disabled.
    Object.assign(service.world.devices.get("boathouse-hub") ?? {}, { connectionState: "STATE4" });
    reload();
    await screen.findByText("Connect Velmora pro device to enable latency test.");
    expect(screen.queryByText("Run test")).toBeNull();
  });

  it("offers the tests as soon as the agent is back", async () => {
    controlTime();
    const hub = service.world.devices.get("boathouse-hub") ?? {};
    Object.assign(hub, { connectionState: "STATE4" });
    open();
    await screen.findByText("Connect Velmora pro device to enable latency test.");
    Object.assign(hub, { connectionState: "STATE1" });
    // Nothing is clicked or reloaded here: the passing of time alone has to bring in the new
    // state.
    await passTime(15_000);
    await waitFor(async () => expect(button(await findCard("latency"), "Run test")).toBeEnabled());
  });

  it("leads to the configuration of a latency test that has none", async () => {
    // A valid time alone would give the card a history; canRunPingTest being false is what
    // disables "View history" below.
    const lastLanPingTest = { result: 0, time: "2025-01-01T00:00:00Z" };
    // The answer has no canDisplaySpeedTest, which is why no speed card may appear.
    service.answer("GET /v1/locations/dashboard", { items: { canDisplayPingTest: true, canRunPingTest: false, lastLanPingTest } });
    open();
    const card = await findCard("latency");
    expect(within(card).getByText("click here")).toHaveAttribute(
      "href",
      "#/customers/harbour/boathouse/categories/remote-management/configuration",
    );
    expect(button(card, "Run test")).toBeDisabled();
    expect(button(card, "View history")).toBeDisabled();
    expect(screen.queryByRole("group", { name: "speed test" })).toBeNull();
  });
});

it("has no section without an agent", async () => {
  openWorkspace("/customers/solo/solo-home/dashboard");
  await screen.findByText("No reports found");
  // Waiting for the progress bar to go matters: during loading the heading is missing anyway, and
  // the last check would prove nothing.
  await waitFor(() => expect(screen.queryByLabelText("Loading the tests")).toBeNull());
  expect(screen.queryByText("System Health")).toBeNull();
});

it.each([
  { download: "950", upload: "1200", shown: { unit: "Gbps", download: "0.95", upload: "1.20" } },
  { download: "999.4", upload: "", shown: { unit: "Mbps", download: "999", upload: undefined } },
])("shows $download and $upload as $shown", ({ download, upload, shown }) => expect(formatSpeeds(download, upload)).toEqual(shown));

// Zero or an empty text turns into "N/A" only when the test is not configured; otherwise it is
// formatted as a measured zero.
it.each([
  [latencyText(12.5, false), "12.50 ms"],
  [latencyText(0, true), "0.00 ms"],
  [latencyText(0, false), "N/A"],
  [speedText("", true), "0 Mbps"],
  [speedText("", false), "N/A"],
])("an older card shows %s", (text, expected) => expect(text).toBe(expected));
