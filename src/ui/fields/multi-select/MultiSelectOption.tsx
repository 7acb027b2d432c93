/*
 * Draws one row of the multi-select list: checkbox, label, a warning if an option with an error is
 * checked, and secondary text. The checkbox is for display: it is hidden from assistive technology
 * and skipped by Tab, while the row carries `aria-selected` and the handlers from `rowProps`. The
 * "Select all" row also sticks to the top, with a background that depends on whether it is
 * checked.
 */
import CheckBox from "@mui/icons-material/CheckBox";
import CheckBoxOutlineBlank from "@mui/icons-material/CheckBoxOutlineBlank";
import IndeterminateCheckBox from "@mui/icons-material/IndeterminateCheckBox";
import WarningAmber from "@mui/icons-material/WarningAmber";
import Box from "@mui/material/Box";
import Checkbox from "@mui/material/Checkbox";
import type { Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { HTMLAttributes } from "react";
import { isSelectAll, type SelectOption } from "./selection";

interface Props extends HTMLAttributes<HTMLElement> {
  option: SelectOption;
  checked: boolean;
  indeterminate: boolean;
  dense: boolean;
  /**
   * The row is then a `div` instead of an `li`.
   */
  inGroup: boolean;
}

// Opaque, since the other rows scroll by underneath.
const selectAllBackgrounds = {
  light: { full: ["rgb(238,244,250)", "rgb(229,238,247)"], notFull: ["white", "rgb(245,245,245)"] },
  dark: { full: ["rgb(50,83,101)", "rgb(58,94,115)"], notFull: ["rgb(32,60,73)", "rgb(49,75,87)"] },
};

/**
 * Returns a theme callback for `sx`, because the colours depend on light or dark mode. Each pair
 * holds the resting colour, then the focused one. The four ampersands outrank the three in
 * `rowStyle`.
 */
const selectAllStyle = (isFull: boolean) => (theme: Theme) => {
  const [resting, focused] = selectAllBackgrounds[theme.palette.mode][isFull ? "full" : "notFull"];
  return { position: "sticky", top: -10, zIndex: 2, "&&&&": { bgcolor: resting, "&.Mui-focused": { bgcolor: focused } } };
};

export function MultiSelectOption({ option, checked, indeterminate, dense, inGroup, ...rowProps }: Props) {
  // A `value` of 0 or an empty string still counts; only null or undefined falls back to the id.
  const testId = `MultiSelectOption-${option.value ?? option.id}`;
  // Repeating the ampersand raises the specificity, so these win over list styles with fewer
  // classes.
  const rowStyle = { '&&&[aria-disabled="true"]': { opacity: 0.5 }, "&&&": dense ? { py: 0.25, minHeight: 36 } : {} };

  return (
    <Box
      {...rowProps}
      component={inGroup ? "div" : "li"}
      aria-selected={checked}
      data-testid={testId}
      sx={[rowStyle, isSelectAll(option) && selectAllStyle(checked)]}
    >
      <Box data-testid={`${testId}-box`} sx={{ display: "flex", alignItems: "center", gap: 1, width: "100%" }}>
        <Checkbox
          aria-hidden
          tabIndex={-1}
          checked={checked}
          indeterminate={indeterminate}
          icon={<CheckBoxOutlineBlank />}
          checkedIcon={<CheckBox />}
          indeterminateIcon={<IndeterminateCheckBox />}
          sx={{ p: dense ? 0.5 : 1, "& svg": { fontSize: "1.25rem" } }}
        />
        <Typography component="span" sx={{ minWidth: "50%", overflowWrap: "anywhere" }}>
          {option.label}
        </Typography>
        {option.hasError && checked && <WarningAmber color="warning" fontSize="small" titleAccess="Warning" />}
        {option.secondaryText && (
          <Typography component="span" color="textSecondary" sx={{ ml: "auto", fontSize: 12, textAlign: "right" }}>
            {option.secondaryText}
          </Typography>
        )}
      </Box>
    </Box>
  );
}
