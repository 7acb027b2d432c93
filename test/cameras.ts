import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, vi } from "vitest";
import { cameraOf } from "~service/cameras/cameraState";
import { PIER_DEVICES } from "./devicePage";
import { runVideoWorkers } from "./liveVideo";
import { openApp } from "./openApp";
import type { RenderOptions } from "./render";
import { service } from "./service";

export const HANDED_OFF_DEVICES = "/customers/lookout/lookout-house/device";
export const PRIVATE_CAMERA = "/customers/lookout/lookout-yard/device/private-camera";

/** What the local service holds of a camera. */
export const storedCamera = (deviceId: string) => cameraOf(service.world, deviceId);

/** A camera's page at Pier 7, "ptz-camera-1/configure", or a whole address; with room for its picture. */
export function openCamera(path: string, options?: Omit<RenderOptions, "path">) {
  runVideoWorkers();
  vi.spyOn(HTMLElement.prototype, "offsetWidth", "get").mockReturnValue(600);
  return openApp(path.startsWith("/") ? path : `${PIER_DEVICES}/${path}`, options);
}

/** Gives a native select, a time, a number box or a slider its value in one step. */
export const setField = (field: HTMLElement, value: string | number) => fireEvent.change(field, { target: { value: String(value) } });

export const findCard = async (name: string) => within(await screen.findByRole("region", { name }));

export const expectBodies = (route: string, ...bodies: object[]) => waitFor(() => expect(service.bodies(route)).toEqual(bodies));
