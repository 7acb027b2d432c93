/*
 * Edits the voltage range alone, through its own endpoint rather than the whole UPS configuration.
 * A unit whose stored range is "U" gets no form, and the page closes by itself. Otherwise the
 * chosen card is written, and the page is left once that has succeeded.
 */
import { useEffect, useRef } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { storedVoltageRange } from "../upsConfig.slice";
import { VoltageRangeCards } from "./UpsSettingsFields";
import { useUpsWrites } from "./useUpsWrites";

export function UpsVoltageRangePage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  const { writeVoltageRange } = useUpsWrites();
  const command = useCommand();

  const save = (voltageRange: string) =>
    command.run({
      // No loaded value is needed here, because the request holds just the unit's id and the
      // range.
      send: () => writeVoltageRange(voltageRange),
      success: "Your UPS settings have been saved successfully.",
      failure: "There was an issue when attempting to save your UPS settings.",
    });

  return (
    <SettingsPage
      title="Voltage Range"
      description="Configure UPS Voltage Range"
      backTo={`${url}/configure`}
      read={storedVoltageRange(deviceId).read}
      failureText="The voltage range could not be read."
    >
      {({ voltageRange = "" }, leave) =>
        voltageRange === "U" ? (
          <LeaveAtOnce leave={leave} />
        ) : (
          <FormV2 defaultValues={{ voltageRange }} onSuccess={async (values) => (await save(values.voltageRange)) && leave()}>
            <VoltageRangeCards />
            <FormActions rightAligned isButtonEnabled onCancel={leave} />
          </FormV2>
        )
      }
    </SettingsPage>
  );
}

/**
 * Leaving changes the location, which must not happen during rendering, so this renders nothing
 * and leaves from an effect.
 */
function LeaveAtOnce({ leave }: { leave(): void }) {
  // A second call would go back two steps.
  const hasLeft = useRef(false);
  // The effect runs again whenever the page passes a new leave function; the ref outlasts those
  // renders and keeps the first call the only one.
  useEffect(() => {
    if (!hasLeft.current) leave();
    hasLeft.current = true;
  }, [leave]);
  return null;
}
