import DeleteOutlinedIcon from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { useState } from "react";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { DeviceMatch } from "~/device-page/useDeviceMatch";
import { SKYLANE_PLATFORM } from "../access-point/wap.constants";
import { INTERFACES, networkFormAddress, type RadioKey } from "../radios";

type Props = {
  name: string;
  radioType: RadioKey;
  enabled: boolean;
  guestNetwork?: boolean;
  canDelete: boolean;
  /** Without it there is no form to lead to. */
  networkIndex?: number;
  connectionState?: string;
  platform?: string;
  /** Both tell of their own failures. */
  onUpdate(): void;
  onDelete(): Promise<unknown>;
  match: DeviceMatch;
};

export function WirelessNetworkRow(props: Props) {
  const { name, radioType, guestNetwork = false, networkIndex, connectionState, platform = "", onDelete, match } = props;
  const [isAsking, setIsAsking] = useState(false);
  const row = {
    link: true,
    title: name,
    description: `Broadcasting ${INTERFACES[radioType]}`,
    linkTo:
      networkIndex === undefined ? undefined : networkFormAddress(match.url, { radio: radioType, isGuest: guestNetwork, networkIndex }),
    connectionState,
  };

  if (guestNetwork && platform !== SKYLANE_PLATFORM) return <ConfigurationToggle {...row} />;
  return (
    <>
      <ConfigurationToggle {...row} stackActionForMobile action={<NetworkRowControls {...props} onAskDelete={() => setIsAsking(true)} />} />
      {isAsking && <DeleteNetworkDialog name={name} onDelete={onDelete} onClose={() => setIsAsking(false)} />}
    </>
  );
}

function NetworkRowControls({ name, enabled, canDelete, onUpdate, onAskDelete }: Props & { onAskDelete(): void }) {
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

function DeleteNetworkDialog({ name, onDelete, onClose }: Pick<Props, "name" | "onDelete"> & { onClose(): void }) {
  const [isDeleting, setIsDeleting] = useState(false);

  async function deleteAndClose() {
    setIsDeleting(true);
    await onDelete();
    onClose();
  }

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={onClose}>
      <DialogTitle>Delete {name}?</DialogTitle>
      <DialogContent>
        Are you sure you want to delete {name}? If you delete this network you will lose all settings and any users of that network will be
        disconnected.
      </DialogContent>
      <DialogActions>
        <Button id="delete-network-cancel-button" variant="text" onClick={onClose}>
          Cancel
        </Button>
        <Button id="delete-network-confirm-button" variant="text" color="error" loading={isDeleting} onClick={deleteAndClose}>
          Delete
        </Button>
      </DialogActions>
    </Dialog>
  );
}
