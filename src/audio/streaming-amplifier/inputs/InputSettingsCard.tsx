/*
 * Reads the input settings of the current device and lays them out as one card with a section for
 * each kind of input it has. The input that TV audio follows is placed inside the TV audio block,
 * the others come below it, and AirPlay stands last. The card hands the same api object down to
 * the blocks, which send the changes.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import { useReadOnOpening } from "~/services/useReadOnOpening";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { AirplayBlock, HdmiInputBlock, InputBlock, InputSection, TvAudioBlock } from "./inputBlocks";
import { canNameHdmi, type OrrinInput, tvInput } from "./inputSettings";
import { useInputSettings, useInputSettingsApi } from "./useInputSettings";

export function InputSettingsCard() {
  const { read, deviceId, ...inputs } = useInputSettings();
  const { hdmiSettings, analogSettings, digitalSettings, airplaySettings, tvAudioSettings } = inputs;
  const api = useInputSettingsApi(deviceId);
  useReadFailureMessage(read, "Error fetching input settings");
  // Later reads are quiet: covered, the card would take the focus out of a name that is being typed.
  const isOpening = useReadOnOpening(read) === "waiting";

  // sortInputs finds these inputs by the class of one of their bindings, so the first binding
  // exists. The inputs are told apart by identity, which holds because they come from the same
  // sorted result.
  function sectionOf(input: OrrinInput) {
    const key = input.bindings[0].class;
    if (input === hdmiSettings) return <HdmiInputBlock key={key} settings={input} api={api} enableNameEdit={canNameHdmi(inputs)} />;
    return (
      <InputSection key={key} title={input === analogSettings ? "Analog In" : "Digital In"}>
        <InputBlock settings={input} api={api} />
      </InputSection>
    );
  }

  const onTv = tvInput(inputs);
  // Leaves out the inputs the amplifier lacks, then the one already shown under TV audio. With TV
  // audio on the optical binding, HDMI and analog remain here.
  const others = [hdmiSettings, analogSettings, digitalSettings].filter((input) => input !== undefined).filter((input) => input !== onTv);

  return (
    <CollapseCard title="Input Settings" titleVariant="h4" loading={isOpening || api.isTvAudioUpdating}>
      {read.currentData ? (
        <Stack divider={<Divider />} sx={{ gap: 4 }}>
          {tvAudioSettings && <TvAudioBlock tvAudioSettings={tvAudioSettings} api={api} activeSection={onTv && sectionOf(onTv)} />}
          {others.map(sectionOf)}
          <InputSection title="Airplay Settings">
            <AirplayBlock settings={airplaySettings} api={api} />
          </InputSection>
        </Stack>
      ) : (
        <WaitOrFailure read={read} text="The input settings could not be read." wait={<Stack sx={{ height: 120 }} />} />
      )}
    </CollapseCard>
  );
}
