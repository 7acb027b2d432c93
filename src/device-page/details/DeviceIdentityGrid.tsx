/*
 * Lists a device's identity, network and ping facts in a grid that folds with the card. Values
 * come from the merged record and pass through the text helpers where they need a format. The last
 * seen time is the exception: its item subscribes to the device query by itself, so the grid need
 * not change with it.
 */
import { useSiteZone } from "~/locations/useSiteZone";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useGetDevicesDetailsV1Query } from "~/services/slices/devices.slice";
import { DetailItem } from "../cards/DetailItem";
import type { DetailsRecord } from "./detailsRecord";
import { FirmwareItem, FoldingGrid, MacAddressItem } from "./IdentityParts";
import { ageText, aiModelName, ipTypeText, pingResult, seenTimeText } from "./identityTexts";

/** It changes with every poll of the record, so it is read here, where nothing else is redrawn with it. */
function LastSeenItem({ deviceId = "" }: { deviceId?: string }) {
  // The query is skipped without an id, and the item then has no time to format.
  const { currentData } = useGetDevicesDetailsV1Query({ deviceId }, { skip: !deviceId });
  const siteZone = useSiteZone();
  return <DetailItem title="Pro Device Last Seen" value={seenTimeText(currentData?.lastSeenTime, siteZone)} />;
}

export function DeviceIdentityGrid({ record, isShown }: { record: DetailsRecord; isShown: boolean }) {
  // Both hooks stand before the return for faceplates, since React needs the same hooks in the
  // same order on every render.
  const siteZone = useSiteZone();
  const [showsBridgeDetails] = useSplitTreatment(FeatureFlag.oculinBridgeDetails);
  const make = (
    <>
      <DetailItem title="Manufacturer" value={record.brand} />
      <DetailItem title="Model" value={record.model} />
    </>
  );
  // A faceplate shows its manufacturer and model and nothing else.
  if (record.isFaceplate) return <FoldingGrid isShown={isShown}>{make}</FoldingGrid>;

  const [dns1, dns2] = record.dnsServers ?? [];
  // Undefined when either ping number is missing, hence the optional access below. With 12 ms and
  // 100 percent the item reads "12MS, 100% RES".
  const ping = pingResult(record);
  // The items appear in the order written here. A first seen time that formats to nothing falls
  // back to a fixed date, whereas the last seen time has no such fallback.
  return (
    <FoldingGrid isShown={isShown}>
      <MacAddressItem record={record} />
      {make}
      <DetailItem title="Serial Number" value={record.serialNumber} />
      <DetailItem title="Service Tag" value={record.serviceTag} variant="nowrap" />
      <FirmwareItem record={record} title={record.firmwareTitle} />
      <DetailItem title="Pro App Version" value={record.appVersions?.VelmoraPro} />
      <DetailItem title="IP Type" value={ipTypeText(record.dhcpEnabled)} />
      <DetailItem title="LAN IP" value={record.lanAddress} />
      <DetailItem title="WAN IP" value={record.ipAddress} />
      <DetailItem title="Subnet Mask" value={record.subnetMask} />
      <DetailItem title="Device Gateway" value={record.defaultGateway} />
      <DetailItem title="DNS Server 1" value={dns1} />
      <DetailItem title="DNS Server 2" value={dns2} visible={dns2 !== "0.0.0.0"} />
      <DetailItem title="Pro Device First Seen" value={seenTimeText(record.firstSeenTime, siteZone) || "2019-01-01 00:00:00"} />
      <LastSeenItem deviceId={record.deviceId} />
      <DetailItem title="Local Inputs" value={record.dorvikLocalInputs} />
      <DetailItem title="Channels" value={record.dorvikChannels} />
      <DetailItem title="Sub Channels" value={record.dorvikSubChannels} />
      <DetailItem title="Ping Test" value={ping?.text} error={ping?.hasFailed} />
      <DetailItem title="Last Ping Test" value={ageText(record.pingLastOccurrence)} />
      <DetailItem title="Power" value={record.power?.powerState} />
      <DetailItem title="Driver Version" value={record.driverVersion} visible={showsBridgeDetails} />
      <DetailItem title="App Version" value={record.appVersion} visible={showsBridgeDetails} />
      <DetailItem title="AI Model" value={aiModelName(record.aiModel)} visible={showsBridgeDetails} />
    </FoldingGrid>
  );
}
