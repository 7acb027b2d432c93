/*
 * Lists the identity facts for the newer card in one of three forms. A sample bulb group gets two
 * fixed items, a single sample device loses the network facts and gains a control method, and
 * another device gets the full list. The device id alone decides the form.
 */
import { useSiteZone } from "~/locations/useSiteZone";
import type { DeviceDetailsRecord } from "~/services/devices/deviceDetails";
import { isSampleBulbGroup, isSampleDevice } from "~/services/devices/sampleBulbs";
import { DetailItem } from "../cards/DetailItem";
import { FirmwareItem, FoldingGrid, MacAddressItem } from "./IdentityParts";
import { ipTypeText, seenTimeText } from "./identityTexts";

/**
 * The seven columns apply from the md breakpoint up. Below it the auto-fill columns of FoldingGrid
 * remain, because this style is merged after them.
 */
const groupLayout = { gridTemplateColumns: { md: "repeat(7, 1fr)" }, pl: "12px" };

/**
 * The extra field is optional, so a plain details record fits as well; ipTypeText gives an empty
 * text when it is missing.
 */
type Props = { record: DeviceDetailsRecord & { dhcpEnabled?: boolean }; isShown: boolean };

export function DeviceIdentityGridV2({ record, isShown }: Props) {
  const { deviceId = "" } = record;
  const isSample = isSampleDevice(deviceId);
  const siteZone = useSiteZone();

  // It comes after useSiteZone so that the order of hooks does not depend on the id.
  if (isSampleBulbGroup(deviceId)) {
    return (
      <FoldingGrid isShown={isShown} sx={groupLayout}>
        <DetailItem title="Control Method" value="Zigbee" />
        <DetailItem title="Mesh Controller" value="Guest House" />
      </FoldingGrid>
    );
  }

  return (
    <FoldingGrid isShown={isShown}>
      {!isSample && <MacAddressItem record={record} />}
      <DetailItem title="Manufacturer" value={record.brand} />
      <DetailItem title="Model" value={record.model} />
      <DetailItem title="Serial Number" value={record.serialNumber} visible={!isSample} />
      <DetailItem title="Service Tag" value={record.serviceTag} variant="nowrap" />
      <FirmwareItem record={record} />
      <DetailItem title="Control Method" value="Zigbee" visible={isSample} />
      <DetailItem title="Pro App Version" value={record.appVersions?.VelmoraPro} />
      <DetailItem title="IP Type" value={ipTypeText(record.dhcpEnabled)} visible={!isSample} />
      <DetailItem title="LAN IP" value={record.lanAddress} visible={!isSample} />
      <DetailItem title="WAN IP" value={record.ipAddress} visible={!isSample} />
      <DetailItem title="Pro Device First Seen" value={seenTimeText(record.firstSeenTime, siteZone)} />
      <DetailItem title="Pro Device Last Seen" value={seenTimeText(record.lastSeenTime, siteZone)} />
    </FoldingGrid>
  );
}
