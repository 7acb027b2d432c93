import { barcodeScanner, type ScannedCode, type Subscription } from "~/services/phone/barcodeScanner";
import { getPlatform } from "~/services/phone/platform";
import { parseDeviceLabel, type QrScanResult } from "./parseDeviceLabel";

const THROTTLE_MS = 1000;
const FORGET_SEEN_MS = 4000;
const MAX_ZOOM_RATIO = 8;

/** On the document while the camera runs; the scanner's view makes the page transparent under it. */
export const CAMERA_CLASS = "cameraBehindPage";

export type ScanListeners = {
  onCode: (failure: Error | undefined, result: QrScanResult | undefined) => void;
  /** The scan has ended by then. */
  onError: (message: string) => void;
};

export type Camera = { minZoomRatio: number; maxZoomRatio: number; isTorchAvailable: boolean };

export function isInsideFrame(
  { cornerPoints }: ScannedCode,
  frame: Pick<DOMRect, "left" | "top" | "right" | "bottom">,
  pixelRatio: number,
) {
  if (cornerPoints?.length !== 4) return false;
  const [left, top, right, bottom] = [frame.left, frame.top, frame.right, frame.bottom].map((edge) => edge * pixelRatio);
  // A label held upside down has its "top left" at the bottom right, so each corner is held against all four edges.
  return cornerPoints.every(([x, y]) => x >= left && x <= right && y >= top && y <= bottom);
}

/** One run of the camera. `stop` may come at any moment, also while `start` is still under way. */
export function createQrScan(getFrame: () => HTMLElement | null, { onCode, onError }: ScanListeners) {
  const subscriptions: Promise<Subscription>[] = [];
  const recentlySeen = new Set<string>();
  let forgetting: ReturnType<typeof setInterval> | undefined;
  let deafUntil = 0;
  let isOver = false;

  function hearCodes(codes: ScannedCode[]) {
    if (isOver || Date.now() < deafUntil) return;
    deafUntil = Date.now() + THROTTLE_MS;
    const frame = getFrame()?.getBoundingClientRect();
    const code = codes.find((one) => !frame || isInsideFrame(one, frame, devicePixelRatio));
    const rawValue = code?.rawValue ?? "";
    if (!code || recentlySeen.has(rawValue)) return;
    recentlySeen.add(rawValue);
    const result = parseDeviceLabel(rawValue);
    if (result) onCode(undefined, result);
    else onCode(new Error("Invalid QR code. Please ensure that you are scanning the correct QR code and try again."), undefined);
  }

  async function fail(message: string) {
    if (isOver) return;
    await stop().catch(() => {});
    onError(message);
  }

  async function startCamera() {
    if (!isOver) await barcodeScanner.start();
    // A stop that overtook the start has found no camera to switch off.
    if (isOver) await barcodeScanner.stop();
  }

  /** Android keeps the image in the orientation in which the camera was started. */
  async function followOrientation() {
    const zoomRatio = await barcodeScanner.getZoom();
    const wasTorchOn = (await barcodeScanner.isTorchAvailable()) && (await barcodeScanner.isTorchOn());
    await barcodeScanner.stop();
    await startCamera();
    if (isOver) return;
    await barcodeScanner.setZoom(zoomRatio);
    if (wasTorchOn) await barcodeScanner.enableTorch();
  }

  /** Answers nothing when the scan was stopped meanwhile. A failed start gives the page back. */
  async function start(): Promise<Camera | undefined> {
    document.documentElement.classList.add(CAMERA_CLASS);
    forgetting = setInterval(() => recentlySeen.clear(), FORGET_SEEN_MS);
    subscriptions.push(barcodeScanner.onCodes(hearCodes), barcodeScanner.onError(fail));
    if (getPlatform().isAndroid) {
      subscriptions.push(barcodeScanner.onOrientationChange(() => followOrientation().catch((error: Error) => fail(error.message))));
    }
    try {
      await Promise.all(subscriptions);
      await startCamera();
      if (isOver) return undefined;
      const [minZoomRatio, maxZoomRatio, isTorchAvailable] = await Promise.all([
        barcodeScanner.getMinZoom(),
        barcodeScanner.getMaxZoom(),
        barcodeScanner.isTorchAvailable(),
      ]);
      return isOver ? undefined : { minZoomRatio, maxZoomRatio: Math.min(maxZoomRatio, MAX_ZOOM_RATIO), isTorchAvailable };
    } catch (failure) {
      await stop().catch(() => {});
      throw failure;
    }
  }

  async function stop() {
    if (isOver) return;
    isOver = true;
    clearInterval(forgetting);
    document.documentElement.classList.remove(CAMERA_CLASS);
    await Promise.allSettled(subscriptions.map(async (subscription) => (await subscription).remove()));
    await barcodeScanner.stop();
  }

  return { start, stop };
}
