/*
 * Shows a battery's name with an edit button and swaps both for a small form while the name is
 * being changed. Storing the name is left to the caller's onRename, whose answer decides whether
 * the form closes. The form is mounted anew for each edit, so a cancelled text is gone the next
 * time.
 */
import Check from "@mui/icons-material/Check";
import Close from "@mui/icons-material/Close";
import Edit from "@mui/icons-material/Edit";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useForm } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { deviceNameRegex } from "~/ui/validators/patterns";
import type { BatteryPack } from "./batteryPacks.slice";

type Props = { battery: BatteryPack; disabled: boolean; onRename(name: string): Promise<boolean> };

export function BatteryNameEditor(props: Props) {
  const { battery, disabled } = props;
  const [isEditing, setIsEditing] = useState(false);
  if (isEditing) return <BatteryNameForm {...props} onEnd={() => setIsEditing(false)} />;
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1, minWidth: 0 }}>
      <Typography noWrap variant="h5" data-testid="nametitle" sx={{ maxWidth: { xs: 150, sm: 450 }, "&:empty": { display: "none" } }}>
        {battery.name || battery.model}
      </Typography>
      <IconButton aria-label="Edit Battery Name" color="primary" disabled={disabled} onClick={() => setIsEditing(true)}>
        <Edit fontSize="small" />
      </IconButton>
    </Stack>
  );
}

function BatteryNameForm({ battery, disabled, onRename, onEnd }: Props & { onEnd(): void }) {
  // The default values are taken when the form mounts. A battery that is refreshed during the edit
  // doesn't replace the typed text.
  const form = useForm({ mode: "onChange", defaultValues: { batteryName: battery.name || battery.model || "" } });
  // The model comes first here, unlike in the starting value: a battery of model "M1" named
  // "Garage" starts as "Garage", but an emptied field falls back to "M1".
  const defaultName = battery.model || battery.name || "default";

  async function rename({ batteryName }: { batteryName: string }) {
    // On false the form stays open with the typed name, ready for another try.
    if (await onRename(batteryName)) onEnd();
  }

  return (
    <FormV2 data-testid="form" formContext={form} onSuccess={rename}>
      <Stack direction="row" sx={{ alignItems: "flex-start", gap: 1, mb: 2 }}>
        <FormField
          autoFocus
          name="batteryName"
          label="Device Name"
          placeholder={defaultName}
          validation={{
            validate: (name) => deviceNameRegex.test(name) || "Some characters are not allowed",
            // Leaving the field empty fills in the default. setValue doesn't validate unless told
            // to, and the confirm button depends on isValid.
            onBlur: () => form.getValues("batteryName") || form.setValue("batteryName", defaultName, { shouldValidate: true }),
          }}
        />
        <IconButton
          type="submit"
          aria-label="Confirm Battery Name Change"
          data-testid="confirm-button"
          color="primary"
          disabled={!form.formState.isValid || disabled}
        >
          <Check />
        </IconButton>
        <IconButton aria-label="Cancel Battery Name Change" data-testid="cancel-button" onClick={onEnd}>
          <Close />
        </IconButton>
      </Stack>
    </FormV2>
  );
}
