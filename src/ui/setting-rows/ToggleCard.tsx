/*
 * Draws a switch of the older kit, either alone or in a row with texts and an optional further
 * control. The row needs to know whether the switch is on for its coloured edge, so the card keeps
 * a copy of the last change beside the switch.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { useFollowingState } from "../fields/useFollowingState";
import { LegacySwitch, type LegacySwitchProps } from "../older/fields/LegacySwitch";
import { colors } from "../theme/ThemeTokens";
import { ToggleRow } from "./ToggleRow";

type Props = LegacySwitchProps & {
  /** "toggle" draws the switch alone. */
  variant?: "card" | "toggle";
  title?: ReactNode;
  description?: ReactNode;
  noBorder?: boolean;
  customControl?: ReactNode;
  children?: ReactNode;
};

/** In a `LegacyForm`, cards without a `name` share one entry: name them when there are several. */
export function ToggleCard({
  variant = "card",
  title,
  description,
  noBorder,
  customControl,
  children,
  className,
  onChange,
  ...switchProps
}: Props) {
  // This copy serves the row's edge alone and is not handed to the switch. A given `checked`
  // outranks it, even when false: with `checked` false and a copy of true, the edge stays unlit.
  const [ownChecked, setOwnChecked] = useFollowingState(Boolean(switchProps.defaultChecked));
  const isCard = variant === "card";

  // The label stands before the spread, so a caller's `ariaLabel` replaces it; the name stands
  // after it, so the fallback holds even for an explicit undefined.
  const toggle = (
    <LegacySwitch
      ariaLabel={typeof title === "string" ? title : undefined}
      {...switchProps}
      name={switchProps.name ?? "applyToAllLocations"}
      className={isCard ? undefined : className}
      onChange={(isOn) => {
        setOwnChecked(isOn);
        onChange?.(isOn);
      }}
    />
  );
  // Alone, the switch takes the `className` itself and the title serves only as its label. The
  // description, the children and `customControl` are not drawn.
  if (!isCard) return toggle;

  return (
    <ToggleRow
      className={className}
      data-checked={switchProps.checked ?? ownChecked}
      sx={{ alignItems: description ? "start" : "center", borderBottom: noBorder ? "none" : undefined }}
    >
      <div>
        {title && (
          <Typography variant="h5" color="primary">
            {title}
          </Typography>
        )}
        {description && (
          <Typography component="div" variant="body2" sx={{ color: colors.gray.dark }}>
            {description}
          </Typography>
        )}
        {children}
      </div>
      <Box sx={{ display: "flex", alignItems: "center", justifyContent: "end" }}>
        {toggle}
        {customControl}
      </Box>
    </ToggleRow>
  );
}
