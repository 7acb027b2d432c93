import { useDevice } from "~/device-page/DeviceContext";
import { useCommand } from "~/ui/writes/useCommand";
import {
  storedSensors,
  storedTemperatureActions,
  usePutVoltaroTemperatureactionsV1Mutation,
  usePutVoltaroTempsensorV1Mutation,
} from "./temperature.slice";
import { type TemperatureRecords, type TemperatureSensorFormValues, withActionEdits } from "./temperatureActions";
import { displayUnitOf, sensorName, type TemperatureSensorConfig } from "./temperatureSensor";

/** For a form that started from these records. */
export function useSaveTemperatureSensor(records: TemperatureRecords, onSaved: () => void) {
  const { sensorRecord } = records;
  const { deviceId } = useDevice();
  const [putActions] = usePutVoltaroTemperatureactionsV1Mutation();
  const [putSensors] = usePutVoltaroTempsensorV1Mutation();
  const command = useCommand();

  async function handleFormSubmit(values: TemperatureSensorFormValues) {
    // A sensor without a name shows a default one, which is not stored unasked.
    function nameOf(number: 1 | 2, fresh: TemperatureSensorConfig) {
      const entered = values.sensors.find((sensor) => sensor.number === number)?.name;
      return entered && entered !== sensorName(sensorRecord, number) ? entered : (fresh[`nameSensor${number}`] ?? "");
    }

    const isSaved = await command.run({
      // Both records are taken from the start, so that a page opened meanwhile waits for the second write too.
      send: () =>
        storedSensors(deviceId).change(async (fresh) => {
          await storedTemperatureActions(deviceId).change(({ alarms, uuid }) =>
            putActions({ alarms: withActionEdits(values, records, alarms), uuid, deviceId }).unwrap(),
          );
          const displayUnits = values.displayUnit === displayUnitOf(sensorRecord) ? displayUnitOf(fresh) : values.displayUnit;
          await putSensors({ deviceId, nameSensor1: nameOf(1, fresh), nameSensor2: nameOf(2, fresh), displayUnits }).unwrap();
        }),
      success: "Temperature sensor has been updated successfully",
      failure: "Unable to update Temperature sensor. Please try again.",
    });
    if (isSaved) onSaved();
  }

  return { handleFormSubmit };
}
