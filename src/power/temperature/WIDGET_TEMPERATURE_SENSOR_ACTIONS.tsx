/*
 * Shows a unit's temperature actions as a table on its details page, with the way to the page that
 * configures them. The sensor record decides whether there is anything to show. The table then
 * polls the actions, the outlets and the states, and joins them into rows: actions and outlets are
 * indispensable, whereas missing states merely leave the rows without one.
 */
import Add from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import { useMemo } from "react";
import { Link } from "react-router";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { isFailedRead } from "~/services/failure";
import { deviceAddress } from "~/services/session/addresses";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useGetVoltaroAlloutletsconfigV1Query } from "../outlets/outlets.slice";
import { useGetVoltaroTemperatureactionsV1Query, useTemperatureSensorState } from "./temperature.slice";
import { type ActionRow, temperatureActionColumns } from "./temperatureActionColumns";
import { toFormActions } from "./temperatureActions";
import type { TemperatureSensorConfig } from "./temperatureSensor";
import { useTemperatureSensorData } from "./useTemperatureSensorData";

const GRID_ID = "temperatureSensorActions";

export default function TemperatureSensorActionsWidget({ deviceDetails }: WidgetProps) {
  const { deviceId = "", customerId, locationId, connectionState } = deviceDetails;
  const { read, dataForWidget: sensorRecord } = useTemperatureSensorData({ optionalDeviceId: deviceId });
  const hasSensor = sensorRecord.sensor1Connected || sensorRecord.sensor2Connected;
  // Without a connected sensor the widget appears only to report a failed read, and only while the
  // unit is online. An offline unit, a read still under way or a unit without sensors shows
  // nothing.
  if (!hasSensor && !(isOnline(connectionState) && isFailedRead(read))) return null;

  const pageAddress = deviceAddress({ customerId, locationId, deviceId }, "configure-temperature-sensor");
  return (
    <ConfigurationToggle noBorder title="Temperature Sensor" connectionState={connectionState}>
      {hasSensor ? (
        <ActionsTable {...{ deviceId, sensorRecord, pageAddress }} />
      ) : (
        <WaitOrFailure read={read} text="The temperature sensors could not be read." />
      )}
    </ConfigurationToggle>
  );
}

type TableProps = { deviceId: string; sensorRecord: TemperatureSensorConfig; pageAddress: string };

/**
 * Rows are identified by their action, or by their slot if they have none, and not by their place
 * in the table.
 */
const slotId = ({ activeAction, slot }: ActionRow) => activeAction ?? String(slot);

function ActionsTable({ deviceId, sensorRecord, pageAddress }: TableProps) {
  const { uuid = "" } = sensorRecord;
  const actions = useGetVoltaroTemperatureactionsV1Query({ deviceId }, devicePolling);
  const config = useGetVoltaroAlloutletsconfigV1Query({ deviceId }, devicePolling);
  // The states can be asked for only with the sensor record's `uuid`, so the query rests while
  // that is empty.
  const states = useTemperatureSensorState({ deviceId, uuid }, { ...devicePolling, skip: !uuid });
  // Keeps the same columns between polls, so the grid isn't given new ones each time an answer
  // arrives.
  const columns = useMemo(() => temperatureActionColumns(pageAddress), [pageAddress]);
  // `currentData` is undefined while another device's answer is awaited, whereas `data` would
  // still hold the previous device's actions.
  if (!actions.currentData || !config.currentData) {
    return <WaitOrFailure read={[actions, config]} text="The temperature actions could not be read." />;
  }

  const records = { sensorRecord, alarmSet: actions.currentData, outlets: config.currentData.outlets };
  // The slot is the action's place in the unit's full list, free slots included, so it fits
  // `stateArray`: the action in slot 2 takes the third state even if slot 1 is free. Without a
  // slot the index -1 finds nothing, and the row gets no state instead of another action's.
  const rows = toFormActions(records).map((action) => ({ ...action, state: states.currentData?.stateArray?.[action.slot ?? -1] }));

  // The rows are the only way to the page, so a unit without any needs another.
  if (!rows.length) {
    return (
      <Button variant="text" startIcon={<Add />} component={Link} to={pageAddress} sx={{ alignSelf: "flex-start" }}>
        Add new sensor action
      </Button>
    );
  }
  // A failed read of the states is reported below the table, and the actions stay readable.
  return (
    <>
      <ResponsiveDataGridV2
        id={GRID_ID}
        name={GRID_ID}
        label="Temperature actions"
        autoHeight
        noPinnedActions
        showMobileMenu={false}
        {...{ columns, rows }}
        getRowId={slotId}
      />
      <WaitOrFailure read={states} text="The states of the actions could not be read." wait={null} />
    </>
  );
}
