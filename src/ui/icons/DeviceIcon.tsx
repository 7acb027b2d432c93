/*
 * Draws a device as a faceplate or a font glyph inside a fixed 30-pixel frame, with an optional
 * health dot in the corner. The remaining props go to the inner icon, not the frame.
 */
import Box from "@mui/material/Box";
import { getDeviceIconName } from "~/services/devices/getDeviceIconName";
import { deviceHealthStep, type HealthSigns } from "../health/DeviceHealth";
import { HealthDot } from "../health/HealthDot";
import { FaceplateIcon } from "./FaceplateIcon";
import { FontIcon, type FontIconProps } from "./FontIcon";

export type DeviceIconProps = Omit<FontIconProps, "variant"> &
  Pick<HealthSigns, "connectionState" | "ocpState" | "poeStatus"> & {
    type?: string;
    brand?: string | null;
    deviceClass?: string;
    hasZintraData?: boolean;
    hasUps?: boolean;
    hasSaFaceplate?: boolean;
    /** Has no bearing on the drawing. */
    hasFaceplate?: boolean;
    /**
     * Without it no dot is drawn, whatever the signs say.
     */
    displayStatus?: boolean;
  };

/**
 * `hasFaceplate` is taken out by name so that it doesn't travel on to the DOM with `props`.
 */
export function DeviceIcon({
  type,
  brand,
  deviceClass,
  hasZintraData,
  hasUps,
  hasSaFaceplate,
  hasFaceplate: _hasFaceplate,
  displayStatus,
  connectionState,
  ocpState,
  poeStatus,
  size,
  color,
  ...props
}: DeviceIconProps) {
  // The relative position anchors the dot. A faceplate has a fixed size, so `size` reaches only
  // the glyph, and "danger" is passed to it as "error", the name its colour table knows.
  return (
    <Box
      component="span"
      sx={{
        position: "relative",
        display: "inline-flex",
        alignItems: "center",
        justifyContent: "center",
        verticalAlign: "middle",
        height: 30,
        fontSize: 30,
      }}
    >
      {displayStatus && (
        <HealthDot health={deviceHealthStep({ connectionState, ocpState, poeStatus })} sx={{ position: "absolute", left: 0, bottom: -1 }} />
      )}
      {hasSaFaceplate ? (
        <FaceplateIcon color={color === "danger" ? "error" : color} hasUps={hasUps} {...props} />
      ) : (
        <FontIcon variant={getDeviceIconName(type, brand ?? "", hasZintraData, deviceClass, hasUps)} size={size} color={color} {...props} />
      )}
    </Box>
  );
}
