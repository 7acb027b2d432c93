/*
 * Puts the built-in battery, the extended packs and their dialogs on the device page. One hook
 * supplies the data and the handlers, so the card and the table open the same set of dialogs. If
 * there is no battery to show, the widget either reports a failed read or stays hidden.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { ExtendedBatteryPacksTable } from "./ExtendedBatteryPacksTable";
import { IntegratedBatteryCard } from "./IntegratedBatteryCard";
import { useUpsBatteryPackActions } from "./useUpsBatteryPackActions";

export default function UpsDetailsWidget({ deviceDetails: { deviceId = "", hasUps, connectionState } }: WidgetProps) {
  // A device without a UPS passes an empty id, which makes the query skip.
  const batteries = useUpsBatteryPackActions(hasUps ? deviceId : "");
  const { read, integratedBattery, isOnline, handleOpenDialog } = batteries;
  const isError = Boolean(read.error);
  // Hidden during the first read and for an offline unit without data. With data from an earlier
  // read, a later failure keeps the card but disables it.
  if (!integratedBattery && !(isOnline && isFailedRead(read))) return null;

  return (
    <ConfigurationToggle v2 title="UPS Details" connectionState={connectionState}>
      {batteries.batteryPackDialogs}
      {integratedBattery ? (
        <IntegratedBatteryCard
          batteryData={integratedBattery}
          disabled={isError || batteries.isPerformingAction || !isOnline}
          handleOpenDialog={handleOpenDialog}
          handleRename={batteries.handleBatteryRename}
        />
      ) : (
        <WaitOrFailure read={read} text="The batteries could not be read." />
      )}
      <ExtendedBatteryPacksTable
        batteryPacks={batteries.extendedBatteryPacks}
        hasBatteryCountMismatch={batteries.hasBatteryCountMismatch}
        {...{ handleOpenDialog, isError, isOnline }}
      />
    </ConfigurationToggle>
  );
}
