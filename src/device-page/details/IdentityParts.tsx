/*
 * Holds the pieces that both identity grids share: the folding container and the items for MAC
 * address and firmware, which need more than a plain value.
 */
import Box from "@mui/material/Box";
import Collapse from "@mui/material/Collapse";
import type { SxProps, Theme } from "@mui/material/styles";
import type { ReactNode } from "react";
import { useNavigate } from "react-router";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { sxList } from "~/ui/theme/sxList";
import { standardEasing } from "~/ui/theme/ThemeTokens";
import { DetailItem } from "../cards/DetailItem";
import { useDeviceMatch } from "../useDeviceMatch";
import { canStartFirmwareUpdate } from "./detailsRecord";

/**
 * Used for the height as well as for the fade and scale, so that they end together.
 */
const FOLD_MS = 500;

const gridStyle = {
  display: "grid",
  gridTemplateColumns: "repeat(auto-fill, minmax(150px, 1fr))",
  gap: 2,
  pt: 3,
  transformOrigin: "top",
  transition: `opacity ${FOLD_MS}ms ${standardEasing}, transform ${FOLD_MS}ms ${standardEasing}`,
};

/**
 * Collapse animates the height and keeps the folded children mounted, so their hooks go on
 * running. The caller's styles come last and win over the grid's own.
 */
export function FoldingGrid({ isShown, sx, children }: { isShown: boolean; sx?: SxProps<Theme>; children: ReactNode }) {
  return (
    <Collapse in={isShown} timeout={FOLD_MS} easing={standardEasing}>
      <Box sx={[gridStyle, !isShown && { opacity: 0, transform: "scaleY(0)" }, ...sxList(sx)]}>{children}</Box>
    </Collapse>
  );
}

/**
 * The whole map is handed over from two addresses up; with one or none the single macAddress is
 * shown.
 */
export function MacAddressItem({ record: { macAddress, macAddresses } }: { record: DeviceFacts }) {
  const hasMultipleMacs = Object.keys(macAddresses ?? {}).length > 1;
  return <DetailItem title="MAC Address" value={hasMultipleMacs ? macAddresses : macAddress} hasMultipleMacs={hasMultipleMacs} />;
}

/**
 * The item gets a click handler only if an update may start now.
 */
export function FirmwareItem({ record, title = "Firmware" }: { record: DeviceFacts; title?: string }) {
  const { url } = useDeviceMatch();
  const navigate = useNavigate();
  const openUpdatePage = () => navigate(`${url}/update-firmware`);
  return <DetailItem title={title} value={record.firmware} onClick={canStartFirmwareUpdate(record) ? openUpdatePage : undefined} />;
}
