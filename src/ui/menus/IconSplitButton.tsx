/*
 * Adapts labels and icons to `SplitButton`, wrapping the one `handleClick` so that each option
 * reports its own label. Options are told apart by label alone.
 */
import type { ButtonProps } from "@mui/material/Button";
import type { ReactNode } from "react";
import { useIsBelow } from "../theme/useIsBelow";
import { SplitButton } from "./SplitButton";

type Props = {
  options: { label: string; icon: ReactNode }[];
  handleClick(label: string): void;
  disabled?: boolean;
  isLoading?: boolean;
  startIcon?: ReactNode;
  endIcon?: ReactNode;
  sxFirstButton?: ButtonProps["sx"];
};

/** A page's main action as a split button: filled, and with an icon for each option. */
export function IconSplitButton({ options, handleClick, ...props }: Props) {
  // Matters only for a single option, which is then drawn as text; two or more stay filled at any
  // width.
  const isNarrow = useIsBelow("md");
  return (
    <SplitButton
      {...props}
      style={isNarrow && options.length === 1 ? "text" : "contained"}
      menuButtonLabel="select-button-option"
      optionsV2={options.map(({ label, icon }) => ({ label, startIcon: icon, handleClick: () => handleClick(label) }))}
    />
  );
}
