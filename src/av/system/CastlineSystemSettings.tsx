/*
 * Offers the two diagnostic modes as switches and a button that reboots all units. The switches
 * belong to the page's form and take effect when it is saved, whereas the reboot is sent as soon
 * as it is confirmed, whatever the form holds.
 */
import Button from "@mui/material/Button";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialogAsync } from "~/ui/dialogs/useDialogAsync";
import { FontIcon } from "~/ui/icons/FontIcon";
import { SwitchCard } from "~/ui/setting-rows/SwitchCard";
import { sizes } from "~/ui/theme/ThemeTokens";
import { useCommand } from "~/ui/writes/useCommand";
import { type DiagMode, isV1V2System } from "../controller/castlineRecords";
import { rebootAllUnits } from "../controller/system";

/**
 * Each name is at once a DiagMode value and a member of the form's "system" entry, so the three
 * have to change together. With the mode "idle" neither switch is on.
 */
const modes = [
  { name: "cycle", title: "Test Mode", description: "Cycle all sources through all receivers" },
  { name: "identify", title: "Identify Mode", description: "Display index numbers and diagnostic data on each display" },
];

export function CastlineSystemSettings({ controllerId, mode, version }: { controllerId: string; mode: DiagMode; version?: string }) {
  const { open } = useDialogAsync();
  const { run, isBusy } = useCommand();
  // Without modes the switches stay visible but disabled, and their description gives the reason.
  const hasModes = isV1V2System(version);

  async function rebootAll() {
    const answer = open({
      variant: "confirm",
      titleContent: "Are you sure you want to reboot all units?",
      content:
        "This action will reboot all Castline transmitters and receivers that are connected to the same network as the Castline controller",
      closeButtonContent: "cancel",
      confirmButtonContent: "reboot",
    });
    // Unless the dialog is confirmed, no command goes out.
    if (!(await isConfirmed(answer))) return;
    run({ send: () => rebootAllUnits(controllerId), success: "Rebooting all units", failure: "Unable to reboot all units" });
  }

  return (
    <>
      {modes.map(({ name, title, description }) => (
        <SwitchCard
          key={name}
          name={`system.${name}`}
          title={title}
          description={hasModes ? description : "Diagnostic modes not available in mixed and 512 Series systems"}
          defaultChecked={mode === name}
          disabled={!hasModes}
        />
      ))}
      <Button variant="outlined" startIcon={<FontIcon variant="reset" />} loading={isBusy} sx={{ m: sizes.normal }} onClick={rebootAll}>
        reboot all
      </Button>
    </>
  );
}
