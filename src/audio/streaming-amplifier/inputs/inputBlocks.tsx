/*
 * Renders the controls of the amplifier's inputs, from names, gain and delay to the HDMI and TV
 * audio settings. Values come from the settings passed in, and changes go out through the shared
 * api, so nothing is stored here. Gain, delay, mode, ARC and CEC writes are handed to api.report,
 * which tells the user how they went, while TV audio runs its own command and names are left to
 * InputNameEditor.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { useCommand } from "~/ui/writes/useCommand";
import { SettingSelect, SettingSwitch } from "../../SettingControls";
import { SetupSlider } from "../../setup/setupControls";
import { unitMarks } from "../../unitMarks";
import { InputNameEditor } from "./InputNameEditor";
import type { OrrinInput, TvAudioSettings } from "./inputSettings";
import type { TvAudioChange } from "./inputs.slice";
import type { InputSettingsApi } from "./useInputSettings";

type BlockProps = { settings: OrrinInput; api: InputSettingsApi };

const GAIN_MARKS = unitMarks(-12, 12, " dB");
const DELAY_MARKS = unitMarks(0, 200, " ms");

/**
 * There is no option for 0, and InputBlock leaves the select out when the mode is 0 or missing.
 */
const modeOptions = [
  { value: 1, label: "Stereo" },
  { value: 2, label: "Mono" },
];

/**
 * The title is also the accessible name of the group, which tells the Gain of one section from
 * that of another.
 */
export function InputSection({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Stack role="group" aria-label={title} sx={{ gap: 3 }}>
      <Typography variant="h5">{title}</Typography>
      {children}
    </Stack>
  );
}

/**
 * The delay slider depends on the field being present, not on its value, so a delay of 0 still
 * shows the slider at 0.
 */
function InputSliders({ settings, api, disabled }: BlockProps & { disabled?: boolean }) {
  // 0 stands for no binding. The cache patch in the slice takes it to mean the HDMI input, so
  // other inputs must have their sliders disabled in that case.
  const bindingId = settings.currentBindingId ?? 0;
  return (
    <Stack sx={{ gap: 2, width: { md: "50%" } }}>
      <SetupSlider
        label="Gain"
        data-testid="gain-slider"
        marks={GAIN_MARKS}
        value={settings.gain ?? 0}
        disabled={disabled}
        onChange={(gain) => api.report(api.saveGain({ bindingId, gain }))}
      />
      {settings.delay !== undefined && (
        <SetupSlider
          label="Delay"
          data-testid="delay-slider"
          marks={DELAY_MARKS}
          value={settings.delay}
          disabled={disabled}
          onChange={(delay) => api.report(api.saveDelay({ bindingId, delay }))}
        />
      )}
    </Stack>
  );
}

/**
 * An input without a current binding can only be named here: its sliders and mode stay disabled,
 * because their writes address the input by that binding. Saving a name attaches one and so opens
 * them.
 */
export function InputBlock({ settings, api }: BlockProps) {
  const bindingId = settings.currentBindingId ?? 0;
  return (
    <>
      <InputNameEditor settings={settings} api={api} />
      <InputSliders settings={settings} api={api} disabled={!bindingId} />
      {Boolean(settings.mode) && (
        <SettingSelect
          label="Mode"
          data-testid="Mode"
          width={250}
          options={modeOptions}
          value={settings.mode}
          disabled={!bindingId}
          onChange={(mode) => api.report(api.saveInputMode({ bindingId, mode }))}
        />
      )}
    </>
  );
}

/**
 * The sliders are not disabled without a binding, unlike those of InputBlock, since HDMI can be
 * changed with a binding of 0. The name editor appears only when the owner asks for it, as the
 * name on the HDMI binding may belong to another input.
 */
export function HdmiInputBlock({ settings, api, enableNameEdit = false }: BlockProps & { enableNameEdit?: boolean }) {
  return (
    <InputSection title="HDMI In">
      {enableNameEdit && <InputNameEditor settings={settings} api={api} />}
      <SettingSelect
        label="ARC/eARC Configuration"
        width={250}
        options={settings.arc?.options ?? []}
        value={settings.arc?.currentValue ?? 0}
        onChange={(value) => api.report(api.saveHdmiArc(value))}
      />
      <InputSliders settings={settings} api={api} />
      <Divider />
      <div>
        <SettingSwitch label="Enable CEC Control" checked={settings.cec} onChange={(isOn) => api.report(api.saveHdmiCec(isOn))} />
        <Typography variant="body2" color="textSecondary" sx={{ mt: 1 }}>
          Allows the connected display to control volume and auto switch to the ARC/eARC input
        </Typography>
      </div>
    </InputSection>
  );
}

export function AirplayBlock({ settings, api }: Partial<BlockProps> & Pick<BlockProps, "api">) {
  if (!settings) return <Typography color="textSecondary">This amplifier has no AirPlay input.</Typography>;
  return <InputNameEditor settings={settings} api={api} />;
}

/**
 * The section of the followed input is built by the owner and only placed here. It is undefined
 * when no input matches.
 */
type TvProps = { tvAudioSettings: TvAudioSettings; api: InputSettingsApi; activeSection: ReactNode };

export function TvAudioBlock({ tvAudioSettings: { currentBindingId, bindings }, api, activeSection }: TvProps) {
  const { run } = useCommand();
  const isOn = Boolean(currentBindingId);

  // The write starts inside `send`, when the command runs it. No success message is given, so only
  // a failure brings its own text.
  const change = (value: TvAudioChange) =>
    run({ send: () => api.saveTvAudio(value), failure: "An unexpected error occurred, please try again in a few moments." });

  // The write carries the class beside the id, so choosing the optical input sends { bindingId:
  // 3003, bindingClass: "DIGITAL_OPTICAL", enabled: true }. The switch sends `enabled` alone.
  function follow(bindingId: number) {
    const bindingClass = bindings.find(({ id }) => id === bindingId)?.class;
    change({ bindingId, bindingClass, enabled: true });
  }

  return (
    <Stack role="group" aria-label="TV audio settings" sx={{ gap: 3 }}>
      <SettingSwitch label="TV Audio" checked={isOn} disabled={api.isTvAudioUpdating} onChange={(enabled) => change({ enabled })} />
      {isOn && (
        <>
          <SettingSelect
            label="Select Input"
            width={250}
            options={bindings.map(({ id, label }) => ({ value: id, label }))}
            value={currentBindingId}
            disabled={api.isTvAudioUpdating}
            onChange={follow}
          />
          {activeSection}
        </>
      )}
    </Stack>
  );
}
