import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { type ComponentProps, type ReactNode, useId } from "react";
import { type UseControllerProps, useController } from "react-hook-form";
import { ToggleRow } from "./ToggleRow";

type Props = Omit<ComponentProps<"div">, "title" | "onChange"> & {
  name: string;
  rules?: UseControllerProps["rules"];
  title?: ReactNode;
  description?: ReactNode;
  /** Replaces the description, as an error. */
  helperText?: ReactNode;
  disabled?: boolean;
  onChange?: (isOn: boolean) => void;
};

/** A toggle row bound to a field of the enclosing `FormV2`. */
export function SwitchCard({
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
  const titleId = useId();
  const { field } = useController({ name, rules, defaultValue: defaultChecked });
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
          name={name}
          checked={isOn}
          disabled={disabled}
          slotProps={{ input: { ref: field.ref, role: "switch", "aria-labelledby": titleId } }}
          onBlur={field.onBlur}
          onChange={(_event, next) => {
            field.onChange(next);
            onChange?.(next);
          }}
        />
      </ToggleRow>
      {children}
    </>
  );
}
