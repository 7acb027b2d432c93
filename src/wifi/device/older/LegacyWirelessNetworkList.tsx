/*
 * Shows either the ordinary or the guest networks of a router hub as rows that link to each
 * network's form. The networks of all radios are joined into one run, filtered by `showGuest` and
 * drawn in a common section. The list keeps no state and sends nothing itself: a switch or a
 * confirmed deletion calls back with the radio and the position.
 */
import Stack from "@mui/material/Stack";
import type { MouseEvent } from "react";
import type { DeviceMatch } from "~/device-page/useDeviceMatch";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { IconButton } from "~/ui/older/IconButton";
import { SettingLink } from "~/ui/setting-rows/SettingLink";
import { INTERFACES, networkFormAddress, RADIO_KEYS, type RadioKey } from "../radios";
import { isGuestNetwork, networksOn, type RouterWirelessNetwork, type RouterWirelessSettings } from "../router-hub/RouterWirelessSettings";
import { NetworkSection, NoNetworks } from "../rows/NetworkSection";

type Props = {
  title: string;
  wirelessSettings: RouterWirelessSettings | null;
  showGuest: boolean;
  isLoading: boolean;
  handleUpdate(radio: RadioKey, position: number): void;
  handleDelete(radio: RadioKey, position: number): void;
  match: DeviceMatch;
};

export function LegacyWirelessNetworkList({ title, wirelessSettings, showGuest, isLoading, handleUpdate, handleDelete, match }: Props) {
  // The position is taken before the filter, so it remains the index in the radio's full list.
  // With Main, Sensors and Guests on a radio, the guest list has one row, and its position is 2.
  // Empty entries are dropped without shifting the others.
  const rows = RADIO_KEYS.flatMap((radio) => networksOn(wirelessSettings, radio).map((network, position) => ({ radio, network, position })))
    .filter(({ network }) => network && isGuestNetwork(network) === showGuest)
    .map(({ radio, network, position }) => (
      <LegacyWirelessNetworkRow
        key={`${radio}${network.name}${position}`}
        network={network}
        radioType={radio}
        networkIndex={position}
        onToggleEnabled={() => handleUpdate(radio, position)}
        onDelete={() => handleDelete(radio, position)}
        match={match}
      />
    ));

  return (
    <NetworkSection title={title} isLoading={isLoading}>
      {rows.length > 0 ? rows : <NoNetworks isGuest={showGuest} />}
    </NetworkSection>
  );
}

type RowProps = {
  network: RouterWirelessNetwork;
  radioType: RadioKey;
  networkIndex: number;
  onToggleEnabled(): void;
  onDelete(): void;
  match: DeviceMatch;
};

/**
 * A guest network gets the link alone. For the others, a missing `canDelete` or `enabled` counts
 * as false: no delete button, and a switch that is off.
 */
function LegacyWirelessNetworkRow({ network, radioType, networkIndex, onToggleEnabled, onDelete, match }: RowProps) {
  const { name = "", enabled, canDelete } = network;
  const { open } = useDialog();
  const isGuest = isGuestNetwork(network);

  async function askAndDelete(event: MouseEvent) {
    // The button sits in a row that is a link, so the click must not follow it as well.
    event.preventDefault();
    const answer = open({
      variant: "confirm",
      color: "warning",
      titleContent: `Delete ${name}?`,
      content: `Are you sure you want to delete ${name}? If you delete this network you will lose all settings and any users of that network will be disconnected`,
      confirmButtonContent: "Delete",
    });
    // Nothing is deleted unless the question was confirmed.
    if (await isConfirmed(answer)) onDelete();
  }

  return (
    <SettingLink
      title={name}
      description={`Broadcasting ${INTERFACES[radioType]}`}
      linkTo={networkFormAddress(match.url, { radio: radioType, isGuest, networkIndex })}
      hasClickableContent
      contentRight={
        !isGuest && (
          <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
            {canDelete === true && <IconButton aria-label={`Delete ${name}`} iconVariant="trash" size="large" onClick={askAndDelete} />}
            <LegacySwitch ariaLabel={`Toggle ${name} network`} checked={enabled === true} onChange={onToggleEnabled} />
          </Stack>
        )
      }
    />
  );
}
