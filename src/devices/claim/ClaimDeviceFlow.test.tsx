/*
 * Drives the add-device page as a user would and checks both what it shows and what reaches the
 * simulated service. The helpers build on each other: a test opens the page, finds a device by its
 * address, proves or transfers it, then waits for the path it should arrive at. Tests bend single
 * routes by holding, refusing or losing answers; the function they get back lets the route go on,
 * and has to be called before the step that relies on it. Expected results are read from the
 * service's recorded requests and from its world of devices.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { unclaimedDevicesOf } from "~service/seed/unclaimedDevices";
import { HOME, openAddDevice } from "~test/addDevice";
import { setFlags } from "~test/flags";
import { controlTime, currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { withCountdown } from "./useIdentificationCountdown";

type Page = Awaited<ReturnType<typeof openAddDevice>>;

/**
 * The number is the last pair of the address and also ends the service tag: "01" stands for
 * 02:5A:00:00:00:01 with the tag ST01.
 */
const boxed = (number: string) => `02:5A:00:00:00:${number}`;
const macOf = (deviceId: string) => service.world.devices.get(deviceId)?.macAddress ?? "";
/**
 * The selector matters because "Add Device" is the page title as well as a button, and getByText
 * throws when two elements match.
 */
const button = (text: string) => screen.getByText(text, { selector: "button" });
const arrivesAt = (path: string) => waitFor(() => expect(currentPath()).toBe(path));

/**
 * Clearing also focuses the field, which the paste needs because it goes to the focused element.
 * It makes the helper fit for a second search in the same test.
 */
async function find({ user, macField }: Page, macAddress: string) {
  await user.clear(macField);
  await user.paste(macAddress);
  await user.click(button("Find Device"));
}

/**
 * Waits for "Verified", so a caller can press Add Device straight away.
 */
async function verifyTag(page: Page, number: string) {
  await find(page, boxed(number));
  await page.user.type(await screen.findByRole("textbox", { name: "Service Tag" }), `ST${number}{Enter}`);
  await screen.findByText("Verified");
}

/**
 * Confirms twice, by the button and then by typing the word. It returns after Enter without
 * waiting for the answer, so callers await the outcome themselves.
 */
async function transfer({ user }: Page, place: string) {
  await user.click(await screen.findByText(`Transfer to ${place}`));
  const dialog = within(screen.getByTestId("transfer-modal"));
  await user.click(dialog.getByText("Yes, Continue"));
  await user.type(dialog.getByRole("textbox"), "TRANSFER{Enter}");
}

it("masks the address and offers no scanner in a browser", async () => {
  const { user, macField } = await openAddDevice();
  expect(screen.getByText("Please enter the MAC address of an installed device at this location")).toBeVisible();
  expect(screen.queryByLabelText("Scan QR code")).toBeNull();

  // The dash, the exclamation mark and the space are dropped, and the eleven hex digits left are
  // upper-cased and grouped in pairs, one short of a full address.
  await user.type(macField, "02-5a!00 00000");
  expect(macField).toHaveValue("02:5A:00:00:00:0");
  expect(button("Find Device")).toBeDisabled();
  // The 1 completes the twelve digits; the f is one too many and is ignored.
  await user.type(macField, "1f");
  expect(macField).toHaveValue(boxed("01"));
  expect(button("Find Device")).toBeEnabled();

  // Editing at the front must keep the caret there: the leading 0 is deleted and the a takes its
  // place, giving A2 while the other digits stay where they were.
  await user.keyboard("{Home}{Delete}a");
  expect(macField).toHaveValue("A2:5A:00:00:00:01");
});

