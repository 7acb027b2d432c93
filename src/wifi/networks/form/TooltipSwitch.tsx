/*
 * Puts an icon that gives the tooltip's reason beside a form switch, on its right or, on narrow
 * screens, below.
 */
import Stack from "@mui/material/Stack";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { FormField } from "~/ui/form/FormField";
import { useIsBelow } from "~/ui/theme/useIsBelow";

type Props = {
  label: string;
  name: string;
  tooltip?: string;
  disabled?: boolean;
  /** Replaces the update of the form's value. */
  onChange?(isOn: boolean): void;
};

/**
 * `onChange` is handed on only when given, since its presence replaces the field's own update; the
 * caller gets the new state without the event.
 */
export function TooltipSwitch({ label, name, tooltip, disabled, onChange }: Props) {
  const isNarrow = useIsBelow("md");
  return (
    <Stack direction="row" sx={{ alignItems: "center" }}>
      <FormField
        type="switch"
        {...{ label, name, disabled }}
        {...(onChange && { onChange: (_: unknown, isOn: boolean) => onChange(isOn) })}
      />
      <ReasonIcon reason={tooltip} placement={isNarrow ? "bottom" : "right"} />
    </Stack>
  );
}
