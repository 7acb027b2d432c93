/*
 * Edits a list of DHCP options, one row each, inside the form that the dialog provides. A row's
 * option is chosen from the router's catalogue, and that choice drives two other fields: it fills
 * in and locks the code, and it limits the types on offer. The custom choice unlocks the code
 * instead. Rows keep the choice in `codeName`, apart from the real `code`, so a code that the
 * catalogue lacks can still be shown and edited.
 */
import AddIcon from "@mui/icons-material/Add";
import DeleteOutlinedIcon from "@mui/icons-material/DeleteOutlined";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import { useFieldArray, useFormContext, useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { isInRange, isInteger } from "~/ui/validators/validators";
import { plainOptions } from "../routerFields";
import type { DhcpOption, DhcpOptionMeta } from "./dhcpOptions.slice";

/** `codeName` is the chosen entry of the catalogue, by its code. */
type OptionRow = DhcpOption & { codeName: string | number; newAdd?: boolean };
/**
 * `interface` has no field in the form; it travels along from the default values so that saving
 * knows where the options belong.
 */
export type DhcpOptionsValues = { interface?: string; options: OptionRow[] };

/** The choice whose code is typed by hand. */
const CUSTOM = "0";
/**
 * `newAdd` lets a row tell a fresh option from a stored one when the custom choice is made.
 */
const NEW_ROW: OptionRow = { code: "", codeName: "", name: "", newAdd: true, optionType: "Integer", optionValue: "" };

const codeRules = {
  // The code may be text or a number, and must be whole: "66" passes, while 0, 1.5 and 255 don't.
  validate: (code: string | number) =>
    (isInRange(code, { min: 1, max: 254 }) && isInteger(code) && Number(code) > 0) || "Must be between 1 and 254",
};

/**
 * Compared as text, because the catalogue holds numbers while the form may hold strings: 66 has to
 * match "66".
 */
const findMeta = (catalogue: DhcpOptionMeta[], code: string | number) => catalogue.find((meta) => String(meta.code) === String(code));

/**
 * With 66 in the catalogue and 200 not, a stored 66 gets the choice "66", and a stored 200 gets
 * "0", which leaves its code open to editing.
 */
export function toOptionRow(option: DhcpOption, catalogue: DhcpOptionMeta[]): OptionRow {
  return { ...option, codeName: findMeta(catalogue, option.code) ? String(option.code) : CUSTOM };
}

export function DhcpOptionsForm({ catalogue }: { catalogue: DhcpOptionMeta[] }) {
  // No `control` is passed, so this works only below a react-hook-form provider.
  const { fields, append, remove } = useFieldArray<DhcpOptionsValues>({ name: "options" });
  return (
    <>
      {fields.map((row, index) => (
        <DhcpOptionRow key={row.id} row={row} index={index} catalogue={catalogue} onRemove={() => remove(index)} />
      ))}
      <Divider />
      <Button variant="outlined" startIcon={<AddIcon />} sx={{ alignSelf: "flex-start" }} onClick={() => append(NEW_ROW)}>
        Add DHCP Option
      </Button>
    </>
  );
}

type RowProps = { row: OptionRow; index: number; catalogue: DhcpOptionMeta[]; onRemove(): void };

const rowStyle = {
  display: "grid",
  gridTemplateColumns: { xs: "repeat(2, minmax(0, 1fr))", md: "3fr 4fr 2fr 3fr 4fr auto" },
  alignItems: "start",
  columnGap: 2,
  rowGap: 4,
  // Where a row wraps, only a line tells it from the next.
  "& + &": { borderTop: { xs: 1, md: 0 }, borderTopColor: { xs: "divider" }, pt: { xs: 5, md: 0 } },
};

function DhcpOptionRow({ row, index, catalogue, onRemove }: RowProps) {
  const { getValues, setValue } = useFormContext<DhcpOptionsValues>();
  const path = `options.${index}` as const;
  // Watched, so that the lock on the code and the list of types follow the choice at once.
  const chosen = useWatch({ name: `${path}.codeName` });

  function followChoice(code: string | number) {
    // A catalogue choice copies its code into the locked field. The custom choice resets the code
    // to "0" for a new row or a stored one that the catalogue knows; as 0 fails `codeRules`, the
    // user has to type a real code. A stored row with a code of its own keeps what the field
    // holds.
    if (String(code) !== CUSTOM) setValue(`${path}.code`, code, { shouldValidate: true });
    else if (row.newAdd || findMeta(catalogue, row.code)) setValue(`${path}.code`, CUSTOM, { shouldValidate: true });
    // A type that the new option lacks would be sent unseen.
    const keepsType = findMeta(catalogue, code)?.optionTypes.includes(getValues(`${path}.optionType`));
    // Moving from an option that allows "Integer" to one that allows only "String" empties the
    // type, and the required field then asks for a new one. A choice that isn't in the catalogue
    // clears it as well.
    if (!keepsType) setValue(`${path}.optionType`, "", { shouldValidate: true });
  }

  return (
    <Box role="group" aria-label={`DHCP option ${index + 1}`} sx={rowStyle}>
      <FormField required name={`${path}.name`} label="Name" />
      <FormField
        required
        type="select"
        name={`${path}.codeName`}
        label="Option"
        options={catalogue}
        valueKey="code"
        labelKey="codeName"
        onValueChange={followChoice}
      />
      <FormField required name={`${path}.code`} label="Code" disabled={String(chosen) !== CUSTOM} validation={codeRules} />
      <FormField
        required
        type="select"
        name={`${path}.optionType`}
        label="Type"
        options={plainOptions(findMeta(catalogue, chosen)?.optionTypes ?? [])}
      />
      <FormField required name={`${path}.optionValue`} label="Value" />
      <Button variant="text" aria-label="Delete option" sx={{ justifySelf: "end" }} onClick={onRemove}>
        <DeleteOutlinedIcon />
      </Button>
    </Box>
  );
}
