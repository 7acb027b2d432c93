/*
 * Shows the setup controls of one source and reports each edit through onChange, keeping no copy
 * of the record itself. What appears depends on the source type: microphones and lines have a
 * preamplifier, microphones also phantom power, and masking sources choose a generator in place of
 * an input. The feature flag adds the generators and the link to the signal processing page. Since
 * the controls show the values of `source`, an edit becomes visible when the owner passes in a
 * changed record.
 */
import Button from "@mui/material/Button";
import Checkbox from "@mui/material/Checkbox";
import Divider from "@mui/material/Divider";
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { Link } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { ConfirmActionModal } from "~/ui/dialogs/ConfirmActionModal";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { TextField } from "~/ui/form/TextField";
import { MonoOrStereo, NameField, OptionCards, SetupSection, SetupSlider } from "../setup/setupControls";
import type { Changes } from "../setup/useListEditing";
import { unitMarks } from "../unitMarks";
import { buildInputOptions, inputGroups } from "./inputOptions";
import { type AurixSource, aurixNoSelectionSource, aurixSourceTypeNames, isMicOrLine, SINE_GENERATOR, SourceType } from "./source";

/**
 * Changes are either a plain object or, as in PhaseInvert, a function that derives them from a
 * record it is given.
 */
type Editing = { source: AurixSource; onChange(changes: Changes<AurixSource>): Promise<boolean> };
type Props = Editing & { isInputTaken(input: number): boolean };

/**
 * The position in the list of names is the stored type code, so the order of the names matters: 0
 * is Mic and 3 is Masking.
 */
const typeOptions = aurixSourceTypeNames.map((label, value) => ({ label, value }));

export function SourceCard({ source, isInputTaken, onChange }: Props) {
  const [isDspMlpPlus] = useSplitTreatment(FeatureFlag.dspMlpPlus);
  const { url } = useDeviceMatch();
  const { id, sourceType } = source;

  // Ids count from 0 and labels from 1, so id 0 is "Source 1". The preamplifier's upper limit is
  // 60 for a microphone and 24 for a line.
  return (
    <Stack role="group" aria-label={`Source ${id + 1}`} sx={{ gap: 4 }}>
      <NameField label="Source Name" name={source.name} onSave={(name) => onChange({ name })} />
      <SetupSection title="Source Setup">
        <Stack direction="row" sx={{ alignItems: "center", gap: 4, mt: 1 }}>
          <TextField
            select
            label="Source Type"
            options={typeOptions}
            value={sourceType}
            onChange={(event) => onChange({ sourceType: Number(event.target.value) })}
            sx={{ width: 200 }}
          />
          {sourceType === SourceType.Mic && <PhantomPower source={source} onChange={onChange} />}
        </Stack>
        {isMicOrLine(source) && (
          <SetupSlider
            label={`${aurixSourceTypeNames[sourceType]} Preamp Gain`}
            min={0}
            max={sourceType === SourceType.Mic ? 60 : 24}
            value={source.preAmpGain}
            onChange={(preAmpGain) => onChange({ preAmpGain })}
          />
        )}
        <MonoOrStereo isMono={source.isMono} onChange={(isMono) => onChange({ isMono })} />
      </SetupSection>
      <SourceInput source={source} isInputTaken={isInputTaken} hasGenerators={isDspMlpPlus} onChange={onChange} />
      <PhaseInvert source={source} onChange={onChange} />
      <Stack direction={{ xs: "column", md: "row" }} sx={{ columnGap: 5, rowGap: 2 }}>
        <SetupSlider label="Gain" marks={unitMarks(-60, 24, "dB")} value={source.gain} onChange={(gain) => onChange({ gain })} />
        <SetupSlider label="Delay" marks={unitMarks(0, 250, "ms")} value={source.delay} onChange={(delay) => onChange({ delay })} />
      </Stack>
      {isDspMlpPlus && isMicOrLine(source) && (
        <Button component={Link} to={`${url}/source/${id}/settings`} variant="outlined" sx={{ alignSelf: "flex-end" }}>
          Source settings
        </Button>
      )}
      <Divider />
    </Stack>
  );
}

