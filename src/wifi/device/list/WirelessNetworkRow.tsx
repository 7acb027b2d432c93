/*
 * Draws one network as a row that links to its form and, where allowed, carries a delete button
 * and a switch. It keeps no state of its own: what it shows comes from the list, and clicks go
 * back through `onUpdate` and `onAskDelete`.
 */
import DeleteOutlinedIcon from "@mui/icons-material/DeleteOutlined";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { DeviceMatch } from "~/device-page/useDeviceMatch";
import { SKYLANE_PLATFORM } from "../access-point/wap.constants";
import { STILL_ADDING } from "../networkForms";
import { INTERFACES, networkFormAddress, type RadioKey } from "../radios";

type Props = {
  name: string;
  radioType: RadioKey;
  enabled: boolean;
  guestNetwork?: boolean;
  canDelete: boolean;
  /** Without it the network is still being added. */
  networkIndex?: number;
  connectionState?: string;
  platform?: string;
  onUpdate(): void;
  onAskDelete(): void;
  match: DeviceMatch;
};

export function WirelessNetworkRow(props: Props) {
  const { name, radioType, guestNetwork = false, networkIndex, connectionState, platform = "", match } = props;
  // The index is compared with undefined because 0 is a valid index. Without one there is no form
  // address to build, so the row gets no link target.
  const row = {
    link: true,
    title: name,
    description: networkIndex === undefined ? STILL_ADDING : `Broadcasting ${INTERFACES[radioType]}`,
    linkTo:
      networkIndex === undefined ? undefined : networkFormAddress(match.url, { radio: radioType, isGuest: guestNetwork, networkIndex }),
    connectionState,
  };

  // A network still being added has no controls, nor has a guest network on any platform other
  // than the access point's.
  if (networkIndex === undefined || (guestNetwork && platform !== SKYLANE_PLATFORM)) return <ConfigurationToggle {...row} />;
  return <ConfigurationToggle {...row} stackActionForMobile action={<NetworkRowControls {...props} />} />;
}

/**
 * The switch is controlled by `enabled` and passes no new value on, so the handler behind
 * `onUpdate` has to work out the opposite state itself.
 */
function NetworkRowControls({ name, enabled, canDelete, onUpdate, onAskDelete }: Props) {
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
      {canDelete && (
        <IconButton aria-label={`Delete ${name}`} color="primary" onClick={onAskDelete}>
          <DeleteOutlinedIcon />
        </IconButton>
      )}
      <Switch
        checked={enabled}
        onChange={() => onUpdate()}
        slotProps={{ input: { role: "switch", "aria-label": `Toggle ${name} network` } }}
      />
    </Stack>
  );
}
