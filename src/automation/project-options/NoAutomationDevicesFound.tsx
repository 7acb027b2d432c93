/*
 * Stands in for a project list when no suitable device is known, and offers two ways on: a scan,
 * or the page for adding a device by hand.
 */
import Add from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { ScanDevicesButton } from "~/locations/ScanDevicesButton";
import { useLocationIds } from "~/locations/useLocationIds";
import { locationAddress } from "~/services/session/addresses";

/**
 * `disabled` goes to both buttons, so the two ways are blocked together. The second button renders
 * as a router link, which has no native disabled state; it is marked with `aria-disabled` instead.
 */
export function NoAutomationDevicesFound({ disabled }: { disabled?: boolean }) {
  // For customer `harbour` and location `pier-7` the rendered link is
  // `#/customers/harbour/pier-7/add-device`.
  const addDevicePage = locationAddress(useLocationIds(), "add-device");
  return (
    // On narrow screens the page's footer lies over the end of the page.
    <Stack spacing={2} sx={{ alignItems: "center", textAlign: "center", pt: 12, pb: { xs: 24, md: 12 } }}>
      <Typography variant="h3" component="h2">
        No Devices Found
      </Typography>
      <Typography color="textSecondary" sx={{ width: { lg: "33vw" } }}>
        Velmora has not found any devices capable of running this type of project. Try a device scan or add a device manually.
      </Typography>
      <Stack direction="row" spacing={2} sx={{ pt: 1 }}>
        <ScanDevicesButton variant="contained" disabled={disabled} />
        <Button component={Link} to={addDevicePage} startIcon={<Add />} disabled={disabled}>
          Add Device
        </Button>
      </Stack>
    </Stack>
  );
}
