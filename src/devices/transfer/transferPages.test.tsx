/*
 * Drives the transfer pages through the whole app, from a device at a location and from a spare
 * one in the inventory. The tests check the body that is sent, where the user ends up and what the
 * destination selects offer. Held, refused or replaced answers are set up before the step that
 * triggers their request, since a request already answered would not be affected.
 */
import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it } from "vitest";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { changeDevice, service } from "~test/service";

const select = (label: string) => screen.getByLabelText(label, { selector: "[role=combobox]" });
/**
 * The page title has the same text, so the selector is what singles out the button.
 */
const submit = () => screen.getByText("Transfer Device", { selector: "button" });
/**
 * Keeps the order of the document, so a test can check how the options are sorted.
 */
const options = () => [...document.querySelectorAll("[role=option]")].map((option) => option.textContent);
const shows = (label: string, text: string) => waitFor(() => expect(select(label)).toHaveTextContent(text));

async function choose(user: UserEvent, label: string, name: string) {
  await user.click(select(label));
  await user.click(screen.getByText(name, { selector: "[role=option]" }));
}

/**
 * Waits for the warning before handing over the user, so that the page is there to act on. Both
 * wordings of the warning begin this way.
 */
async function openTransfer(device: string) {
  const { user } = openApp(`${device}/transfer`);
  await screen.findByText(/^This will transfer/);
  return user;
}

describe("from a location", () => {
  const SWITCH = "/customers/solo/solo-home/device/solo-switch";
  // Gives null for a missing radio, which one test expects; the cast lets the others click the
  // result without a check.
  const radio = (label: string) => screen.queryByLabelText(label, { selector: "[type=radio]" }) as HTMLElement;

  it("sends no location to the inventory, even after one was offered", async () => {
    const user = await openTransfer("/customers/harbour/boathouse/device/outdated-pdu");
    await user.click(radio("Customer"));
    await shows("Customer", "Harbour Marina");
    await shows("Location", "Pier 7");
    // Going back to the inventory unmounts the location field after it was filled, so its value
    // must not reach the body.
    await user.click(radio("Inventory"));
    await user.click(submit());

    await screen.findByText("Device successfully transferred.");
    expect(service.requests("POST /v1/devices/transfer")[0].body).toEqual({ deviceId: "outdated-pdu" });
    await waitFor(() => expect(currentPath()).toBe("/customers/harbour/boathouse/devices"));
  });

  it("leaves a user who has gone on during the request where they are", async () => {
    // Holding the answer keeps the transfer pending while the user moves on; `release` then lets
    // it succeed after the page has gone.
    const release = service.hold("POST /v1/devices/transfer");
    const { user, goTo } = openApp(`${SWITCH}/transfer`);
    await screen.findByText(/^This will transfer/);
    await user.click(submit());
    await goTo("/user-settings");
    release();
    await screen.findByText("Device successfully transferred.");
    expect(currentPath()).toBe("/user-settings");
  });

  it("offers a managed access point neither the inventory nor the place where it is", async () => {
    changeDevice("solo-switch", { platform: "SkylaneNetworksWAP" });
    await openTransfer(SWITCH);
    expect(screen.getByText("This will transfer the device to a new customer/location.")).toBeVisible();
    expect(radio("Inventory")).toBeNull();
    // The device's own place is filtered out, which leaves this customer nothing to offer.
    await shows("Location", "No locations to choose from");
    expect(submit()).toBeDisabled();
  });

  it("never offers the last customer's locations, neither while the next one's load nor when they fail", async () => {
    const user = await openTransfer(SWITCH);
    await user.click(radio("Customer"));
    await shows("Customer", "Sam Solano");
    await choose(user, "Customer", "Seven Oaks Dental");
    await shows("Location", "Practice 1");

    const release = service.hold("GET /v2/locations");
    await choose(user, "Customer", "Harbour Marina");
    // Checked while the new customer's locations are still held back: "Practice 1" of the former
    // customer must not be submittable in the meantime.
    expect(submit()).toBeDisabled();
    release();
    await shows("Location", "Pier 7");

    service.refuse("GET /v2/locations", 400);
    await choose(user, "Customer", "Westfield Campus");
    await shows("Location", "The locations could not be loaded");
    expect(submit()).toBeDisabled();
  });
});

describe("from the inventory", () => {
  const SPARE = "/inventory/device/spare-switch";

  it("starts at the first customer, lists owned locations first, and hands the device out", async () => {
    service.answer("GET /v2/customers", { totalCount: 1, items: [{ customerId: "seven", name: "Dental" }] });
    const place = (n: number, name: string, isOwner?: boolean) => ({ locationId: `seven-${n}`, name, isOwner });
    // The locations arrive in the reverse of the expected order, so an unsorted list would fail:
    // "Yard" is owned, "Barn" lacks the flag and "annex" has it set to false.
    service.answer("GET /v2/locations", { items: [place(1, "annex", false), place(2, "Barn"), place(3, "Yard", true)] });
    const user = await openTransfer(SPARE);
    await shows("Location", "Yard");
    await user.click(select("Location"));
    expect(options()).toEqual(["Yard", "Barn", "annex"]);
    await user.click(screen.getByText("Barn"));
    await user.click(submit());

    // Waiting for another device first shows that the list is drawn; only then does the absence of
    // the moved one mean anything.
    await screen.findByText("Spare power unit");
    expect(screen.queryByText("Spare switch")).toBeNull();
    expect(service.world.devices.get("spare-switch")?.locationId).toBe("seven-2");
  });

  it.each([
    ["DEVICE IS LOCKED", "Device is locked"],
    ["", "Failed to transfer device."],
  ])("stays after the failure %j and says %j", async (internalError, text) => {
    service.refuse("POST /v1/devices/transfer", 400, "Bad request", { internalError });
    const user = await openTransfer(SPARE);
    // A click on a button that is still disabled would send nothing, and the failure would never
    // appear.
    await waitFor(() => expect(submit()).toBeEnabled());
    await user.click(submit());
    await screen.findByText(text);
    expect(currentPath()).toBe(`${SPARE}/transfer`);
  });
});
