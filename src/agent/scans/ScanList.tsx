/*
 * Keeps the editable rows behind the port and VLAN pages and draws them, each with a delete
 * button. The hook puts the stored list into a form and hands out the functions that change it,
 * along with the rule for numbers that must be unique. A page turns these into field definitions,
 * and the list component draws one line of inputs per row from them.
 */
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { type ReactNode, useEffect, useEffectEvent } from "react";
import { type FieldValues, useFieldArray, useForm } from "react-hook-form";
import { FormTextField, type FormTextFieldProps } from "~/ui/form/FormTextField";

/**
 * Limits adding only; a longer list that is stored or put in by `replace` is not cut.
 */
const MOST_ROWS = 16;

export type ScanRows = ReturnType<typeof useScanRows>;

/** The rows of a list that is sent whole. They follow each new answer until the user has changed one. */
export function useScanRows<Row extends FieldValues>(stored: Row[] | undefined, uniqueField: keyof Row & string) {
  const form = useForm<{ rows: FieldValues[] }>({ mode: "onChange", defaultValues: { rows: [] } });
  // The generated key needs a name of its own, because the library's default, `id`, would clash
  // with the `id` of a VLAN row.
  const { fields, append, remove, replace } = useFieldArray({ control: form.control, name: "rows", keyName: "key" });
  const { isDirty } = form.formState;
  const uniquePaths = fields.map((_row, index) => `rows.${index}.${uniqueField}` as const);

  const take = useEffectEvent((rows: Row[]) => isDirty || form.reset({ rows }));
  useEffect(() => {
    if (stored) take(stored);
  }, [stored]);

  return {
    form,
    keys: fields.map(({ key }) => key),
    isLoaded: Boolean(stored),
    isFull: fields.length >= MOST_ROWS,
    replace,
    // A row added before the first answer would make the form dirty, and that answer would then be
    // ignored.
    add(row: FieldValues) {
      if (stored && fields.length < MOST_ROWS) append(row);
    },
    // The timeout lets the removal settle in the form first. Only fields already marked invalid
    // are checked again, so a blank new row does not show an error early.
    remove(index: number) {
      remove(index);
      // The row's twin is alone now.
      setTimeout(() => form.trigger(uniquePaths.filter((path) => form.getFieldState(path).invalid)));
    },
    /** A number that no two rows may share is checked in all rows when it changes in one. */
    uniqueRules: (check: (text: string, isUnique: boolean) => true | string) => ({
      deps: uniquePaths,
      // The checked row is in the list too, so a unique number counts 1. Both sides are parsed, so
      // a stored 80 and a typed "080" are twins. Text without a leading number gives NaN, which
      // equals nothing: the count is 0 and `isUnique` is false.
      validate(value: unknown) {
        const twins = form.getValues("rows").filter((row) => Number.parseInt(row[uniqueField], 10) === Number.parseInt(String(value), 10));
        return check(String(value), twins.length === 1);
      },
    }),
  };
}

/** `inputName` is the name in the page, `name` the field of the row. */
export type ScanField = FormTextFieldProps & { inputName: string; maxLength?: number };

type Props = { rows: ScanRows; fieldsOf(index: number, key: string): ScanField[]; empty: ReactNode; testId?: string };

export function ScanList({ rows, fieldsOf, empty, testId }: Props) {
  if (rows.keys.length === 0) return empty;
  return (
    <Stack divider={<Divider sx={{ display: { sm: "none" } }} />} sx={{ gap: 4, pt: 2 }}>
      {rows.keys.map((key, index) => (
        <Box key={key} data-testid={testId} sx={{ display: "flex", alignItems: "flex-start", gap: 2 }}>
          <Box sx={{ flex: 1, display: "grid", gridTemplateColumns: "repeat(auto-fit, minmax(150px, 1fr))", columnGap: 3, rowGap: 5 }}>
            {fieldsOf(index, key).map(({ name, inputName, maxLength, ...field }) => {
              const input = { id: inputName, slotProps: { htmlInput: { name: inputName, maxLength } } };
              return <FormTextField key={name} name={`rows.${index}.${name}`} required {...input} {...field} />;
            })}
          </Box>
          <IconButton
            aria-label={`Delete row ${index + 1}`}
            onClick={() => rows.remove(index)}
            sx={{ "@media (max-width: 640px)": { order: -1 } }}
          >
            <DeleteIcon />
          </IconButton>
        </Box>
      ))}
    </Stack>
  );
}
