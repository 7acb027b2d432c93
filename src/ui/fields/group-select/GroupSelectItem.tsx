/*
 * Draws one tile as a label around an invisible checkbox, so that a click on the tile toggles it
 * and the keyboard still reaches it. The tick is held by the parent: `selected` comes in, and a
 * change only reports `index` back. Border, background and focus ring follow the input's own state
 * through `:has`.
 */
import { styled } from "@mui/material/styles";
import type { ComponentProps, MouseEvent, ReactNode } from "react";
import { FontIcon } from "~/ui/icons/FontIcon";

/**
 * Both names exist on a native input with other types, so they are left out before being declared
 * anew.
 */
interface Props extends Omit<ComponentProps<"input">, "content" | "onChange"> {
  content: ReactNode;
  disabledContent?: ReactNode;
  /**
   * The place among the shown tiles, which lets the parent serve them all with one handler.
   */
  index: number;
  selected?: boolean;
  onChange: (index: number) => void;
}

const Tile = styled("label")(({ theme: { palette, spacing, shape } }) => ({
  position: "relative",
  display: "flex",
  alignItems: "center",
  gap: spacing(2),
  padding: spacing(2),
  border: `1px solid ${palette.divider}`,
  borderRadius: shape.borderRadius,
  color: palette.text.primary,
  cursor: "pointer",
  "& > input": { position: "absolute", opacity: 0 },
  "&:has(> input:checked)": { borderColor: palette.primary.main, background: palette.background.accent },
  "&:has(> input:focus-visible)": { outline: `2px solid ${palette.primary.main}` },
  "&:has(> input:disabled)": { color: palette.text.secondary, background: palette.action.hover, cursor: "default" },
}));

/**
 * Without `minWidth: 0` a flex child would not shrink below its longest word.
 */
const Content = styled("div")({ flex: 1, minWidth: 0, overflowWrap: "anywhere" });

/** A label leaves native controls their clicks by itself, but not those that are controls only by their role. */
function spareControls({ target, currentTarget, nativeEvent }: MouseEvent) {
  const control = target instanceof Element && target.closest("[role=button], [role=combobox], [role=slider], [role=switch]");
  // `closest` may climb past the tile, hence `contains`. Native controls are exempt because
  // cancelling their click would stop a link or a nested checkbox from working. The event still
  // travels on, so the control's own handler runs.
  if (control && currentTarget.contains(control) && !control.matches("a, button, input")) nativeEvent.preventDefault();
}

export function GroupSelectItem({ content, disabled = false, disabledContent, index, selected = false, onChange, ...inputProps }: Props) {
  return (
    <Tile onClickCapture={spareControls}>
      <input {...inputProps} type="checkbox" checked={selected} disabled={disabled} onChange={() => onChange(index)} />
      <Content>{content}</Content>
      {disabled ? (
        disabledContent
      ) : (
        <FontIcon variant={selected ? "check-round" : "add"} size="xx-large" color={selected ? "primary" : "gray"} />
      )}
    </Tile>
  );
}
