/*
 * Puts a switch into a narrow list row and labels it with the row's title. It keeps no state:
 * `toggle` receives the wanted value, and the switch moves once `checked` follows.
 */
import Switch from "@mui/material/Switch";
import { ControlListRow, type ControlListRowProps } from "./ControlListRow";

type Props = Omit<ControlListRowProps, "children" | "isNarrow"> & {
  checked?: boolean;
  toggle(checked: boolean): void;
  isDisabled?: boolean;
};

export function ToggleListRow({ checked = false, toggle, isDisabled = false, ...row }: Props) {
  return (
    <ControlListRow {...row} isNarrow>
      <Switch
        checked={checked}
        disabled={isDisabled}
        onChange={(_event, isOn) => toggle(isOn)}
        slotProps={{ input: { "aria-label": row.title } }}
      />
    </ControlListRow>
  );
}
