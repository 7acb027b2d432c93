import { type RefObject, useEffect, useRef, useState } from "react";
import { barcodeScanner, type InstallReport, type Subscription } from "~/services/phone/barcodeScanner";
import { usePlatform } from "~/services/phone/platform";
import { type Camera, createQrScan, type ScanListeners } from "./qrScan";

const isGranted = (permission: string) => permission === "granted" || permission === "limited";

export function useQrCodeScanner(frame: RefObject<HTMLElement | null>) {
  const [isNative, { isAndroid }] = usePlatform();
  const [isScanSupported, setIsScanSupported] = useState(false);
  const [install, setInstall] = useState<InstallReport>({ state: "UNKNOWN" });
  const [camera, setCamera] = useState<Camera>({ minZoomRatio: 1, maxZoomRatio: 1, isTorchAvailable: false });
  const scan = useRef<ReturnType<typeof createQrScan>>(undefined);
  const installReports = useRef<Subscription>(undefined);
  const isOnPage = useRef(false);

  useEffect(() => {
    if (!isNative) return;
    isOnPage.current = true;
    barcodeScanner.isSupported().then(setIsScanSupported, () => {});
    return () => {
      isOnPage.current = false;
      installReports.current?.remove();
      scan.current?.stop().catch(() => {});
    };
  }, [isNative]);

  /** Whether scanning can start now. If not, the scanner module may be on its way. */
  async function checkForQRCodeScanAvailability(onProgress?: (report: InstallReport) => void) {
    if (!isScanSupported) return false;
    if (isAndroid) {
      const isInstalled = await barcodeScanner.isModuleInstalled();
      await installReports.current?.remove();
      installReports.current = undefined;
      if (!isInstalled) {
        installReports.current = await barcodeScanner.onInstallProgress((report) => {
          if (!isOnPage.current) return;
          setInstall(report);
          onProgress?.(report);
        });
        await barcodeScanner.installModule();
        return false;
      }
    }
    if (isGranted(await barcodeScanner.checkPermission()) || isGranted(await barcodeScanner.requestPermission())) return true;
    throw new Error("Permission not granted. Go to phone settings to allow application to access to a camera.");
  }

  /** Answers whether the camera runs: the page may have been left while the phone asked for permission. */
  async function startScanning(listeners: ScanListeners) {
    await scan.current?.stop();
    if (!isScanSupported || !isOnPage.current) return false;
    scan.current = createQrScan(() => frame.current, listeners);
    const started = await scan.current.start();
    if (started) setCamera(started);
    return Boolean(started);
  }

  return {
    isScanSupported,
    installState: install.state,
    installProgress: install.progress,
    ...camera,
    checkForQRCodeScanAvailability,
    startScanning,
    stopScanning: async () => scan.current?.stop(),
  };
}
