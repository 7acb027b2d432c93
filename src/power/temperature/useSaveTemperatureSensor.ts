import { useDevice } from "~/device-page/DeviceContext";
import { useCommand } from "~/ui/writes/useCommand";
import {
  storedSensors,
  storedTemperatureActions,
  usePutVoltaroTemperatureactionsV1Mutation,
  usePutVoltaroTempsensorV1Mutation,
} from "./temperature.slice";
import { type TemperatureSensorFormValues, toAlarms } from "./temperatureActions";
import { displayUnitOf, sensorsOf, type TemperatureSensorConfig } from "./temperatureSensor";

/** For a form that started from `loaded`. */
export function useSaveTemperatureSensor(loaded: TemperatureSensorConfig, onSaved: () => void) {
  const { deviceId } = useDevice();
  const [putActions] = usePutVoltaroTemperatureactionsV1Mutation();
  const [putSensors] = usePutVoltaroTempsensorV1Mutation();
  const command = useCommand();

  async function handleFormSubmit(values: TemperatureSensorFormValues) {
    // What is still as it was shown may be a default, or a colleague's by now.
    const renamed = values.sensors.filter(({ name }, index) => name !== sensorsOf(loaded)[index].name);
    const isUnitChanged = values.displayUnit !== displayUnitOf(loaded);

    const isSaved = await command.run({
      // Both records are taken from the start, so that a page opened meanwhile waits for the second write too.
      send: () =>
        storedSensors(deviceId).change(async ({ nameSensor1, nameSensor2, displayUnits }) => {
          await storedTemperatureActions(deviceId).change(({ alarms, uuid }) =>
            putActions({ alarms: toAlarms(values, alarms), uuid, deviceId }).unwrap(),
          );
          await putSensors({
            deviceId,
            ...{ nameSensor1, nameSensor2 },
            ...Object.fromEntries(renamed.map(({ number, name }) => [`nameSensor${number}`, name])),
            displayUnits: isUnitChanged ? values.displayUnit : displayUnits,
          }).unwrap();
        }),
      success: "Temperature sensor has been updated successfully",
      failure: "Unable to update Temperature sensor. Please try again.",
    });
    if (isSaved) onSaved();
  }

  return { handleFormSubmit };
}
