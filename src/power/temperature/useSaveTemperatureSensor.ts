import { useDevice } from "~/device-page/DeviceContext";
import { useCommand } from "~/ui/writes/useCommand";
import {
  storedSensors,
  storedTemperatureActions,
  usePutVoltaroTemperatureactionsV1Mutation,
  usePutVoltaroTempsensorV1Mutation,
} from "./temperature.slice";
import { type TemperatureSensorFormValues, toAlarms } from "./temperatureActions";
import type { TemperatureSensorConfig } from "./temperatureSensor";

export function useSaveTemperatureSensor(onSaved: () => void) {
  const { deviceId } = useDevice();
  const [putActions] = usePutVoltaroTemperatureactionsV1Mutation();
  const [putSensors] = usePutVoltaroTempsensorV1Mutation();
  const command = useCommand();

  async function handleFormSubmit(values: TemperatureSensorFormValues) {
    const nameOf = (number: 1 | 2, fresh: TemperatureSensorConfig) =>
      values.sensors.find((sensor) => sensor.number === number)?.name || fresh[`nameSensor${number}`] || "";

    const isSaved = await command.run({
      // Both records are taken from the start, so that a page opened meanwhile waits for the second write too.
      send: () =>
        storedSensors(deviceId).change(async (fresh) => {
          await storedTemperatureActions(deviceId).change(({ alarms, uuid }) =>
            putActions({ alarms: toAlarms(values, alarms), uuid, deviceId }).unwrap(),
          );
          await putSensors({
            deviceId,
            nameSensor1: nameOf(1, fresh),
            nameSensor2: nameOf(2, fresh),
            displayUnits: values.displayUnit,
          }).unwrap();
        }),
      success: "Temperature sensor has been updated successfully",
      failure: "Unable to update Temperature sensor. Please try again.",
    });
    if (isSaved) onSaved();
  }

  return { handleFormSubmit };
}
