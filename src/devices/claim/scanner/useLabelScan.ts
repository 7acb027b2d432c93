import { useRef, useState } from "react";
import type { InstallReport } from "~/services/phone/barcodeScanner";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { QrScanResult } from "./parseDeviceLabel";
import { useQrCodeScanner } from "./useQrCodeScanner";

export type LabelScan = ReturnType<typeof useLabelScan>;

/** What came of a label. "outdated": the user has gone on to another device, or left. */
export type LabelOutcome = "found" | "failed" | "outdated";

/** Scans until `findDevice` has found the device of a label, or the user gives up. */
export function useLabelScan(findDevice: (label: QrScanResult) => Promise<LabelOutcome>) {
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();
  const squareRef = useRef<HTMLDivElement>(null);
  const { checkForQRCodeScanAvailability, startScanning, stopScanning, ...scanner } = useQrCodeScanner(squareRef);
  const [isModalOpen, setIsModalOpen] = useState(false);
  const isFinding = useRef(false);

  async function handleStopScanning() {
    setIsModalOpen(false);
    await stopScanning().catch(() => enqueueErrorSnackbar("Failed to stop scanning"));
  }

  async function onCode(_failure: Error | undefined, label: QrScanResult | undefined) {
    // On a slow network the label is reported again before its answer is here; each new find would void the last.
    if (isFinding.current) return;
    if (!label) return void enqueueErrorSnackbar("Failed to scan QR code");
    isFinding.current = true;
    const outcome = await findDevice(label);
    isFinding.current = false;
    if (outcome === "failed") enqueueErrorSnackbar("Failed to process QR code");
    if (outcome !== "found") return;
    await handleStopScanning();
    enqueueSuccessSnackbar("QR code scanned");
  }

  function onError(message: string) {
    setIsModalOpen(false);
    enqueueErrorSnackbar(message);
  }

  function followInstall({ state }: InstallReport) {
    if (state === "FAILED") enqueueErrorSnackbar("The QR code scanner is currently unavailable. Please try it later.");
    if (state === "COMPLETED") handleScanQR();
  }

  async function handleScanQR() {
    try {
      if (await checkForQRCodeScanAvailability(followInstall)) setIsModalOpen(await startScanning({ onCode, onError }));
    } catch {
      enqueueErrorSnackbar("Failed to start QR code scanner");
    }
  }

  return { ...scanner, squareRef, isModalOpen, handleScanQR, handleStopScanning };
}
