/*
 * Draws the scanner's controls over a camera image that lies behind the web page. While the camera
 * class is on the document, global styles make the page transparent and hide the app, leaving the
 * modal with its frame, close button, zoom slider and torch button. Opening and closing belong to
 * `scan`; zoom and torch commands go straight to `barcodeScanner`.
 */
import CancelIcon from "@mui/icons-material/Cancel";
import FlashlightOffIcon from "@mui/icons-material/FlashlightOff";
import FlashlightOnIcon from "@mui/icons-material/FlashlightOn";
import Box from "@mui/material/Box";
import GlobalStyles from "@mui/material/GlobalStyles";
import IconButton from "@mui/material/IconButton";
import Modal from "@mui/material/Modal";
import { useEffect, useEffectEvent, useState } from "react";
import { barcodeScanner } from "~/services/phone/barcodeScanner";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { BaseSlider } from "~/ui/touch/BaseSlider";
import { CAMERA_CLASS } from "./qrScan";
import { useCloseOnBack } from "./useCloseOnBack";
import type { LabelScan } from "./useLabelScan";

// The view is drawn outside the root. The theme writes the body's colour inline. Messages stand below the close button.
const transparentPage = (
  <GlobalStyles
    styles={{
      [`.${CAMERA_CLASS}, .${CAMERA_CLASS} body`]: { background: "transparent !important" },
      [`.${CAMERA_CLASS} #root`]: { visibility: "hidden" },
      [`.${CAMERA_CLASS} .notistack-SnackbarContainer`]: { visibility: "visible", top: "calc(60px + env(safe-area-inset-top, 0px))" },
    }}
  />
);

/**
 * Zero insets with auto margins centre the frame. The very wide shadow darkens everything around
 * it and leaves the inside clear.
 */
const frameStyle = {
  position: "absolute",
  inset: 0,
  m: "auto",
  width: 200,
  height: 200,
  border: "6px dashed white",
  borderRadius: "16px",
  boxShadow: "0 0 0 100vmax rgba(0, 0, 0, 0.3)",
};

/**
 * Keeps a control clear of notches and rounded corners: `inset("top", 12)` gives `calc(12px +
 * env(safe-area-inset-top, 0px))`.
 */
const inset = (edge: string, distance: number) => `calc(${distance}px + env(safe-area-inset-${edge}, 0px))`;
const overCamera = { position: "absolute", color: "common.white" };

export function QrScannerView({ scan }: { scan: LabelScan }) {
  useCloseOnBack(scan.isModalOpen, scan.handleStopScanning);
  // The global styles stay mounted while the modal is closed, but match only under the camera
  // class. The modal has no backdrop, as one would tint the camera image.
  return (
    <>
      {transparentPage}
      <Modal open={scan.isModalOpen} hideBackdrop onClose={scan.handleStopScanning}>
        <Box role="dialog" aria-modal aria-label="QR code scanner" sx={{ position: "absolute", inset: 0, outline: 0 }}>
          <Box ref={scan.squareRef} data-testid="qr-scanner-frame" sx={frameStyle} />
          <IconButton
            aria-label="Close scanner"
            onClick={scan.handleStopScanning}
            sx={{ ...overCamera, top: inset("top", 12), right: inset("right", 12) }}
          >
            <CancelIcon fontSize="large" />
          </IconButton>
          <ZoomSlider min={scan.minZoomRatio} max={scan.maxZoomRatio} />
          {scan.isTorchAvailable && <TorchButton />}
        </Box>
      </Modal>
    </>
  );
}

function ZoomSlider({ min, max }: { min: number; max: number }) {
  const { enqueueErrorSnackbar } = useSnackbar();
  // `min` is read at mount only; a later change of the prop does not move the slider.
  const [ratio, setRatio] = useState(min);
  // An effect event keeps the snackbar function out of the dependencies, so that the zoom is sent
  // only when the ratio changes.
  const reportFailure = useEffectEvent(() => enqueueErrorSnackbar("Failed to set camera zoom"));

  useEffect(() => {
    // Also runs at mount, which brings the camera to the slider's first value. A ratio of 0 is
    // sent as 1.
    barcodeScanner.setZoom(ratio || 1).catch(() => reportFailure());
  }, [ratio]);

  return (
    <BaseSlider
      aria-label="Zoom"
      min={min}
      max={max}
      step={0.2}
      value={ratio}
      onChange={(_event, value) => setRatio(value)}
      sx={{ ...overCamera, bottom: inset("bottom", 28), left: "20%", width: "60%" }}
    />
  );
}

function TorchButton() {
  const { enqueueErrorSnackbar } = useSnackbar();
  const [isOn, setIsOn] = useState(false);
  const Icon = isOn ? FlashlightOnIcon : FlashlightOffIcon;

  async function toggle() {
    try {
      await barcodeScanner.toggleTorch();
      // The state is read back from the camera, not assumed. If either call fails, the icon keeps
      // its last state.
      setIsOn(await barcodeScanner.isTorchOn());
    } catch {
      enqueueErrorSnackbar("Failed to toggle flashlight");
    }
  }

  return (
    <IconButton
      aria-label="Flashlight"
      aria-pressed={isOn}
      onClick={toggle}
      sx={{ ...overCamera, bottom: inset("bottom", 24), right: inset("right", 12) }}
    >
      <Icon fontSize="large" />
    </IconButton>
  );
}
