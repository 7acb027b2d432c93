/*
 * Lays out the output settings of a streaming amplifier above its input settings. One read of the
 * outputs is turned into a selection, which decides between a waiting area and the cards; changes
 * go back through `setOutput`. The input card takes nothing from that read, so it is there while
 * the outputs load and also when they fail.
 */
import Stack from "@mui/material/Stack";
import { useDevice } from "~/device-page/DeviceContext";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { ListWait } from "~/ui/feedback/ListWait";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { AudioPage } from "../AudioPage";
import { InputSettingsCard } from "./inputs/InputSettingsCard";
import { type OutputAreaProps, OutputSettingsCard } from "./outputs/OutputSettingsCard";
import { selectOutputs } from "./outputs/outputSettings";
import { useGetOrrinDeviceIdSettingsOutputsV2V1Query } from "./outputs/outputs.slice";
import { useOutputWrites } from "./outputs/useOutputWrites";
import { ZoneCards } from "./outputs/ZoneCards";

/** More than a window shows, as the cards of most amplifiers are. The inputs must not move away under a finger. */
const OUTPUTS_HEIGHT = 1000;

export function OutputsAndInputsPage() {
  const { deviceId } = useDevice();
  const read = useGetOrrinDeviceIdSettingsOutputsV2V1Query({ deviceId }, ON_OPENING);
  const { setOutput } = useOutputWrites(deviceId);
  const selection = selectOutputs(read);
  // Reports a failed read as a message, in addition to the failure with its reload button in the
  // page below.
  useReadFailureMessage(read, "An error occurred while fetching output settings.");

  // The failure does not take the place of the output area: unless the selection is loading, the
  // area is drawn below it and has to cope with a selection that carries an error.
  return (
    <AudioPage page="outputs-inputs" title="Outputs & Inputs" lowerSubtitle="Adjust output and input settings">
      <Stack sx={{ gap: 3 }}>
        {selection.error && (
          <ReadFailure text="The output settings could not be read." isReloading={read.isFetching} onReload={read.refetch} />
        )}
        {selection.isLoading ? <ListWait minHeight={OUTPUTS_HEIGHT} /> : <OutputArea selection={selection} setOutput={setOutput} />}
        <InputSettingsCard />
      </Stack>
    </AudioPage>
  );
}

/**
 * Both cards take the same props, so only the presence of `zones` decides. An empty array would
 * count as present, being truthy.
 */
function OutputArea(props: OutputAreaProps) {
  return props.selection.zones ? <ZoneCards {...props} /> : <OutputSettingsCard {...props} />;
}
