/*
 * Sets the LED brightness of the faceplate on a power unit's first port. The unit's list of
 * faceplates gives the device to address, and only then is that faceplate's configuration read and
 * polled. A slider movement is held locally, then sent as a command that writes the whole
 * configuration back with the new brightness. The slider shows the movement, the command's value
 * or the reading, in that order.
 */
import Box from "@mui/material/Box";
import { useState } from "react";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { useDevice } from "~/device-page/DeviceContext";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { withoutStamps } from "~/device-page/record/stamps";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Slider } from "~/ui/in-house-form/Slider";
import { useCommand } from "~/ui/writes/useCommand";
import {
  storedFaceplateConfig,
  useGetVoltaroFaceplateconfigV1Query,
  useGetVoltaroFaceplateV1Query,
  usePutVoltaroFaceplateconfigV1Mutation,
} from "./faceplate.slice";

/** For the faceplate on a power unit's first port. */
export default function FaceplateLedDimmingWidget() {
  const { deviceId, connectionState } = useDevice();
  const list = useGetVoltaroFaceplateV1Query({ deviceId }, { skip: !deviceId });
  // Ports count from 0. The empty text stands for no faceplate found, and it makes the next query
  // skip.
  const target = list.currentData?.faceplate.find(({ fpPort }) => fpPort === 0)?.deviceId ?? "";
  const config = useGetVoltaroFaceplateconfigV1Query({ deviceId: target }, { ...devicePolling, skip: !target });
  const [putConfig] = usePutVoltaroFaceplateconfigV1Mutation();
  // Undefined means that the slider has not been moved since the last save; 0 is a real
  // brightness.
  const [movedTo, setMovedTo] = useState<number>();
  const command = useCommand<number>();
  // currentData belongs to the present target only, so another faceplate's brightness is not shown
  // while a new one loads.
  const readBrightness = config.currentData?.fpBrightness;

  function save() {
    if (movedTo === undefined) return;
    const stored = storedFaceplateConfig(target);
    // The local value is dropped so that later readings can show again; left in place, it would
    // hide them for good. The command below still uses the value captured by this call.
    setMovedTo(undefined);
    command.run({
      asked: movedTo,
      // The configuration is sent as a whole, so it is built on the fresh one that the callback
      // receives. Settings other than the brightness go back as they were read.
      send: () => stored.change((fresh) => putConfig({ ...withoutStamps(fresh), fpBrightness: movedTo }).unwrap()),
      success: `LED brightness set to ${movedTo}%.`,
      failure: "Unable to update LED brightness. Please try again.",
      thenRead: stored,
    });
  }

  return (
    <ConfigurationToggle
      title="Faceplate LED Dimming"
      description="Adjust brightness of the LEDs on the front of faceplate."
      connectionState={connectionState}
    >
      {![list, config].some(isFailedRead) && (
        <Box sx={{ maxWidth: 450 }}>
          <Slider
            appendPercentage
            displayButtons
            aria-label="Faceplate LED Dimming"
            value={movedTo ?? command.underWay.at(-1) ?? readBrightness}
            disabled={typeof readBrightness !== "number"}
            onChange={setMovedTo}
            onChangeDebounce={save}
          />
        </Box>
      )}
      <WaitOrFailure read={[list, config]} text="The LED brightness could not be read." wait={null} />
    </ConfigurationToggle>
  );
}
