/*
 * Renders the row that leads to a recorder's disk page, and passes on whether the device is
 * online.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { DISK_PAGES } from "./diskPages";

export default function DiskManagementWidget({ deviceDetails, widgetData }: WidgetProps) {
  const [isRaidOffered] = useSplitTreatment(FeatureFlag.oculin64ChannelNVR);
  // Both the flag and the recorder's own RAID support are needed; with either missing, the plain
  // page is offered.
  const { segment, title, description } = isRaidOffered && widgetData.raidSupported ? DISK_PAGES.raid : DISK_PAGES.plain;
  return <LinkWidget title={title} description={description} linkTo={segment} connected={isOnline(deviceDetails.connectionState)} />;
}
