/*
 * Shows the state of content filtering on the configure tab, with a link to its settings page.
 * Whether the device offers the feature decides both whether the record is read and whether
 * anything is drawn. The stored state becomes the text of the link, and a failed read is reported
 * only while the device is online.
 */
import Stack from "@mui/material/Stack";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { sentenceCase } from "~/services/format/capitalize";
import { isFirstLoad } from "~/services/isFirstLoad";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Data } from "~/ui/older/Data";
import { type ContentFilteringRecord, useGetDevicesContentfilteringV1Query } from "./contentFiltering.slice";
import { useOffersContentFiltering } from "./useOffersContentFiltering";

export default function ContentFilteringWidget({ deviceId, deviceDetails, match, widgetData }: WidgetProps) {
  // Whether the answer is final isn't read here, because a false one only hides the widget for
  // now, whereas the page would send the user away.
  const [isOffered] = useOffersContentFiltering(deviceDetails.platform);
  // Skipping keeps devices without the feature from being asked for a record. The hook itself must
  // still run on every render, so the early return comes after it.
  const read = useGetDevicesContentfilteringV1Query({ deviceId }, { ...ON_OPENING, skip: !isOffered });
  if (!isOffered) return null;

  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Configure network security settings and web content filtering policies at this location"
      linkTo={`${match.url}/configure-content-filtering`}
      loading={isFirstLoad(read)}
      connectionState={deviceDetails.connectionState}
      stackActionForMobile
      linkContent={read.currentData && <FilteringState {...read.currentData} />}
    >
      {isOnline(deviceDetails.connectionState) && <WaitOrFailure read={read} text="The content filtering could not be read." wait={null} />}
    </ConfigurationToggle>
  );
}

/**
 * The level is shown only with the protection on, so one left in a disabled record stays hidden.
 * An enabled record with "STRICT" reads Enabled and Strict.
 */
function FilteringState({ isContentFilteringEnabled: isEnabled, contentFilteringOption: level }: ContentFilteringRecord) {
  return (
    <Stack direction="row" sx={{ gap: 4, whiteSpace: "nowrap" }}>
      <Data label="Security">{isEnabled ? "Enabled" : "Disabled"}</Data>
      {isEnabled && level && <Data label="Content Filtering">{sentenceCase(level)}</Data>}
    </Stack>
  );
}
