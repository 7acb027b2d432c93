import { screen, waitFor, within } from "@testing-library/react";
import { recorderOf } from "~service/cameras/recorderState";
import { gridRow } from "./grid";
import { service } from "./service";

/** Here "small-recorder" has eight channels: Gate on PoE, Crusher, and Fence 1, which is of another make and offline. */
export const PIT = "/customers/stoneworks/stoneworks-pit/device";

export const storedRecorder = (deviceId = "small-recorder") => recorderOf(service.world, deviceId);

/** A row of the table with this name, by its id. */
export const findRow = (table: string, id: string | number) =>
  waitFor(() => within(gridRow(id, document.querySelector(`[role=grid][aria-label="${table}"]`) ?? document.head)));

export const menuEntry = (name: string) => screen.getByText(name, { selector: "[role=menuitem]" });

export const isEntryEnabled = (name: string) => menuEntry(name).getAttribute("aria-disabled") !== "true";
