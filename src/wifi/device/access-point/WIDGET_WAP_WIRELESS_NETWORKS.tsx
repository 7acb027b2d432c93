/*
 * Shows the wireless networks of one access point, or what stands in their place. The site is
 * asked first, then the device's system settings tell whether it is a repeater, whose networks are
 * not edited here. Until both are known the sections are drawn as loading, a failed read offers a
 * retry, and a device that is away by then draws nothing. Only after that does the look decide
 * between the newer list and the older sections.
 */
import { useState } from "react";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline, isUnreachable } from "~/services/devices/ConnectionState";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useSiteManaged } from "../../site/useSiteManaged";
import { WirelessNetworkSettings } from "../list/WirelessNetworkSettings";
import { WapNetworkSections } from "../older/WapNetworkSections";
import { NETWORK_FORM_PAGE } from "../radios";
import { AddNetworkAction } from "../rows/AddNetworkAction";
import { NetworkSection } from "../rows/NetworkSection";
import AddWirelessNetworkWidget from "../rows/WIDGET_ADD_WIRELESS_NETWORK";
import { useWapSystemConfigQuery } from "./useWapSystemConfigQuery";
import { ApplyingNotice } from "./wirelessActivity";

export default function WapWirelessNetworksWidget(props: WidgetProps) {
  const { deviceId, deviceDetails, match, widgetData } = props;
  const { connectionState } = deviceDetails;
  const isNewer = useNewerLook();
  const { isSiteManaged, isDeciding } = useSiteManaged(deviceDetails);

  // A managed site needs no system settings here, and the empty id keeps the query from running.
  const system = useWapSystemConfigQuery(isSiteManaged ? "" : deviceId);
  const [isRepeater, setIsRepeater] = useState<boolean>();
  // Setting state while rendering does not loop here, because the undefined check lets it happen
  // once. A cached answer is not enough, as the mode may have changed since, and later reads do
  // not switch the view again.
  if (isRepeater === undefined && system.isFetchedAfterMount && system.data) setIsRepeater(system.data.opMode === "REPEATER");

  if (isSiteManaged) return <AddWirelessNetworkWidget deviceId={deviceId} />;
  // The page's own banner tells of a device that is away.
  if (isRepeater === undefined && isUnreachable(connectionState)) return null;
  if (system.isFetchedAfterMount && !system.data) {
    return <ReadFailure text="The wireless networks could not be read." isReloading={system.isFetching} onReload={system.refetch} />;
  }
  if (isDeciding || isRepeater === undefined) {
    return (
      <>
        <AddNetworkAction isDisabled isDeviceConnected={isOnline(connectionState)} linkTo={`${match.url}/${NETWORK_FORM_PAGE}`} />
        <NetworkSection isLoading title="Wireless Network Settings" />
        <NetworkSection isLoading title="Wireless Guest Network Settings" />
      </>
    );
  }
  if (isRepeater) {
    return (
      <DeviceAlert
        variant="danger"
        titleContent="Repeater Mode Enabled"
        content="Repeater mode is enabled for one or more of the wireless radios of this access point. Access the local user interface of this device to edit SSIDs."
        actionText="WEB CONNECT"
        linkTo={`${match.url}/webconnect`}
      />
    );
  }
  if (!widgetData.sources) return null;
  return (
    <>
      <ApplyingNotice deviceId={deviceId} />
      {isNewer ? (
        <>
          <AddNetworkAction isDeviceConnected={isOnline(connectionState)} linkTo={`${match.url}/${NETWORK_FORM_PAGE}`} />
          <WirelessNetworkSettings {...props} />
        </>
      ) : (
        <WapNetworkSections {...props} />
      )}
    </>
  );
}
