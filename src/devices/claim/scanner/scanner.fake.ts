/*
 * Replaces the barcode scanner and the platform check with an in-memory phone for tests. The
 * fake's methods read and write one `phone` object, which is also returned, so a test can set
 * conditions, emit events and inspect the camera through it. Events go through channels that hold
 * the listeners the code under test has subscribed.
 */
import { Capacitor } from "@capacitor/core";
import { act } from "@testing-library/react";
import { vi } from "vitest";
import { barcodeScanner, type InstallReport, type ScannedCode } from "~/services/phone/barcodeScanner";

function channel<Event>() {
  const listeners = new Set<(event: Event) => void>();
  return {
    listeners,
    async subscribe(listener: (event: Event) => void) {
      listeners.add(listener);
      return { remove: async () => void listeners.delete(listener) };
    },
    // `act` lets React finish the updates an event causes before the test goes on.
    emit: (event: Event) =>
      act(async () => {
        // Loops over a copy, because a listener may unsubscribe while it is being called.
        for (const listener of [...listeners]) listener(event);
      }),
  };
}

/** For tests: an Android phone shell with a camera. Starting the camera resets zoom and torch, as on a real one. */
export function fakeScanner() {
  const phone = {
    isModuleInstalled: true,
    permission: "granted" as Awaited<ReturnType<typeof barcodeScanner.checkPermission>>,
    isCameraOn: false,
    starts: 0,
    zoom: 1,
    isTorchOn: false,
    codes: channel<ScannedCode[]>(),
    errors: channel<string>(),
    install: channel<InstallReport>(),
    turns: channel<void>(),
  };
  // Changes `phone` in place, so the reference held by the test stays current.
  const change = (changes: Partial<typeof phone>) => void Object.assign(phone, changes);
  const fake: typeof barcodeScanner = {
    isSupported: async () => true,
    isModuleInstalled: async () => phone.isModuleInstalled,
    // Reports only PENDING; the test emits the later states itself.
    installModule: async () => phone.install.listeners.forEach((listener) => void listener({ state: "PENDING" })),
    onInstallProgress: phone.install.subscribe,
    // Answers "prompt" whatever `phone.permission` says; that field decides only the answer to
    // `requestPermission`.
    checkPermission: async () => "prompt",
    requestPermission: async () => phone.permission,
    start: async () => change({ isCameraOn: true, starts: phone.starts + 1, zoom: 1, isTorchOn: false }),
    stop: async () => change({ isCameraOn: false }),
    onCodes: phone.codes.subscribe,
    onError: phone.errors.subscribe,
    onOrientationChange: phone.turns.subscribe,
    getZoom: async () => phone.zoom,
    getMinZoom: async () => 1,
    // Lies above the cap of 8 in `createQrScan`, so that the cap can be seen to work.
    getMaxZoom: async () => 30,
    setZoom: async (zoom) => change({ zoom }),
    isTorchAvailable: async () => true,
    isTorchOn: async () => phone.isTorchOn,
    toggleTorch: async () => change({ isTorchOn: !phone.isTorchOn }),
    enableTorch: async () => change({ isTorchOn: true }),
  };

  vi.spyOn(Capacitor, "isNativePlatform").mockReturnValue(true);
  vi.spyOn(Capacitor, "getPlatform").mockReturnValue("android");
  // Each method becomes a spy, so a single test can still override one, such as a `start` that
  // rejects.
  for (const name of Object.keys(fake) as (keyof typeof fake)[]) vi.spyOn(barcodeScanner, name).mockImplementation(fake[name] as never);
  return phone;
}
