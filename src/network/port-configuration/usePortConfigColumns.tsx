/*
 * Builds the grid columns whose cells are form fields for a port's name, link speed, duplex mode
 * and PoE allocation. Cells read and write the surrounding form by field path, so the rows carry
 * paths and options but not the values being edited. Speed changes that carry a warning go to a
 * handler passed in from outside, and the duplex field watches the speed of the same port to keep
 * its own value possible.
 */
import Box from "@mui/material/Box";
import { type ChangeEvent, type ReactNode, useEffect, useMemo } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { FormField } from "~/ui/form/FormField";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { duplexOptionsAt, type PortConfigRow, type SelectField } from "./portConfigRows";
import type { ChangeWithWarning } from "./usePortChangeWarning";

/**
 * Needs at least one character, so an empty name passes just where the device already holds an
 * empty one.
 */
const NAME_PATTERN = /^[A-Za-z0-9_ .-]+$/;
const MAX_NAME_LENGTH = 31;

type CellProps<Field extends keyof PortConfigRow> = { field: PortConfigRow[Field]; disabled: boolean };

function NameField({ field: { storedName, ...field }, disabled }: CellProps<"nameField">) {
  // Other screens name ports after their devices. Such a name may stay, or it would bar the save of every port.
  const isAllowed = (name = "") => name === storedName || NAME_PATTERN.test(name);
  const isValid = isAllowed(useWatch({ name: field.name, exact: true }));
  // The required rule is off because a stored empty name has to pass; isAllowed still refuses to
  // empty any other. The hint appears in the label, so the helper text is hidden.
  return (
    <FormField
      required
      {...field}
      disabled={disabled || field.disabled}
      label={isValid ? "Name" : 'Name - allowed symbols: "- _ ."'}
      error={!isValid}
      validation={{ required: false, validate: (name) => isAllowed(name) || "Allowed: - _ ." }}
      slotProps={{ htmlInput: { maxLength: MAX_NAME_LENGTH } }}
      sx={{ "& .MuiFormHelperText-root": { display: "none" } }}
    />
  );
}

type SelectProps = { label: string; field: SelectField; disabled: boolean; onChange?(event: ChangeEvent<HTMLInputElement>): void };

function PortSelect({ field, disabled, ...props }: SelectProps) {
  return <FormField select name={field.name} options={field.options} disabled={disabled || field.disabled} {...props} />;
}

function LinkSpeedField({ field, disabled, onRiskyChange }: CellProps<"linkSpeedField"> & { onRiskyChange: ChangeWithWarning }) {
  const { name, changeWarning, disableWarning } = field;
  const onChange: SelectProps["onChange"] = ({ target }) => onRiskyChange({ name, value: target.value }, changeWarning, disableWarning);
  // The change handler is passed on just when a warning exists; otherwise the form field deals
  // with its changes itself.
  return (
    <>
      <PortSelect label="Link Speed" field={field} disabled={disabled} {...((changeWarning || disableWarning) && { onChange })} />
      <ReasonIcon reason={changeWarning?.warningText} placement="right" />
    </>
  );
}

function DuplexField({ field, disabled }: CellProps<"duplexField">) {
  const { setValue } = useFormContext();
  // The speed's path comes from the duplex path: `lanPorts.1.duplex` gives `lanPorts.1.linkSpeed`.
  const [duplex, speed] = useWatch({ name: [field.name, field.name.replace("duplex", "linkSpeed")], exact: true });
  const options = duplexOptionsAt(speed, field);

  // A mode that this version doesn't know stays.
  const isBarred = field.options.some(({ id }) => id === duplex) && !options.some(({ id }) => id === duplex);
  // When the speed goes to one that allows only FULL, a HALF that was set is barred and FULL
  // replaces it. A mode such as CROSSED is not among the field's own options, so it is not barred.
  const replacement = isBarred ? options[0]?.id : undefined;
  // The write waits for an effect, since the form must not be changed during render. Once written,
  // the value is no longer barred and the effect has nothing left to do.
  useEffect(() => {
    if (replacement) setValue(field.name, replacement);
  }, [replacement, field.name, setValue]);

  return <PortSelect label="Duplex" field={{ ...field, options }} disabled={disabled || options.length < 2} />;
}

const fixed = { headerName: "", width: 20, align: "center", resizable: false, sortable: false } as const;

export function usePortConfigColumns(disableFields: boolean, isCardView: boolean, nameChangeHandlerWithWarning: ChangeWithWarning) {
  // A new handler rebuilds the columns, so the caller should pass a stable callback, as
  // usePortChangeWarning provides.
  return useMemo((): GridColumn<PortConfigRow>[] => {
    const cellStyle = { display: "flex", alignItems: "center", gap: 1, width: "100%", mt: isCardView ? 2 : 0 };

    function fieldColumn(field: string, header: string, flex: number, draw: (row: PortConfigRow) => ReactNode): GridColumn<PortConfigRow> {
      function renderCell({ row }: { row: PortConfigRow }) {
        // A hidden field draws null and then gets no box either, which leaves the cell empty.
        const content = draw(row);
        return content ? <Box sx={cellStyle}>{content}</Box> : null;
      }
      return { field, headerName: isCardView ? "" : header, minWidth: 200, flex, isImportant: true, sortable: false, renderCell };
    }

    // `fixed` is spread first so that a column can override it, as the number column does with its
    // width of 44. In card view that column reads `Port 3` instead of 3.
    return [
      { ...fixed, field: "id", hide: true, isKey: true },
      { ...fixed, field: "number", width: 44, isTitle: true, valueGetter: (number) => (isCardView ? `Port ${number}` : number) },
      fieldColumn("name", "Port Name", 2, (row) => <NameField field={row.nameField} disabled={disableFields} />),
      fieldColumn("linkSpeed", "Link Speed", 1, ({ linkSpeedField: field }) =>
        field.hide ? null : <LinkSpeedField field={field} disabled={disableFields} onRiskyChange={nameChangeHandlerWithWarning} />,
      ),
      fieldColumn("duplex", "Duplex", 1, ({ duplexField: field }) =>
        field.hide ? null : <DuplexField field={field} disabled={disableFields} />,
      ),
      fieldColumn("poeAllocation", "PoE Allocation", 1, ({ poeAllocField: field }) =>
        field.hide ? null : <PortSelect label="PoE Allocation" field={field} disabled={disableFields} />,
      ),
    ];
  }, [disableFields, isCardView, nameChangeHandlerWithWarning]);
}
