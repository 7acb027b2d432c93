/*
 * Draws the button that starts a network scan and explains in a tooltip why it cannot be used or
 * what to expect. The location's header and the scan state come from LocationContext, so outside a
 * workspace the button is disabled and has no explanation of its own.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Radar from "@mui/icons-material/Radar";
import Button, { type ButtonProps } from "@mui/material/Button";
import { use, useState } from "react";
import type { LocationHeader } from "~/services/slices/LocationHeader";
import { Explanation } from "~/ui/text/Explanation";
import { sxList } from "~/ui/theme/sxList";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { LocationContext } from "./LocationContext";

type Props = Pick<ButtonProps, "id" | "disabled" | "startIcon" | "endIcon" | "size" | "sx" | "variant" | "children"> & {
  /** Takes the place of the scan. */
  handleClick?: () => void;
  /**
   * Replaces the computed reason, even when it is an empty string.
   */
  tooltipMessage?: string;
  /** On narrow screens only the glyph shows. */
  v2?: boolean;
};

const glyphOnly = { minWidth: 0, p: 1, borderRadius: "50%", "& .MuiButton-startIcon": { m: 0, "& > svg": { fontSize: "1.5rem" } } };

/**
 * The first matching reason wins. With a scan running and the hub offline, the text speaks of the
 * scan. Restrictions come last because they only warn: the button stays usable.
 */
function scanReason(header: LocationHeader | undefined, isScanning: boolean, hasAsked: boolean) {
  if (!header) return "";
  if (isScanning) return hasAsked ? "Scanning the network. This can take a few minutes." : "A scan is already running.";
  if (!header.hasScanDevice) return "Scanning needs a Velmora Pro device at this location.";
  if (!header.isHubOnline) return "The Velmora Pro device of this location is offline.";
  return header.scanDeviceRestrictions?.length ? "Scanning is restricted here, so some devices may not be found." : "";
}

/**
 * Callers can override `id`, `variant` and `startIcon`, since the remaining props are spread after
 * those defaults. What follows the spread, such as `disabled` and `loading`, is decided here.
 */
export function ScanDevicesButton({ handleClick, tooltipMessage, disabled, endIcon, v2 = false, children = "Scan", sx, ...props }: Props) {
  const { locationHeaderData: header, isScanning = false, onScanLocation } = use(LocationContext);
  // Stays true until the button is unmounted, so a later scan started elsewhere is also described
  // as the user's own.
  const [hasAsked, setHasAsked] = useState(false);
  const [isNarrow] = useIsBelowMd();
  const isCompact = v2 && isNarrow;
  // Marks a restricted scan or a location without a scan device. An offline hub alone brings no
  // icon.
  const hasCaveat = header && (Boolean(header.scanDeviceRestrictions?.length) || (!header.hasScanDevice && !isScanning));

  // Skipped when `handleClick` is given, so `hasAsked` then stays false.
  function scan() {
    setHasAsked(true);
    onScanLocation?.();
  }

  return (
    <Explanation arrow describeChild title={tooltipMessage ?? scanReason(header, isScanning, hasAsked)}>
      {/* A disabled button hears no pointer. */}
      <span>
        <Button
          id="scanDevices__button"
          variant="outlined"
          startIcon={<Radar />}
          {...props}
          aria-label={isCompact && typeof children === "string" ? children : undefined}
          endIcon={!isCompact && (endIcon ?? (!disabled && hasCaveat && <InfoOutlined />))}
          loading={isScanning}
          loadingPosition={isCompact ? "center" : "start"}
          disabled={disabled || !header?.hasScanDevice || !header.isHubOnline}
          sx={sxList(isCompact && glyphOnly, sx)}
          onClick={handleClick ?? scan}
        >
          {!isCompact && children}
        </Button>
      </span>
    </Explanation>
  );
}
