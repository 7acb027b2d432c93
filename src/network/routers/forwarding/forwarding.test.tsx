/*
 * Tests port forwarding at three levels: the pure checks on ports and port texts, the newer page
 * with its table and dialog, and the older page with its cards. The page tests work against a fake
 * service whose rule list can be read and changed directly. Changing it behind an open page plays
 * the part of a colleague who saves at the same time.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { forwardingOf } from "~service/network/routerForwarding.routes";
import { deviceScreens } from "~test/devicePage";
import { setFlags } from "~test/flags";
import { columnTexts } from "~test/grid";
import { controlTime, passTime } from "~test/render";
import { buttonReading, choose, chooseInRow, field, fill, openRouter, openRowMenu, pressButton } from "~test/routers";
import { openScreens } from "~test/screens";
import { service } from "~test/service";
import { formatPortRange, isValidPortRange, parsePortRange } from "./older/portText";
import { type PortRuleValues, portRefusal } from "./portRules";

const PUT = "PUT /v1/router/portforwarding";
/**
 * Returns the service's live list, so a shift or splice on it changes what the router has stored.
 */
const rulesAt = (location: string) => forwardingOf(service.world, `${location}-router`).rules;

/**
 * Builds form values from an external and an optional internal range. One number makes a single
 * port, so [80] gives 80 to 80 on both sides with the range switch off, and the internal side
 * copies the external one unless it is given.
 */
function ports([start, end = start]: number[], [internalStart, internalEnd] = [start, end]) {
  const external = { externalPortRangeStart: start, externalPortRangeEnd: end, hasExternalPortRange: start !== end };
  return { ...external, internalPortRangeStart: internalStart, internalPortRangeEnd: internalEnd } as PortRuleValues;
}

/**
 * Port 80 is stored twice on purpose: an edit of the first rule must be able to keep a port that
 * it already shares with the last.
 */
const stored = [ports([80]), ports([100, 110]), ports([443, 0]), ports([80])];

// The range 90 to 100 fails because it meets 100 to 110 at one port. 90 to 92 is three ports
// against two internal ones, and passes with a single internal port only where the router works
// that way. Widening 100 to 110 into 95 to 115 overlaps nothing but the edited rule itself.
it.each([
  { case: "a free port", values: ports([81]), isValid: true },
  { case: "a used port", values: ports([105]), isValid: false },
  { case: "a port stored with the end 0", values: ports([443]), isValid: false },
  { case: "a range that touches another", values: ports([90, 100]), isValid: false },
  { case: "a range that runs backwards", values: ports([99, 90]), isValid: false },
  { case: "unequal counts", values: ports([90, 92], [1, 2]), isValid: false },
  { case: "a range to a single port", values: ports([90, 92], [1, 1]), usesSingleInternalPort: true, isValid: true },
  { case: "an edit that keeps a shared port", values: ports([80]), edited: stored[0], isValid: true },
  { case: "an edit that widens its range", values: ports([95, 115]), edited: stored[1], isValid: true },
  { case: "an edit onto another's port", values: ports([100]), edited: stored[0], isValid: false },
])("$case is valid: $isValid", ({ values, isValid, edited, usesSingleInternalPort }) => {
  // Undefined means that the ports are accepted. Only the verdict is compared here, not the words.
  expect(portRefusal(values, { rules: stored, edited, usesSingleInternalPort }) === undefined).toBe(isValid);
});

// Shown and valid are separate matters. "80-" keeps its dash, so that a user can go on typing, but
// is not yet valid, and "90-80" is shown as typed though it runs backwards. Equal ends fold into
// one number, and a third number is dropped.
it.each([
  { text: "", shown: "", isValid: false },
  { text: "abc", shown: "", isValid: false },
  { text: " +80x", shown: "80", isValid: true },
  { text: "80-", shown: "80-", isValid: false },
  { text: "80-90-100", shown: "80-90", isValid: true },
  { text: "90-80", shown: "90-80", isValid: false },
  { text: "65535-65535", shown: "65535", isValid: true },
  { text: "65536", shown: "65536", isValid: false },
])("the port text '$text' reads back as '$shown'", ({ text, shown, isValid }) => {
  expect(formatPortRange(...parsePortRange(text))).toBe(shown);
  expect(isValidPortRange(...parsePortRange(text))).toBe(isValid);
});

