/*
 * Draws a settings row with a title, an optional subtitle and a switch that takes its accessible
 * name from the title. The row keeps no state: a click goes out through `onChange`, and the switch
 * moves when the caller passes a new `checked`.
 */
import Box from "@mui/material/Box";
import Switch, { type SwitchProps } from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { type ReactNode, useId } from "react";
import { useFormContext } from "react-hook-form";
import { useFormField } from "~/ui/form/useFormField";
import { colors } from "~/ui/theme/ThemeTokens";

type Props = Pick<SwitchProps, "checked" | "onChange" | "name" | "disabled"> & {
  title: ReactNode;
  subtitle?: ReactNode;
  type?: "ptzDisplay";
};

const rowStyle = { display: "flex", alignItems: "center", justifyContent: "space-between", gap: 3, py: 2 };
const boxedStyle = { px: 3, border: `1px solid ${colors.gray.mid}`, borderRadius: 2 };
const indentedStyle = { ml: 3, borderBottom: 1, borderColor: "divider" };

/** Shows `checked` and only tells `onChange`. Inside a form it declares the field `name`, which the caller keeps in step. */
export function ConfigurationToggleRow({ title, subtitle, type, name, checked = false, ...switchProps }: Props) {
  const titleId = useId();
  // The form context is null outside a form, and there the row works as a plain switch.
  const isInForm = Boolean(useFormContext());
  return (
    <Box sx={[rowStyle, type === "ptzDisplay" ? boxedStyle : indentedStyle]}>
      <div>
        <Typography id={titleId} variant="h5" color="primary">
          {title}
        </Typography>
        {subtitle && (
          <Typography component="div" variant="subtitle1">
            {subtitle}
          </Typography>
        )}
      </div>
      <Switch name={name} checked={checked} {...switchProps} slotProps={{ input: { "aria-labelledby": titleId } }} />
      {isInForm && name && <DeclaredField name={name} />}
    </Box>
  );
}

/**
 * Renders nothing and exists for its hook. Hooks can't be called conditionally, but a component
 * can be mounted conditionally, so `useFormField` runs only where there is a form and a name.
 */
function DeclaredField({ name }: { name: string }) {
  useFormField({ name }, false);
  return null;
}
