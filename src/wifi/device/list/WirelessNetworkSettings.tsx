/*
 * Shows a device's private and guest networks as two lists and connects their rows to the reading,
 * switching and deleting that `useWirelessNetworkSettings` supplies. The outer component settles
 * which platform the device counts as and passes it to both lists. In a list, a network is known
 * by its radio and its position in that radio's unfiltered array, and the handlers expect exactly
 * that pair.
 */
import { useState } from "react";
import type { DeviceMatch } from "~/device-page/useDeviceMatch";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { SKYLANE_PLATFORM } from "../access-point/wap.constants";
import { networksOn } from "../router-hub/RouterWirelessSettings";
import { NetworkSection, NoNetworks } from "../rows/NetworkSection";
import { DeleteNetworkDialog, type Deletion } from "./DeleteNetworkDialog";
import type { ListedNetwork } from "./useWapNetworks";
import { type ListOptions, useWirelessNetworkSettings } from "./useWirelessNetworkSettings";
import { WirelessNetworkRow } from "./WirelessNetworkRow";

type Props = Pick<WidgetProps, "deviceId" | "deviceDetails" | "match"> & Partial<Pick<WidgetProps, "widgetData">>;

/**
 * A source such as "/v1/wap/systemconfig" matches through "/wap/". The pattern has no `g` flag, so
 * `test` carries no position over from one source to the next.
 */
const ACCESS_POINT_SOURCE = /\/wap\/|networkstatus|guestnetworkconfig/;

/** The newer list of a device's networks. Whatever is served like an access point counts as being of that platform. */
export function WirelessNetworkSettings({ deviceId, deviceDetails, match, widgetData = {} }: Props) {
  const { connectionState } = deviceDetails;
  // Nothing is drawn for an unreachable device, and since the lists are not mounted, their hooks
  // read nothing either.
  if (isUnreachable(connectionState)) return null;
  const isAccessPoint = widgetData.sources?.some((source) => ACCESS_POINT_SOURCE.test(source));
  const shared = { deviceId, connectionState, match, platform: isAccessPoint ? SKYLANE_PLATFORM : (deviceDetails.platform ?? "") };
  return (
    <>
      <WirelessNetworkList title="Wireless Network Settings" showGuest={false} {...shared} />
      <WirelessNetworkList title="Wireless Guest Network Settings" showGuest {...shared} />
    </>
  );
}

/**
 * Gives "Lobby-7" for a network on VLAN 7 and "Lobby-" for one without a VLAN.
 */
const identityOf = (network?: ListedNetwork) => `${network?.name}-${network?.vlanId ?? ""}`;

/**
 * The open deletion is held here, above the rows. Closing compares it with the one the dialog was
 * opened for, so a deletion that finishes late can't close a dialog opened since for another
 * network.
 */
function WirelessNetworkList({ title, match, ...options }: ListOptions & { title: string; match: DeviceMatch }) {
  const { connectionState, platform, showGuest } = options;
  const { read, wirelessSettings, isLoading, radioKeys, showSsid, willShow, handleUpdate, handleDelete } =
    useWirelessNetworkSettings(options);
  // A router hub's row goes as soon as its deletion is sent, so the row can't hold the dialog.
  const [deletion, setDeletion] = useState<Deletion>();
  // Private networks of an access point are addressed by their own index, which may not be known
  // yet; the others are addressed by their position.
  const hasOwnIndexes = platform === SKYLANE_PLATFORM && !showGuest;

  const rows = radioKeys.flatMap((radio) =>
    networksOn(wirelessSettings, radio).map((network: ListedNetwork, position, all) => {
      // Networks of the other list yield null rather than being filtered out first, because
      // `position` must keep counting through the whole array.
      if (!showSsid(network)) return null;
      // Two networks with the same name and VLAN on one radio would share a key, so the count of
      // earlier ones is appended: the first ends in "-0", the second in "-1".
      const earlierNamesakes = all.slice(0, position).filter((other) => identityOf(other) === identityOf(network)).length;
      return (
        <WirelessNetworkRow
          key={`${radio}-${identityOf(network)}-${earlierNamesakes}`}
          name={network.name ?? ""}
          radioType={radio}
          enabled={network.enabled === true}
          guestNetwork={showGuest}
          canDelete={network.canDelete === true}
          networkIndex={hasOwnIndexes ? network.networkIndex : position}
          onUpdate={() => handleUpdate(radio, position)}
          onAskDelete={() => setDeletion({ name: network.name ?? "", onDelete: () => handleDelete(radio, position) })}
          {...{ connectionState, platform, match }}
        />
      );
    }),
  );
  // A failed read must not look like a device without networks, so it gets its own message.
  const nothing = isFailedRead(read) ? (
    <WaitOrFailure read={read} text="The wireless networks could not be read." />
  ) : (
    <NoNetworks isGuest={showGuest} />
  );

  return (
    <>
      <NetworkSection title={title} isLoading={isLoading}>
        {willShow ? rows : nothing}
      </NetworkSection>
      {deletion && <DeleteNetworkDialog {...deletion} onClose={() => setDeletion((open) => (open === deletion ? undefined : open))} />}
    </>
  );
}
