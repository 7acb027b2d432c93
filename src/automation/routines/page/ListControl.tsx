/*
 * Draws a control with a fixed set of items as a single or a multiple select. Items become options
 * with string ids, and the control's value is compared with those ids. The single select reports a
 * choice at once, while the multiple one collects changes as long as its menu is open and reports
 * them together on closing. Both keep what they show in useOwnValue, so a refused change gives way
 * to the value read.
 */
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { MultiSelect } from "~/ui/fields/multi-select/MultiSelect";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type ControlProps, report, selectionRefusal } from "./controlRules";
import { useOwnValue } from "./useOwnValue";

type Option = { id: string; label: string };
type Props = { control: ControlProps; options: Option[] };

export function ListControl(control: ControlProps) {
  // Item values may be numbers, but the control's value is compared as text: an item with the
  // value 5 gets the id "5", which matches a stored "5" or "3,5".
  const options = (control.list?.items ?? []).map(({ value, text }) => ({ id: String(value ?? ""), label: text }));
  const Select = (control.list?.maxSelections ?? 1) > 1 ? MultipleSelect : SingleSelect;
  return <Select control={control} options={options} />;
}

function SingleSelect({ control, options }: Props) {
  const [shown, setShown] = useOwnValue(String(control.value ?? "").trim());
  return (
    <TextField
      select
      label={control.label}
      value={options.some(({ id }) => id === shown) ? shown : ""}
      disabled={control.readonly}
      onChange={({ target }) => setShown(target.value, report(control, target.value))}
    >
      {options.map(({ id, label }) => (
        <MenuItem key={id} value={id}>
          {label}
        </MenuItem>
      ))}
    </TextField>
  );
}

function MultipleSelect({ control, options }: Props) {
  const { enqueueErrorSnackbar } = useSnackbar();
  const [shown, setShown] = useOwnValue(String(control.value ?? ""));
  const [isOpen, setIsOpen] = useState(false);
  // "3, 7" gives "3" and "7". An empty value gives one empty part, which the check for unlisted
  // ids leaves out.
  const ids = shown.split(",").map((part) => part.trim());
  const selection = ids.flatMap((own) => options.find(({ id }) => id === own) ?? []);
  // What the controller doesn't offer stays selected.
  const unlisted = ids.filter((own) => own && !options.some(({ id }) => id === own));
  // With the options 1 and 2 and a stored "1,9", adding 2 gives "1,2,9".
  const joined = (chosen: Option[]) => [...chosen.map(({ id }) => id), ...unlisted].join(",");

  function change(next: Option[]) {
    const refusal = selectionRefusal(next.length, control.list);
    if (refusal) return enqueueErrorSnackbar(refusal);
    // While the menu is open the change is only shown, and closing sends it. A tag removed with
    // the menu closed has no closing to wait for, so it is sent here.
    setShown(joined(next), isOpen ? undefined : report(control, joined(next)));
  }

  return (
    <MultiSelect
      expandTags
      selectAll={false}
      label={control.label}
      options={options}
      value={selection}
      limitTags={control.maxTags ?? 4}
      disableClearable={Boolean(control.list?.minSelections)}
      disabled={control.readonly}
      onOpen={() => setIsOpen(true)}
      onClose={() => {
        setIsOpen(false);
        setShown(joined(selection), report(control, joined(selection), { keepsOthersOpen: true }));
      }}
      onChange={change}
    />
  );
}
