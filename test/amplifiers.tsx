/*
 * Opens amplifier pages at two sample sites and fills in their fields. The hall's helpers also
 * reach into the service's stored system, so a test can compare the page with what was saved.
 */
import { fireEvent, screen, within } from "@testing-library/react";
import { castlineSystemOf } from "~service/av/CastlineSystem";
import { deviceScreens } from "./devicePage";
import { openScreens } from "./screens";
import { service } from "./service";

export const HOUSE_DEVICES = "/customers/larkfield/larkfield-house/device";

/** A page of a streaming amplifier: `openAtHouse("lounge-amp/triggers")`. */
export const openAtHouse = (path: string) => openScreens(deviceScreens, { path: `${HOUSE_DEVICES}/${path}` });

/** A page of a networked amplifier: `openAtHall("hall-amp/amp-zone")`. */
export const openAtHall = (path: string) => openScreens(deviceScreens, { path: `/customers/larkfield/larkfield-hall/device/${path}` });

/**
 * A function, so the system is looked up in the service's world at each call.
 */
export const hallSystem = () => castlineSystemOf(service.world, "hall-controller");

export function hallUnit(deviceId = "hall-amp") {
  const unit = hallSystem().unitOfDevice(deviceId);
  // Fails here with the device's name instead of later on an undefined unit.
  if (!unit) throw new Error(`The hall has no unit ${deviceId}`);
  return unit;
}

export const findLabelled = async (name: string) => within(await screen.findByLabelText(name, { selector: "[role=group], section" }));

type Scope = Pick<typeof screen, "getByLabelText">;

/** The number box of the slider with that label. */
export const numberBox = (scope: Scope, label: string) => scope.getByLabelText(label, { selector: "input[type=number]" });

/**
 * Sets the value in one change event, without single key presses.
 */
export const type = (field: HTMLElement, value: string | number) => fireEvent.change(field, { target: { value } });

/**
 * Leaves the field after the change, for inputs that pass their value on only on blur.
 */
export function enter(field: HTMLElement, value: string | number) {
  type(field, value);
  fireEvent.blur(field);
}