describe("adding", () => {
  it("proves, names and claims a device, which then comes online", async () => {
    const page = await openAddDevice();
    const { user } = page;
    await find(page, boxed("01"));
    const tag = await screen.findByRole("textbox", { name: "Service Tag" });
    // Half a tag is refused first. The field keeps it, so that typing "1 " below makes "ST01 ",
    // which is sent without the trailing space.
    await user.type(tag, "ST0{Enter}");
    await screen.findByText("Failed to confirm device. Please try again.");
    expect(button("Add Device")).toBeDisabled();

    await user.type(tag, "1 {Enter}");
    await screen.findByText("Device(s) Verified");
    expect(button("Find Device")).toBeDisabled();
    expect(service.requests("GET /v1/devices/find")[0].query).toEqual({ macAddress: boxed("01"), searchOrigin: "solo-home" });
    // Index 1 is the second attempt, after the refused ST0. The one typed value goes out under
    // both names.
    expect(service.requests("POST /v1/devices/confirm")[1].body).toEqual({
      macAddress: boxed("01"),
      serviceTag: "ST01",
      serialNumber: "ST01",
    });

    const name = screen.getByLabelText(/Device Name/);
    await user.clear(name);
    // The semicolon is one of the forbidden characters; taking it away again with Backspace makes
    // the name valid.
    await user.type(name, "Rack;");
    expect(name).toHaveAccessibleDescription(`Can not contain any of the following: ' " ; / \\`);
    expect(button("Add Device")).toBeDisabled();
    await user.type(name, "{Backspace}");
    await user.type(screen.getByLabelText("Device Notes"), "Attic");
    await user.click(button("Add Device"));

    await arrivesAt(`${HOME}/devices`);
    await screen.findByText("Device(s) Added");
    const device = service.world.devices.get("boxed-1");
    expect(device).toMatchObject({ name: "Rack", notes: "Attic", locationId: "solo-home", connectionState: "STATE4" });
    expect(localStorage.getItem("location-solo-home-isScanning")).toBeNull();
    // Moves the service's clock on by 10 s. The device object fetched above is read again, so the
    // world has to change it in place.
    service.world.clock.advance(10_000);
    expect(device?.connectionState).toBe("STATE1");
  });

  it("goes on after a lost line when the next try finds the device here", async () => {
    const page = await openAddDevice();
    await verifyTag(page, "01");
    // The first claim gets no answer, so the page can't tell whether it took effect. The second
    // press must then treat a device found at this location as success.
    const mend = service.loseAnswer("POST /v1/devices/claim");
    await page.user.click(button("Add Device"));
    await screen.findByText(/^Failed to add device. Please try again. There was no answer/);
    mend();
    await page.user.click(button("Add Device"));
    await arrivesAt(`${HOME}/devices`);
  });

  it("takes no other name while the device is being added", async () => {
    const page = await openAddDevice();
    await verifyTag(page, "01");
    // Holding the answer keeps the page in its adding state, so that typing can be tried in
    // between.
    const release = service.hold("POST /v1/devices/claim");
    await page.user.click(button("Add Device"));
    const name = screen.getByLabelText<HTMLInputElement>(/Device Name/);
    const sent = name.value;
    await page.user.type(name, " 2");
    expect(name).toHaveValue(sent);
    release();
    await arrivesAt(`${HOME}/devices`);
  });

  it("puts a device into the inventory", async () => {
    const page = await openAddDevice("/inventory");
    await verifyTag(page, "01");
    await page.user.click(button("Add Device"));

    await screen.findByText("Device added to inventory successfully");
    await arrivesAt("/inventory/devices");
    expect(service.requests("GET /v1/devices/find")[0].query.searchOrigin).toBe("INVENTORY");
    const device = service.world.devices.get("boxed-1");
    // No name was typed, so the device carries its model as name, and it belongs to no location.
    expect(device).toMatchObject({ name: device?.model, locationId: undefined });
  });

  it("marks an agent's scan while its claim stands, and reads the header again after 20 and 30 s", async () => {
    controlTime();
    const page = await openAddDevice();
    const marker = () => localStorage.getItem("location-solo-home-isScanning");
    await verifyTag(page, "08");
    // A refused claim must leave no marker behind; the one checked further down comes from the
    // second attempt.
    const mend = service.refuse("POST /v1/devices/claim");
    await page.user.click(button("Add Device"));
    await screen.findByText("Failed to add device. Please try again.");
    expect(marker()).toBeNull();

    mend();
    const release = service.hold("POST /v1/devices/claim");
    await page.user.click(button("Add Device"));
    // The marker holds a time in ISO form, and it is there while the claim is still unanswered.
    await waitFor(() => expect(marker()).toMatch(/^\d{4}-.*Z$/));
    // Turning to another device keeps the page, and with it a reader of the header.
    await page.user.type(page.macField, "{Backspace}");
    release();
    await screen.findByText("Device(s) Added");
    expect(currentPath()).toBe(`${HOME}/add-device`);

    service.world.devices.delete("boxed-8");
    const reads = () => service.requests("GET /v1/locations/header").length;
    // The reads are counted at 16 s, so earlier ones don't matter. Five seconds more pass the 20 s
    // mark and bring one read; another ten pass 30 s and bring the second.
    await passTime(16_000);
    const before = reads();
    await passTime(5000);
    await waitFor(() => expect(reads()).toBe(before + 1));
    await passTime(10_000);
    await waitFor(() => expect(reads()).toBe(before + 2));
  });

  // Three ways to press the option that is already selected: a click on its card, the space bar
  // after tabbing to it, and the list on a phone.
  it.each([
    { phone: false, choose: ({ user }: Page) => user.click(screen.getByText("Force Claim")) },
    { phone: false, choose: ({ user }: Page) => user.keyboard("{Tab} ") },
    {
      phone: true,
      // The phone layout shows a select, which has to be opened before its option can be clicked.
      async choose({ user }: Page) {
        await user.click(screen.getByRole("combobox"));
        await user.click(screen.getByRole("option", { name: "Force Claim" }));
      },
    },
  ])("takes a press on the preselected force claim as a choice (%#)", async ({ phone, choose }) => {
    const boxes = unclaimedDevicesOf(service.world);
    // Index 6 is box 07. Listing forceClaim first makes it the preselected one, and the second
    // method keeps it from counting as chosen at once. This has to happen before the page asks for
    // the device.
    boxes[6] = { ...boxes[6], methods: ["forceClaim", "serviceTag"] };
    const page = await openAddDevice(HOME, { phone });
    await find(page, boxed("07"));
    await screen.findByText("Force Claim");
    expect(button("Add Device")).toBeDisabled();
    await choose(page);
    await page.user.click(button("Add Device"));
    await arrivesAt(`${HOME}/devices`);
  });

  it("takes the only method for chosen", async () => {
    const page = await openAddDevice();
    await find(page, boxed("07"));
    // No press on the method is needed here: with nothing else to choose from, the preselected one
    // counts.
    await waitFor(() => expect(button("Add Device")).toBeEnabled());
    await page.user.click(button("Add Device"));
    await arrivesAt(`${HOME}/devices`);
  });

  it.each([
    { macAddress: boxed("99"), hint: "" },
    { macAddress: boxed("11"), hint: "Dealer mapping does not exist. Please contact support." },
  ])("reports that $macAddress can't be found", async ({ macAddress, hint }) => {
    const page = await openAddDevice();
    await find(page, macAddress);
    await screen.findByText("Failed to find device. Please check the MAC address and try again.");
    // The helper text has an id derived from the field's. Without a hint the element may be
    // missing, which counts as no text.
    expect(document.getElementById(`${page.macField.id}-helper-text`)?.textContent ?? "").toBe(hint);
  });
});

