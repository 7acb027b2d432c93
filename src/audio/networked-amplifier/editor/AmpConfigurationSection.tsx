/*
 * Lets the user pick the speaker layout, subwoofer and bridging of a new zone, and sends that
 * choice to the amplifier. Each pick goes through determineZoneConfig, and the resulting choice
 * comes back with zoneState, from which the options still open are worked out against the unit's
 * capacity. The button sends the choice, and a notice of the reboot follows once it is accepted.
 * For an existing or just created zone the same controls only show what was chosen, under a cover.
 */
import Button from "@mui/material/Button";
import FormControlLabel from "@mui/material/FormControlLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { OptionCards, SetupSection } from "../../setup/setupControls";
import { bridgingChoices, configurationFor, isAvailable, subwooferChoices } from "../channels/channelAccounting";
import { Cover, EditorSection } from "./EditorSection";
import type { AmpZoneState } from "./useAmpZoneState";

/**
 * Compared for equality, so a model with more channels is not offered bridging either.
 */
const BRIDGEABLE_CHANNELS = 12;

/**
 * Each value does two jobs: it is what determineZoneConfig receives, and the key looked up in the
 * record from subwooferChoices.
 */
const subwooferOptions = [
  { type: "Powered", value: "active" },
  { type: "Passive", value: "passive" },
  { type: "None", value: "none" },
];

const bridgingOptions = [
  { type: "Fronts", value: "fronts" },
  { type: "Subwoofer", value: "subwoofer" },
  { type: "None", value: "none" },
];

export function AmpConfigurationSection({ zoneState }: { zoneState: AmpZoneState }) {
  // For an existing zone of a known type this is the zone's own configuration; otherwise it is the
  // local choice, which starts at the default.
  const { currentZoneMetadata: choice, determineZoneConfig, isDisabledZoneConfig, isSaving } = zoneState;
  const { capacity, modelMetaData, stillAvailableZones } = zoneState.unit;
  const { openDialog } = useDialog();
  const isStillShown = useIsStillShown();

  // What an existing zone has must stay readable, though there may be no room for a second one like it: the cover alone fades it.
  const families = stillAvailableZones.map((option) => ({ ...option, disabled: !isDisabledZoneConfig && option.disabled }));

  async function configure() {
    // A refused zone list ends here, since no reboot follows it. Whether the section is still
    // shown is asked after the wait, because the user may have left meanwhile, and the notice
    // would then open over another page.
    if (!(await zoneState.updateZoneConfig()) || !isStillShown()) return;
    const content = "Configuring zone. Castline amp will now reboot.";
    // Closing it is all that can be done with it.
    openDialog({ variant: "content", titleContent: "", content, closeButtonContent: "OK" }).catch(() => {});
  }

  // Covered while saving too, so that the choice on display cannot drift from the one being sent.
  return (
    <Cover isCovered={isDisabledZoneConfig || isSaving} aria-label="disabled-zone-config-overlay">
      <EditorSection title="Amp Configuration">
        <SetupSection title="Select an Amplifier">
          <OptionCards
            label="zone-configuration"
            options={families}
            value={choice.type}
            onChange={(family) => determineZoneConfig("type", family)}
          />
        </SetupSection>
        <ZoneOptionGroup
          title="Subwoofer"
          description="Powered subwoofers will use an RCA sub out. Passive subwoofers will use a powered speaker output."
          options={subwooferOptions}
          currentValue={choice.sub}
          enabledOptions={isDisabledZoneConfig ? undefined : subwooferChoices(choice, capacity)}
          chooseOption={(sub) => determineZoneConfig("sub", sub)}
        />
        {modelMetaData.channels === BRIDGEABLE_CHANNELS && (
          <ZoneOptionGroup
            title="Channel Bridging"
            options={bridgingOptions}
            currentValue={choice.bridge}
            enabledOptions={isDisabledZoneConfig ? undefined : bridgingChoices(choice, capacity)}
            chooseOption={(bridge) => determineZoneConfig("bridge", bridge)}
          />
        )}
        <Stack direction="row" sx={{ justifyContent: "flex-end", gap: 2 }}>
          <Button variant="text" onClick={zoneState.returnToDefault}>
            Cancel
          </Button>
          <Button
            variant="contained"
            loading={isSaving}
            disabled={isDisabledZoneConfig || !isAvailable(configurationFor(choice), capacity)}
            onClick={configure}
          >
            Set and Configure
          </Button>
        </Stack>
      </EditorSection>
    </Cover>
  );
}

type GroupProps = {
  title: string;
  description?: string;
  options: { type: string; value: string }[];
  currentValue: string;
  /** All, unless given. */
  enabledOptions?: Record<string, boolean>;
  /**
   * Gets the bare value: the caller binds it to its setting, "sub" or "bridge", so the group need
   * not know which one it serves.
   */
  chooseOption(value: string): void;
};

/**
 * The marked radio follows currentValue, so a click moves the mark only when the parent passes the
 * new value back. Given { active: true, passive: false }, Passive is disabled, and so is None,
 * because a missing key counts as not enabled. Without a record, all radios stay enabled, which
 * keeps a covered group readable.
 */
function ZoneOptionGroup({ title, description, options, currentValue, enabledOptions, chooseOption }: GroupProps) {
  return (
    <Stack sx={{ gap: 1 }}>
      <Typography variant="h5">{title}</Typography>
      {description && <Typography color="textSecondary">{description}</Typography>}
      <RadioGroup row aria-label={title} value={currentValue} onChange={(_, value) => chooseOption(value)}>
        {options.map(({ type, value }) => (
          <FormControlLabel
            key={value}
            label={type}
            value={value}
            disabled={enabledOptions && !enabledOptions[value]}
            control={<Radio slotProps={{ input: { "aria-label": `${title}-${type}-radio-option` } }} />}
          />
        ))}
      </RadioGroup>
    </Stack>
  );
}