describe("the newer page", () => {
  it("adds a range on a router with single internal ports", async () => {
    const { user } = openRouter("farm-shop", "configure-port-forwarding");
    await pressButton(user, "Add Port Rule");
    expect(screen.queryByText("External IP")).toBeNull();
    await user.click(field("Port Range"));
    await choose(user, "Protocol", "Both");
    fill({
      Name: "Tills",
      "IP Address": "192.168.1.9",
      "Internal Port": "90",
      "External Port From": "5050",
      "External Port To (optional)": "5060",
    });
    // A stored rule covers 5060 to 5070, so an end of 5060 collides with it by one port and 5059
    // is free.
    await screen.findByText("Another rule has this port.");
    fill({ "External Port To (optional)": "5059" });
    await pressButton(user, "Save & Close");

    await screen.findByText("Port Rules updated");
    // Only the start of the internal port was typed, and the end is stored equal to it. The new
    // rule is off, and it stands first in the list.
    expect(rulesAt("farm-shop")[0]).toEqual({
      description: "Tills",
      enabled: false,
      internalIP: "192.168.1.9",
      internalPortRangeStart: 90,
      internalPortRangeEnd: 90,
      externalPortRangeStart: 5050,
      externalPortRangeEnd: 5059,
      protocol: "BOTH",
      source: "User",
      wanPort: 0,
    });
    expect(columnTexts("externalPortRangeStart")).toEqual(["5050 - 5059", "5060 - 5070", "8443", "3074"]);
  });

  it("edits a range, holding the menus meanwhile and keeping a colleague's change", async () => {
    const { user } = openRouter("farmhouse", "configure-port-forwarding");
    await chooseInRow(user, "Intercom", "Edit");
    await choose(user, "External IP", "203.0.113.24");
    // Removes the Recorder rule at the service while the dialog is open. The save that follows
    // must not bring it back.
    rulesAt("farmhouse").shift();
    // Leaves the write unanswered until release is called, so the page can be examined in the
    // middle of a save.
    const release = service.hold(PUT);
    await pressButton(user, "Save & Close");
    await waitFor(() => expect(buttonReading("Add Port Rule")).toBeDisabled());
    // The dialog has the keyboard while its form saves.
    fireEvent.keyDown(screen.getByRole("dialog"), { key: "Escape" });
    await openRowMenu(user, "Games console");
    // A menu item is no native button, so its disabled state is read from aria-disabled.
    expect(await screen.findByRole("menuitem", { name: "Disable" })).toHaveAttribute("aria-disabled", "true");
    release();
    await screen.findByText("Port Rules updated");
    expect(rulesAt("farmhouse")).toMatchObject([
      { externalIp: "203.0.113.24", internalPortRangeEnd: 5070, externalPortRangeEnd: 5070 },
      { description: "Games console" },
    ]);
  });

  it("shows a phone whole rules as cards, disabled ones first", async () => {
    const path = "/customers/cidery/farmhouse/device/farmhouse-router/configure-port-forwarding";
    const { user } = openScreens(deviceScreens, { path, phone: true });
    await screen.findByText("UDP");
    const cards = [...document.querySelectorAll<HTMLElement>("[data-id]")];
    // The ids keep the stored positions while the cards are sorted: Intercom is stored second, has
    // the id ending in 1 and comes first because it is disabled.
    expect(cards.map(({ dataset }) => dataset.id)).toEqual([1, 0, 2].map((position) => `farmhouse-router${position}`));

    await user.click(within(cards[0]).getByLabelText("More"));
    await pressButton(user, "Enable");
    await screen.findByText("Port Rules updated");
    // Intercom was second before, so a switched rule moves to the front of the stored list.
    expect(rulesAt("farmhouse")[0]).toMatchObject({ description: "Intercom", enabled: true });
  });

  it("keeps what was typed when the router refuses", async () => {
    const { user } = openRouter("farmhouse", "configure-port-forwarding");
    await chooseInRow(user, "Recorder", "Edit");
    fill({ "Internal Port": "70000" });
    await pressButton(user, "Save & Close");
    await screen.findByText("A port lies between 1 and 65535.");
    expect(field("Internal Port")).toHaveValue("70000");
  });

  it("toggles and deletes, but brings back no rule that is gone", async () => {
    // The test moves the clock itself further down, which needs controlled time from the start.
    controlTime();
    const { user } = openRouter("farmhouse", "configure-port-forwarding");
    await chooseInRow(user, "Games console", "Disable");
    await screen.findByText("Port Rules updated");
    expect(rulesAt("farmhouse")[0]).toMatchObject({ description: "Games console", enabled: false, source: "uPnP" });

    // Games console moved to the front when it was disabled, so this shift removes it at the
    // service. The page still lists it, and enabling it must end in a failure instead of storing
    // it anew.
    rulesAt("farmhouse").shift();
    await chooseInRow(user, "Games console", "Enable");
    await screen.findByText("Port Rules couldn't be saved, please try again.");
    await chooseInRow(user, "Recorder", "Delete");
    within(await screen.findByRole("dialog")).getByText("Recorder");
    await pressButton(user, "Confirm");
    await waitFor(() => expect(columnTexts("description")).toEqual(["Intercom"]));
    // Gives a late request time to appear. The two writes are the disabling and the deletion; the
    // failed enabling sent none.
    await passTime(2000);
    expect(service.requests(PUT)).toHaveLength(2);
  });
});