describe("identification windows", () => {
  // Both windows last a minute but are polled through different routes.
  it.each([
    { number: "03", poll: "GET /v1/devices/confirm/status" },
    { number: "05", poll: "POST /v1/lutron/identify" },
  ])("asks $poll every 15 s until the button is pressed", async ({ number, poll }) => {
    controlTime();
    const page = await openAddDevice();
    await find(page, boxed(number));
    await screen.findByText("1 minute");
    await passTime(15_000);
    await waitFor(() => expect(service.requests(poll)).toHaveLength(1));
    // One unsuccessful poll must not lead to a confirmation or enable the button.
    expect(service.requests("POST /v1/devices/confirm")).toEqual([]);
    expect(button("Add Device")).toBeDisabled();

    await passTime(15_000);
    await waitFor(() => expect(button("Add Device")).toBeEnabled());
    // The second poll, at 30 s, found the button pressed. Half a minute later the count is still
    // two, so polling has ended with the proof.
    await passTime(30_000);
    expect(service.requests(poll)).toHaveLength(2);
    await page.user.click(button("Add Device"));
    await arrivesAt(`${HOME}/devices`);
  });

  it("never polls a window of 15 s, and opens a new one with the next find", async () => {
    controlTime();
    const page = await openAddDevice();
    await find(page, boxed("04"));
    await screen.findByText("Press its ID button once.");
    // By now 31 s have passed, more than twice the 15 s window, and no poll was made; the
    // instruction has given way to the timeout text.
    await passTime(31_000);
    expect(screen.getByText(/^Timeout for Push ID Button device has expired/)).toBeVisible();
    expect(screen.queryByText("Press its ID button once.")).toBeNull();
    expect(service.requests("GET /v1/devices/confirm/status")).toEqual([]);

    await page.user.click(button("Find Device"));
    await screen.findByText("1 minute");
  });

  it("ignores a late answer for the former address", async () => {
    controlTime();
    const page = await openAddDevice();
    await find(page, boxed("03"));
    await screen.findByText("1 minute");
    // The confirmation for box 03 goes out after the poll at 30 s and is held, so it is still open
    // when the page turns to box 01.
    const release = service.hold("POST /v1/devices/confirm");
    await passTime(30_000);
    await waitFor(() => expect(service.requests("POST /v1/devices/confirm")).not.toEqual([]));

    await find(page, boxed("01"));
    await screen.findByRole("textbox", { name: "Service Tag" });
    // The old answer arrives now. It must not verify box 01, whose tag has not been entered.
    release();
    await passTime(1000);
    expect(button("Add Device")).toBeDisabled();
    expect(screen.queryByText("Device(s) Verified")).toBeNull();
  });

  // Just the first placeholder is filled, and 1 gives the singular "minute". The second
  // description reads "in ${countdown}"; its dollar sign disappears along with the placeholder.
  it.each([
    ["in {countdown}, not {countdown}", 2, "in 2 minutes, not {countdown}"],
    [`in $${"{countdown}"}`, 1, "in 1 minute"],
  ])("fills in %s", (description, minutes, text) => expect(withCountdown(description, minutes)).toBe(text));
});

