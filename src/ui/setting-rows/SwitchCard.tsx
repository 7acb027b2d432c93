/*
 * Shows a title, a text and a switch whose value lives in the form. `useFormField` supplies the
 * value, and a click goes back through `field.setValue`, so nothing is stored here. The caller's
 * `onChange` is given to that hook instead of the switch.
 */
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { type ComponentProps, type ReactNode, useId } from "react";
import { type FieldRules, useFormField } from "../form/useFormField";
import { ToggleRow } from "./ToggleRow";

/**
 * Of the remaining div props, `id` goes to the switch and the others to the row. The children are
 * drawn below the row, outside its grid.
 */
type Props = Omit<ComponentProps<"div">, "title" | "onChange"> & {
  name: string;
  rules?: FieldRules;
  title?: ReactNode;
  description?: ReactNode;
  /** Replaces the description, as an error. */
  helperText?: ReactNode;
  disabled?: boolean;
  onChange?: (isOn: boolean) => void;
};

/** A toggle row bound to a field of the enclosing `FormV2`. */
export function SwitchCard({
  id,
  name,
  rules,
  defaultChecked,
  title,
  description,
  helperText,
  disabled,
  onChange,
  children,
  ...rowProps
}: Props) {
  // The title's element names the switch, which also works when the title is a node and not a
  // string.
  const titleId = useId();
  const [field] = useFormField(
    { name, validation: rules, defaultValue: defaultChecked, disabled, onValueChange: onChange },
    false as boolean,
  );
  // An absent value counts as off, so the switch is controlled from the first render.
  const isOn = Boolean(field.value);

  return (
    <>
      <ToggleRow {...rowProps} data-checked={isOn}>
        <div>
          <Typography id={titleId} variant="subtitle1">
            {title}
          </Typography>
          <Typography component="div" variant="body2" color={helperText ? "error" : "textPrimary"}>
            {helperText || description}
          </Typography>
        </div>
        <Switch
          id={id}
          name={name}
          checked={isOn}
          disabled={field.disabled}
          slotProps={{ input: { ref: field.ref, role: "switch", "aria-labelledby": titleId } }}
          onBlur={field.onBlur}
          onChange={(_event, next) => field.setValue(next)}
        />
      </ToggleRow>
      {children}
    </>
  );
}
