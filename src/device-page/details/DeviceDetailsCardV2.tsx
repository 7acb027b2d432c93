/*
 * Draws the newer details card from a record that it reads by device id, not from its parent's
 * copy. The record feeds the opening rule, the scan control, the identity grid and the tiles,
 * while the authorization answer adds a second reason to open. Until the record is there, the
 * title bar stands alone in its loading state.
 */
import { useState } from "react";
import { isSolvaneDisplay, useSolvaneAuthorizationStatus } from "~/av/displays/displayAuthorization";
import { useGetDevicesDetailsV1Query } from "~/services/slices/devices.slice";
import { ConfigurationToggle } from "../cards/ConfigurationToggle";
import { ExpandArrow } from "../cards/ExpandArrow";
import { dividerBorder } from "../cards/WidgetSurface";
import { DeviceIdentityGridV2 } from "./DeviceIdentityGridV2";
import { opensByItself } from "./detailsRecord";
import { ScanControl } from "./ScanControl";
import { DeviceStatusTilesV2 } from "./tiles/DeviceStatusTilesV2";

/** The details card of outdoor displays and the sample bulbs. */
export function DeviceDetailsCardV2({ deviceId, isLastWidget }: { deviceId: string; isLastWidget: boolean }) {
  // currentData is undefined while a new id is being read, so the former device's record is not
  // drawn under it.
  const { currentData: record } = useGetDevicesDetailsV1Query({ deviceId });
  const authorization = useSolvaneAuthorizationStatus(deviceId, !isSolvaneDisplay(record));
  const [isOpen, setIsOpen] = useState(false);

  const isKnown = record?.connectionState && record.class && record.type;
  // Compared with false, because an answer that is still undefined must not open the card. The
  // check of isOpen keeps this state change during the render from repeating endlessly.
  if (!isOpen && isKnown && (authorization.data === false || opensByItself(record, isLastWidget))) setIsOpen(true);

  const isLoading = !record || authorization.isLoading;
  return (
    <ConfigurationToggle
      v2
      title={deviceId.includes("group") ? "Group Details" : "Device Details"}
      connectionState={record?.connectionState}
      loading={isLoading}
      isExpanded={isOpen}
      onTitleBarClick={() => setIsOpen(!isOpen)}
      action={
        <>
          {record && <ScanControl record={record} />}
          <ExpandArrow isExpanded={isOpen} />
        </>
      }
      sx={[dividerBorder, !isLoading && { gap: 0 }]}
    >
      {record && (
        <>
          <DeviceIdentityGridV2 record={record} isShown={isOpen} />
          <DeviceStatusTilesV2 record={record} />
        </>
      )}
    </ConfigurationToggle>
  );
}