describe("a device that is claimed already", () => {
  it("comes from the inventory to the location", async () => {
    const page = await openAddDevice();
    await find(page, macOf("spare-switch"));
    expect(await screen.findByText("Spare switch")).toHaveAttribute("href", "#/inventory/device/spare-switch/details");
    expect(page.macField).toHaveAccessibleDescription("This device is in your inventory.");
    // A claimed device can't be named here, so the form for name and notes stays away.
    expect(screen.queryByText("Device information")).toBeNull();

    // The page shows its own message for the failure and also the text sent by the service.
    const mend = service.refuse("POST /v1/devices/transfer", 500, "Try later.");
    await transfer(page, "this location");
    await screen.findByText("Failed to transfer device. Please try again.");
    await screen.findByText("Try later.");
    // The modal closes after a refusal too; the next transfer opens a new one, and its test id
    // must match a single element.
    await waitFor(() => expect(screen.queryByTestId("transfer-modal")).toBeNull());

    mend();
    await transfer(page, "this location");
    await screen.findByText("Device has been successfully transferred");
    await arrivesAt(`${HOME}/devices`);
    expect(service.world.devices.get("spare-switch")?.locationId).toBe("solo-home");
  });

  it("goes from a customer to the inventory", async () => {
    const page = await openAddDevice("/inventory");
    await find(page, macOf("solo-switch"));
    expect(await screen.findByText("Home")).toHaveAttribute("href", `#${HOME}`);
    await transfer(page, "inventory");
    await screen.findByText("Device transferred to inventory successfully");
    await arrivesAt("/inventory/devices");
    // The body names no location, which is how a move to the inventory differs from one to a
    // location.
    expect(service.requests("POST /v1/devices/transfer")[0].body).toEqual({ deviceId: "solo-switch" });
  });

  // Each row pairs a page with a device that is already at home there, so a transfer would lead
  // nowhere new.
  it.each([
    { place: "/inventory", deviceId: "spare-switch" },
    { place: HOME, deviceId: "solo-switch" },
  ] as const)("is not offered to $place, where it is", async ({ place, deviceId }) => {
    await find(await openAddDevice(place), macOf(deviceId));
    await screen.findByText("IP Address");
    expect(screen.queryByText(/Transfer to/)).toBeNull();
  });

  it("says why it may not be transferred", async () => {
    await find(await openAddDevice(), macOf("foreign-switch"));
    // The button is shown but disabled, and the reason is its accessible label.
    expect(await screen.findByText("Transfer to this location")).toBeDisabled();
    expect(screen.getByLabelText("The other company has to release the device first.")).toBeVisible();
    // The place is a location without a known customer, so neither it nor the device gets a link.
    expect(screen.queryByRole("link")).toBeNull();
  });
});

