/*
 * Lets the user change the name and install date of one extended battery pack. The outer component
 * decides whether to show anything, and the inner one holds the form, so a draft lives just as
 * long as the dialog is open. On save the draft is merged with the pack's other fields and handed
 * to the owner, who also has to close the dialog.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import dayjs from "dayjs";
import { useForm } from "react-hook-form";
import { browserWallTime, type WallTime } from "~/services/time-zones/siteClock";
import { FormDatePicker } from "~/ui/form/FormDatePicker";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { TextField } from "~/ui/form/TextField";
import type { BatteryPack, BatteryPackFields } from "./batteryPacks.slice";

type Props = {
  batteryPack?: BatteryPack;
  /** The dialog that the battery list has open; this one answers to "edit". */
  type?: string;
  isLoading?: boolean;
  handleSubmit: (batteryPack: BatteryPackFields) => unknown;
  handleCloseDialog: () => void;
};

type Draft = { name: string; dateAdded: WallTime | null };

export function EditBatteryPackDialog({ type, batteryPack, ...props }: Props) {
  // The key starts a new form when another pack is opened; otherwise the draft of the first pack
  // would stay in the fields.
  return type === "edit" && batteryPack ? <OpenDialog key={batteryPack.id} batteryPack={batteryPack} {...props} /> : null;
}

function OpenDialog({ batteryPack, isLoading, handleSubmit, handleCloseDialog }: Props & { batteryPack: BatteryPack }) {
  // The counters are taken out because no write may hold them, and the date because save adds it
  // back only when the draft has one.
  const { batteryRunTime: _runTime, powerFailCount: _failures, dateAdded: installed, ...fields } = batteryPack;
  // Emptying a name puts this in its place on blur: "Left" becomes "VT-EBP", or "default" if the
  // pack has no model. A pack that never had a name may stay without one.
  const defaultName = fields.model || "default";
  // The defaults count at mount, so a later poll does not overwrite what the user is typing. The
  // date is read in UTC, since its UTC day is the install day.
  const form = useForm<Draft>({
    mode: "onChange",
    defaultValues: { name: fields.name ?? "", dateAdded: installed ? dayjs.utc(installed) : null },
  });

  // Repeats the fallback of the blur handler, for a submit that comes before the field loses
  // focus. A null date adds no key at all, which can happen just for a pack that had no date, as
  // the picker is required otherwise.
  const save = ({ name, dateAdded }: Draft) =>
    handleSubmit({ ...fields, name: name || (fields.name && defaultName), ...(dateAdded && { dateAdded: dateAdded.toISOString() }) });

  return (
    <Dialog open onClose={handleCloseDialog} fullWidth maxWidth="xs">
      <DialogTitle>Edit Battery Pack Extension</DialogTitle>
      <FormV2 formContext={form} onSuccess={save}>
        <DialogContent>
          <Stack spacing={5}>
            <TextField disabled label="Model Number" value={fields.model ?? ""} />
            <FormField
              autoFocus
              name="name"
              label="Device Name"
              placeholder={defaultName}
              validation={{ onBlur: () => form.getValues("name") || (fields.name && form.setValue("name", defaultName)) }}
              slotProps={{ htmlInput: { maxLength: 64 } }}
            />
            <FormDatePicker
              name="dateAdded"
              label="Install Date*"
              format="D MMMM, YYYY"
              maxDate={browserWallTime()}
              validation={{ required: Boolean(installed) }}
              parseError={() => "Invalid install date"}
            />
          </Stack>
        </DialogContent>
        <DialogActions>
          <Button id="EditBatteryPackDialog__cancelBtn" variant="text" onClick={handleCloseDialog}>
            Cancel
          </Button>
          <Button id="EditBatteryPackDialog__submitBtn" type="submit" disabled={isLoading}>
            Save
          </Button>
        </DialogActions>
      </FormV2>
    </Dialog>
  );
}
