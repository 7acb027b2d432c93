/*
 * Draws the line above the device list, with the heading, the scan button, the link for adding a
 * device and the switch between table and cards. It keeps no state: the open location gives the
 * link's target, and the toggle comes from the list, which uses the same one for its grid.
 */
import Add from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { ScanDevicesButton } from "~/locations/ScanDevicesButton";
import { useLocationIds } from "~/locations/useLocationIds";
import { locationAddress } from "~/services/session/addresses";
import { HeaderCardToggle } from "~/ui/grid/cards/HeaderCardToggle";
import type { CardToggle } from "~/ui/grid/cards/useCardToggle";
import { sxList } from "~/ui/theme/sxList";

/**
 * `id` begins the ids of both buttons, so two lists on one page need different ones. `headerSx` is
 * applied after the header's own styles.
 */
type Props = { id?: string; cardToggle: CardToggle; headerSx?: SxProps<Theme>; hideAddBtn?: boolean };

export function DeviceListHeader({ id = "DeviceList", cardToggle, headerSx, hideAddBtn = false }: Props) {
  const { isMobile } = cardToggle;
  // Worked out even when `hideAddBtn` leaves the button away, because the hook inside has to run
  // on every render.
  const addDevicePage = locationAddress(useLocationIds(), "add-device");

  // The heading takes the free width and so pushes the buttons to the far end. It looks like an h3
  // but is an h2 in the document's outline.
  return (
    <Box sx={sxList({ display: "flex", alignItems: "center", gap: { xs: 1, md: 2 }, mb: 1 }, headerSx)}>
      <Typography variant="h3" component="h2" sx={{ flex: 1 }}>
        Devices
      </Typography>
      <ScanDevicesButton id={`${id}-scan`} v2 size="small" variant={isMobile ? "text" : "outlined"} />
      {!hideAddBtn && (
        <Button id={`${id}-addDevice`} component={Link} to={addDevicePage} size="small" aria-label="Add Device" startIcon={<Add />}>
          Add Device
        </Button>
      )}
      <HeaderCardToggle cardToggle={cardToggle} />
    </Box>
  );
}