describe("an automation controller", () => {
  // The flag decides between the two Keystead addresses. Orrin doesn't depend on it, and skipping
  // leads to the device list.
  it.each([
    ["10", "Orrin Standalone Project", true, "categories/entertainment/configuration/set_up_project/ORRIN/boxed-10"],
    ["09", "Keystead Project", true, "categories/control-automation/configuration/set_up_project/KT/boxed-9"],
    ["09", "Keystead Project", false, "categories/control-automation/automation-project-settings/?projectType=KT"],
    ["09", "Skip for now", true, "devices"],
  ])("%s leads by %s (upgrades %s) to %s", async (number, option, ktOrrinUpgrades, target) => {
    setFlags({ ktOrrinUpgrades });
    const page = await openAddDevice();
    await verifyTag(page, number);
    await page.user.click(button("Add Device"));
    await screen.findByText(/We’ve detected a/);
    expect(button("Continue")).toBeDisabled();
    await page.user.click(screen.getByText(option));
    await page.user.click(button("Continue"));
    await arrivesAt(`${HOME}/${target}`);
  });

  it("can't be added once more after the offer was declined", async () => {
    const page = await openAddDevice();
    await verifyTag(page, "09");
    await page.user.click(button("Add Device"));
    // Cancelling closes just the offer. The device has been claimed by then, so Add Device stays
    // disabled, and a new search shows it with its location.
    await page.user.click(within(await screen.findByRole("dialog")).getByText("Cancel"));
    await waitFor(() => expect(button("Add Device")).toBeDisabled());
    await page.user.click(button("Find Device"));
    await screen.findByText("Location Name");
  });

  it("is offered a project after a transfer too, which is not reported as an addition", async () => {
    // The type is in capitals and still matches, because automationKind lower-cases it.
    changeDevice("spare-switch", { type: "ORRIN", hasProject: false });
    const page = await openAddDevice();
    await find(page, macOf("spare-switch"));
    await transfer(page, "this location");
    await page.user.click(await screen.findByText("Orrin Standalone Project"));
    await page.user.click(button("Continue"));
    await arrivesAt(`${HOME}/categories/entertainment/configuration/set_up_project/ORRIN/spare-switch`);
    expect(screen.queryByText("Device(s) Added")).toBeNull();
  });

  // Either condition alone suppresses the offer: a project on some other controller of the
  // location, or a device that isn't connected. The page then goes straight to the device list.
  it.each([
    ["the location has a project", "GET /v1/automation/controllers", { items: [{ deviceId: "other", hasProject: true }] }],
    ["it is offline", "GET /v1/devices/details", { connected: false }],
  ])("is offered no project when %s", async (_reason, route, answer) => {
    service.answer(route, answer);
    const page = await openAddDevice();
    await verifyTag(page, "09");
    await page.user.click(button("Add Device"));
    await arrivesAt(`${HOME}/devices`);
  });
});

it.each([HOME, "/inventory"] as const)("Cancel leads to the devices of %s when the page was opened by its address", async (place) => {
  const { user } = await openAddDevice(place);
  // Pressing twice must end on the same page as pressing once.
  await user.dblClick(button("Cancel"));
  await arrivesAt(`${place}/devices`);
});

it("leaves the caret in the notes when the verification arrives while they are being written", async () => {
  const page = await openAddDevice();
  // The held answer gives the user time to move into the notes first. Without that the
  // verification would arrive before there was a caret to lose.
  const release = service.hold("POST /v1/devices/confirm");
  await find(page, boxed("01"));
  await page.user.type(await screen.findByRole("textbox", { name: "Service Tag" }), "ST01{Enter}");
  await page.user.click(screen.getByLabelText("Device Notes"));
  release();

  await screen.findByText("Verified");
  expect(screen.getByLabelText("Device Notes")).toHaveFocus();
});
