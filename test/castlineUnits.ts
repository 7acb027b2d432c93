/*
 * Opens the page of a sample AV-over-IP unit, edits and saves it, and reads back what was stored
 * or sent. `openUnit` has to come first for the page helpers, as it takes control of time and
 * returns the `choose` and `save` bound to its user. The stored side is reached from the device
 * through its parent hub to the controller's system.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect } from "vitest";
import type { EndpointKind } from "~/av/endpoints/castlineEndpoint";
import { castlineSystemOf } from "~service/av/CastlineSystem";
import { controlTime, passTime } from "./render";
import { service } from "./service";
import { openWorkspace } from "./workspace";

const deviceOf = (deviceId: string) => service.world.devices.get(deviceId);

/**
 * A unit's system is kept under its controller, so the way leads through `parentHubDeviceId`.
 */
export const systemOf = (unitDeviceId: string) => castlineSystemOf(service.world, deviceOf(unitDeviceId)?.parentHubDeviceId ?? "");

/** The unit's last endpoint of that kind, as its controller has stored it. */
export function storedEndpoint(unitDeviceId: string, kind: EndpointKind) {
  const system = systemOf(unitDeviceId);
  const unit = system.unit(system.unitOfDevice(unitDeviceId)?.id);
  // `at(-1)` takes the last: of three endpoints of that kind, the third.
  return system.endpoint(kind, system.endpointsOf(unit, kind).at(-1)?.id);
}

/** The last write to an endpoint of that kind. */
export const lastWrite = (kind: EndpointKind) =>
  service.bodies(`PUT /v1/castline/${kind}`).at(-1) as { settings: object; associations?: object };

/**
 * Keeps `field` to controls when another element bears the same label.
 */
const anyControl = { selector: "[role=combobox], input" };

/** A required field's label ends in an asterisk. */
export const field = (label: string, inside: HTMLElement = document.body) =>
  within(inside).getByLabelText((text) => text.replace(/\s*\*$/, "") === label, anyControl);

export const enter = (label: string, value: string) => fireEvent.change(field(label), { target: { value } });

export const link = (name: "IR" | "Serial") => screen.getByLabelText(`${name} link`);

export const saveButton = () => screen.getByText(/^save$/i).closest("button") as HTMLElement;

/** A tab of a sample AV-over-IP unit, once it shows `text`. */
export async function openUnit(deviceId: string, tab: "details" | "configure", text: string | RegExp = /^save$/i) {
  // Comes before the page is opened, because `save` later moves the time with `passTime`.
  controlTime();
  const { customerId, locationId } = service.world.locations.get(deviceOf(deviceId)?.locationId ?? "") ?? {};
  const { user } = openWorkspace(`/customers/${customerId}/${locationId}/device/${deviceId}/${tab}`);
  await screen.findByText(text);

  async function choose(label: string, option: string, inside?: HTMLElement) {
    await user.click(field(label, inside));
    await user.click(await screen.findByText(option, { selector: "[role=option], [role=option] *" }));
    // The list has to be gone before the next choice, or its options could be found in place of
    // the new ones.
    await waitFor(() => expect(document.querySelector("[role=listbox]")).toBeNull());
  }

  /** Ends when the page can be saved again. */
  async function save(message: string) {
    await waitFor(() => expect(saveButton()).toBeEnabled());
    await user.click(saveButton());
    // More than one element may show the message, which a query for a single one would reject.
    await screen.findAllByText(message);
    // Each try moves the time on by 1000 before it looks, so whatever waits on a timer can finish.
    await waitFor(async () => {
      await passTime(1000);
      expect(saveButton()).toBeEnabled();
    });
  }

  return { user, choose, save };
}
