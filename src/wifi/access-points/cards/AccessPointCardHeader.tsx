/*
 * Renders the top of an access point's card in two forms that share one layout. For reading, the
 * name is a link to the device, followed by the failed state, the firmware status and an update
 * trigger. For editing, the name is a form field and the site survey button takes their place. The
 * controller chip and the status line belong to the shared layout, so they look the same in both.
 */
import Chip from "@mui/material/Chip";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { FormField } from "~/ui/form/FormField";
import { TextLink } from "~/ui/text/TextLink";
import { isNotBlank } from "~/ui/validators/validators";
import { isUpdateUnderWay } from "../../firmware/accessPointFirmware.slice";
import { FirmwareUpdateStatusBadge, FirmwareUpdateTrigger } from "../../firmware/FirmwareUpdateTrigger";
import { isAxFamily } from "../../site/WirelessFamily";
import { SiteSurveyButton } from "../../site-survey/SiteSurveyButton";
import { type AccessPointItem, isController, nameOf } from "../AccessPointItem";
import { RadioTemplateState } from "../radios/RadioTemplate";
import { AccessPointStatusLine } from "./AccessPointStatusLine";

const row = { flexDirection: "row", alignItems: "center", flexWrap: "wrap", columnGap: 2, rowGap: 1 };

/**
 * `name` sits on the left and `children` are pushed to the right edge by the automatic margin. The
 * status line has a row to itself and may render nothing.
 */
function Header({ radioItem, name, children }: { radioItem: AccessPointItem; name: ReactNode; children: ReactNode }) {
  return (
    <Stack spacing={1} useFlexGap>
      <Stack sx={row}>
        {name}
        {isController(radioItem) && <Chip size="small" label={radioItem.isDedicatedMaster ? "Dedicated Controller" : "Wi-Fi Controller"} />}
        <Stack sx={[row, { ml: "auto" }]}>{children}</Stack>
      </Stack>
      <AccessPointStatusLine radioItem={radioItem} />
    </Stack>
  );
}

/**
 * Firmware parts are limited to the AX families. The trigger needs an available update and none
 * under way, so a running update shows its badge alone. A disconnected device keeps the trigger,
 * but disabled.
 */
export function AccessPointCardHeader({ radioItem }: { radioItem: AccessPointItem }) {
  const { deviceFamily, deviceState, firmwareUpdateStatus, isFirmwareUpdateAvailable } = radioItem;
  const name = (
    <TextLink to={radioItem.deviceURL} data-testid="access-points-card-header" sx={{ fontSize: "1.125rem", overflowWrap: "anywhere" }}>
      {nameOf(radioItem)}
    </TextLink>
  );
  return (
    <Header radioItem={radioItem} name={name}>
      {deviceState === RadioTemplateState.Failed && <Typography sx={{ color: "ink.error" }}>Apply Failed</Typography>}
      {isAxFamily(deviceFamily) && <FirmwareUpdateStatusBadge deviceName={radioItem.name} status={firmwareUpdateStatus} />}
      {isAxFamily(deviceFamily) && isFirmwareUpdateAvailable && !isUpdateUnderWay(firmwareUpdateStatus) && (
        <FirmwareUpdateTrigger devices={[radioItem]} disabled={!radioItem.connected} />
      )}
    </Header>
  );
}

/**
 * `channelRow` is only passed on to the survey button. `radioNum` is the index into the form's
 * `data`, so it must belong to the same device as `radioItem`.
 */
type NameRowProps = { channelRow: ReactNode; disabled: boolean; radioItem: AccessPointItem; radioNum: number };

/**
 * Whether a name is required depends on the stored name, not on what is typed. A device called
 * "Bar AP" can't have its field emptied, since clearing it does not lift the rule, while a device
 * without a name passes validation with an empty field and can still be given one.
 */
export function AccessPointNameRow({ channelRow, disabled, radioItem, radioNum }: NameRowProps) {
  // One that has no name can do without.
  const isNamed = nameOf(radioItem) !== "";
  const name = (
    <FormField
      name={`data.${radioNum}.deviceName`}
      label="Device Name"
      required={isNamed}
      disabled={disabled}
      validation={{ validate: (text: string) => !isNamed || isNotBlank(text) || "This field is required" }}
      sx={{ width: { sm: 300 } }}
    />
  );
  return (
    <Header radioItem={radioItem} name={name}>
      {isAxFamily(radioItem.deviceFamily) && (
        <SiteSurveyButton channelRow={channelRow} radioItem={radioItem} radioNum={radioNum} disabled={disabled} />
      )}
    </Header>
  );
}
