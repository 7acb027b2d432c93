import type { PluginListenerHandle } from "@capacitor/core";

/** In the order of the numbers by which the plugin reports them. */
const INSTALL_STATES = ["UNKNOWN", "PENDING", "DOWNLOADING", "CANCELED", "COMPLETED", "FAILED", "INSTALLING", "DOWNLOAD_PAUSED"] as const;

export type ScannerInstallState = (typeof INSTALL_STATES)[number];
/** `progress` is in percent. */
export type InstallReport = { state: ScannerInstallState; progress?: number };
/** The corners are in device pixels, clockwise from the top left. */
export type ScannedCode = { rawValue?: string; cornerPoints?: [x: number, y: number][] };
export type Subscription = PluginListenerHandle;

const load = () => import("@capacitor-mlkit/barcode-scanning");
type Plugin = Awaited<ReturnType<typeof load>>["BarcodeScanner"];

// The plugin answers to any method name, "then" included, so it must never be the result of a promise.
const ask = <Answer>(question: (plugin: Plugin) => Promise<Answer>) => load().then(({ BarcodeScanner }) => question(BarcodeScanner));

/** The phone shell's QR scanner. Its camera image lies behind the page. */
export const barcodeScanner = {
  isSupported: async () => (await ask((plugin) => plugin.isSupported())).supported,

  /** Android only: there the scanner is a module that the phone downloads. */
  isModuleInstalled: async () => (await ask((plugin) => plugin.isGoogleBarcodeScannerModuleAvailable())).available,
  installModule: () => ask((plugin) => plugin.installGoogleBarcodeScannerModule()),
  onInstallProgress: (listener: (report: InstallReport) => void) =>
    ask((plugin) =>
      plugin.addListener("googleBarcodeScannerModuleInstallProgress", ({ state, progress }) =>
        listener({ state: INSTALL_STATES[state] ?? "UNKNOWN", progress }),
      ),
    ),

  checkPermission: async () => (await ask((plugin) => plugin.checkPermissions())).camera,
  requestPermission: async () => (await ask((plugin) => plugin.requestPermissions())).camera,

  start: () => load().then(({ BarcodeScanner, BarcodeFormat }) => BarcodeScanner.startScan({ formats: [BarcodeFormat.QrCode] })),
  stop: () => ask((plugin) => plugin.stopScan()),
  /** Tells of all codes in one camera image. */
  onCodes: (listener: (codes: ScannedCode[]) => void) =>
    ask((plugin) => plugin.addListener("barcodesScanned", ({ barcodes }) => listener(barcodes))),
  onError: (listener: (message: string) => void) => ask((plugin) => plugin.addListener("scanError", ({ message }) => listener(message))),
  async onOrientationChange(listener: () => void): Promise<Subscription> {
    screen.orientation.addEventListener("change", listener);
    return { remove: async () => screen.orientation.removeEventListener("change", listener) };
  },

  getZoom: async () => (await ask((plugin) => plugin.getZoomRatio())).zoomRatio,
  getMinZoom: async () => (await ask((plugin) => plugin.getMinZoomRatio())).zoomRatio,
  getMaxZoom: async () => (await ask((plugin) => plugin.getMaxZoomRatio())).zoomRatio,
  setZoom: (zoomRatio: number) => ask((plugin) => plugin.setZoomRatio({ zoomRatio })),

  isTorchAvailable: async () => (await ask((plugin) => plugin.isTorchAvailable())).available,
  isTorchOn: async () => (await ask((plugin) => plugin.isTorchEnabled())).enabled,
  toggleTorch: () => ask((plugin) => plugin.toggleTorch()),
  enableTorch: () => ask((plugin) => plugin.enableTorch()),
};
