/*
 * Draws the device cell of one port row as one of four things. Where several devices are seen and
 * none is primary, a button asks the installer to identify the port. Otherwise the text from
 * portFacts becomes a link to the device's own page, a link that reopens the identify step for an
 * unmanaged device, or plain text.
 */
import ManageSearch from "@mui/icons-material/ManageSearch";
import Button from "@mui/material/Button";
import Link from "@mui/material/Link";
import Typography from "@mui/material/Typography";
import { deviceAddress } from "~/services/session/addresses";
import { TextLink } from "~/ui/text/TextLink";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import type { PortControlRow } from "../ports/portRows";
import { canIdentify, deviceText, primaryDevice, shownDevice } from "./portFacts";

type Props = { port: PortControlRow; customerId: string; locationId: string; tabIndex: number; onIdentify(): void };

export function PortDeviceCell({ port, customerId, locationId, tabIndex, onIdentify }: Props) {
  const isPhone = useIsBelow("md");
  const device = shownDevice(port);
  const text = { noWrap: true, variant: "body2", children: deviceText(port) } as const;

  // This comes before the links because shownDevice falls back to the first device in the list:
  // with two devices and no primary, the cell would otherwise present a mere guess as the attached
  // one.
  if (canIdentify(port) && !primaryDevice(port)) {
    return (
      <Button
        size="small"
        variant="outlined"
        aria-label="Identify Port"
        data-testid="identify-port-button"
        tabIndex={tabIndex}
        onClick={onIdentify}
      >
        {isPhone ? <ManageSearch fontSize="small" /> : "Identify Port"}
      </Button>
    );
  }
  if (device?.inVelmora && device.id) {
    const address = deviceAddress({ customerId, locationId, deviceId: device.id }, "details");
    return <TextLink {...text} data-testid="device-name-link" tabIndex={tabIndex} to={address} />;
  }
  if (device?.isUnmanagedDevice) return <Link {...text} component="button" tabIndex={tabIndex} onClick={onIdentify} />;
  return <Typography {...text} />;
}