/**
 * Turning the supply off takes effect at once, while turning it on needs a confirmation, as the
 * voltage can damage equipment.
 */
function PhantomPower({ source, onChange }: Editing) {
  if (source.phantomPower) {
    return <FormControlLabel label="48V" control={<Checkbox checked onChange={() => onChange({ phantomPower: false })} />} />;
  }
  // The box stays unchecked while the dialog is open. It is checked once the record itself has
  // phantomPower set.
  return (
    <ConfirmActionModal
      modalTitle="Supplies 48V to the microphone"
      modalText={
        <>
          This can be damaging to equipment if the microphone/source does not support it.
          <QuestionTarget lines={[source.name]} />
        </>
      }
      submitActionButtonText="Confirm"
      onSubmit={() => onChange({ phantomPower: true })}
    >
      {(openModal) => <FormControlLabel label="48V" control={<Checkbox checked={false} onChange={openModal} />} />}
    </ConfirmActionModal>
  );
}

function SourceInput({ source, isInputTaken, hasGenerators, onChange }: Props & { hasGenerators: boolean }) {
  const isMasking = source.sourceType === SourceType.Masking;
  // Generators and inputs have overlapping numbers: 0 is both Pink Noise and microphone Input 1.
  // Keeping them in separate fields stops one from being read as the other.
  const field = isMasking ? "generatorType" : "physicalInput";
  // A type without a group yields undefined, and the choice then shrinks to "None".
  const group = inputGroups[source.sourceType];
  // The same 255 means "none" in either field.
  const none = aurixNoSelectionSource.id;

  // A generator's code is no input, and any number of sources may use it.
  const offered = (group ? buildInputOptions(source.isMono, group) : []).map((option) => ({
    ...option,
    disabled: !isMasking && isInputTaken(option.value),
  }));
  // Without the flag, a masking source sees Pink Noise alone, and disabled; "None" can still be
  // chosen. A source already set to another generator then has no matching card.
  const options = isMasking && !hasGenerators ? offered.slice(0, 1).map((pinkNoise) => ({ ...pinkNoise, disabled: true })) : offered;

  // A stereo microphone is offered the values 0, 2, 4 and 6. One that still has input 1 from its
  // time as mono matches none of them, so no card is selected until the user picks a pair.
  return (
    <SetupSection title="Input">
      <OptionCards
        label="Input"
        options={[...options, { config: "None", value: none }]}
        value={source[field]}
        onChange={(value) => onChange({ [field]: Number(value) })}
      />
      {isMasking && hasGenerators && source.generatorType === SINE_GENERATOR && (
        <SetupSlider
          label="Sine Frequency"
          min={20}
          max={20_000}
          value={source.sineFrequency}
          onChange={(sineFrequency) => onChange({ sineFrequency })}
        />
      )}
    </SetupSection>
  );
}

function PhaseInvert({ source, onChange }: Editing) {
  function invert(channel: number, isInverted: boolean) {
    // Both channels are written together, so the other one is taken from the record handed to this
    // function, not from the one on screen. If the device has [true, false] by then, inverting the
    // right channel gives [true, true]. A record without the field counts as [false, false].
    onChange(({ phaseInverted: [left, right] = [false, false] }) => ({
      phaseInverted: channel === 0 ? [isInverted, right] : [left, isInverted],
    }));
  }

  // A mono source shows the left switch alone, and using it leaves the stored right value as it
  // was.
  return (
    <SetupSection title="Phase Invert">
      <Stack direction="row" sx={{ gap: 4 }}>
        {(source.isMono ? ["Left"] : ["Left", "Right"]).map((label, channel) => (
          <FormControlLabel
            key={label}
            label={label}
            control={<Switch checked={Boolean(source.phaseInverted?.[channel])} onChange={(_, isOn) => invert(channel, isOn)} />}
          />
        ))}
      </Stack>
    </SetupSection>
  );
}