describe("the older page", () => {
  // Looks a card up by its number at that moment, so the same number can mean another rule after a
  // deletion.
  const card = (number: number) => screen.getByRole("group", { name: `Rule ${number}` });

  it("saves the list without sources once every card is complete", async () => {
    setFlags({ portForwardingV2: false });
    const { user } = openRouter("farmhouse", "configure-port-forwarding");
    await pressButton(user, "Add Port Rule");
    expect(field("Description", card(4))).toHaveFocus();
    // Card 3 is the Games console rule, whose source is uPnP, and its address cannot be edited.
    expect(field("IP Address", card(3))).toBeDisabled();
    fill({ Description: "Gate", "IP Address": "192.168.1.9" }, card(4));
    await user.type(field("Internal Port(s)", card(4)), "80-90");
    await user.type(field("External Port(s)", card(4)), "80");
    await waitFor(() => expect(buttonReading("Save")).toBeEnabled());
    // Turns the finished "80" into the unfinished "80-", which must disable Save again.
    await user.type(field("External Port(s)", card(4)), "-");
    // With the first card gone, the new rule moves from card 4 to card 3, and its half-typed port
    // has to move with it.
    await user.click(within(card(1)).getByLabelText("Delete rule"));
    await pressButton(user, "Confirm");
    await screen.findByText("Please enter a value between 1 and 65535");
    expect(buttonReading("Save")).toBeDisabled();
    // An open modal hides the page behind it from queries by role, so the cards can be found only
    // once the dialog has gone.
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
    // Completes "80-" to "80-90", the external range expected in the stored rule at the end.
    await user.type(field("External Port(s)", card(3)), "90{Enter}");
    await user.clear(field("Internal Port(s)", card(3)));
    await user.type(field("Internal Port(s)", card(3)), "0{Enter}");
    await waitFor(() => expect(screen.getByText("Please enter a value between 1 and 65535")).toBeVisible());
    // A refused value stays in the field for the user to correct.
    expect(field("Internal Port(s)", card(3))).toHaveValue("0");
    await user.clear(field("Internal Port(s)", card(3)));
    await user.type(field("Internal Port(s)", card(3)), "80-90{Enter}");
    await pressButton(user, "Save");

    await screen.findByText("Your port settings have been saved successfully.");
    // The page leaves sources out of what it sends, yet the uPnP rule still has its source in the
    // stored list afterwards.
    expect(JSON.stringify(service.bodies(PUT))).not.toContain("source");
    expect(rulesAt("farmhouse")).toMatchObject([
      { description: "Intercom", externalPortRangeEnd: 5070, wanPort: 0 },
      { source: "uPnP" },
      { description: "Gate", internalPortRangeEnd: 90, externalPortRangeStart: 80, externalPortRangeEnd: 90, protocol: "BOTH" },
    ]);
  });

  it("brings back no rule that has gone since, and keeps one that has come", async () => {
    setFlags({ portForwardingV2: false });
    const { user } = openRouter("farmhouse", "configure-port-forwarding");
    await screen.findByText("Port Rules");
    const [recorder, intercom, console] = rulesAt("farmhouse");
    // Reverses the stored order and puts a different rule in the place of Games console, all after
    // the page has read the list.
    rulesAt("farmhouse").splice(0, 3, { ...console, description: "New console", internalIP: "192.168.1.71" }, intercom, recorder);
    fill({ Description: "Door" }, card(2));
    await pressButton(user, "Save");
    await screen.findByText("Your port settings have been saved successfully.");
    // The page's own order holds, with the edit to Door in it. Games console stays gone, and the
    // rule that came meanwhile follows at the end.
    expect(rulesAt("farmhouse").map(({ description }) => description)).toEqual(["Recorder", "Door", "New console"]);
  });

  // Without a list that was read there is nothing to edit, so the failure text stands alone and no
  // Save is offered.
  it("has no Save after a failed read", async () => {
    setFlags({ portForwardingV2: false });
    service.refuse("GET /v1/router/portforwarding");
    openRouter("farmhouse", "configure-port-forwarding");
    await screen.findByText("An error occurred while trying to retrieve current port forwarding rules.");
    expect(screen.queryByText("Save")).toBeNull();
  });
});
