/*
 * Shows the scanner, or a progress card while its module is being installed. Both read the same
 * `scan` state, and without scan support nothing is drawn.
 */
import Card from "@mui/material/Card";
import type { ScannerInstallState } from "~/services/phone/barcodeScanner";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { QrScannerView } from "./QrScannerView";
import type { LabelScan } from "./useLabelScan";

/**
 * A state missing from this map counts as no installation under way and leads to the scanner view.
 */
const installsUnderWay: Partial<Record<ScannerInstallState, string>> = {
  PENDING: "Waiting for the scanner's download",
  DOWNLOADING: "Downloading the scanner",
  INSTALLING: "Installing the scanner",
};

export function QrScannerPanel({ scan }: { scan: LabelScan }) {
  if (!scan.isScanSupported) return null;
  const installLabel = installsUnderWay[scan.installState];
  // An open scanner wins over an installation report.
  if (!installLabel || scan.isModalOpen) return <QrScannerView scan={scan} />;
  return (
    <Card variant="outlined" role="status" sx={{ display: "flex", justifyContent: "space-between", gap: 3, p: 3 }}>
      <LabeledValue title="State:" value={installLabel} />
      <LabeledValue title="Progress:" value={scan.installProgress === undefined ? "\u00a0" : `${scan.installProgress}%`} />
    </Card>
  );
}
