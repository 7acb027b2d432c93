/*
 * Offers actions for the selected rows: a select on wide screens, a row of icon buttons on narrow
 * ones. The options and the handler come from the toolbar's slot props, and nothing shows without
 * both a selection and an option. A narrow button applies its action on click. The select waits
 * for "Apply", unless a feature flag makes the choice itself the trigger; either way the chosen
 * option's id goes to onClickApply.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import Tooltip from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { sxList } from "~/ui/theme/sxList";
import { useIsBelow } from "../../theme/useIsBelow";
import type { BulkActionOption, BulkActionsProps } from "../DataGridProps";
import { useGrid } from "../GridContext";

export function useGridBulkActions() {
  const { props, selected } = useGrid();
  const { options = [], ...bulkActions } = props.slotProps?.toolbar?.bulkActionsProps ?? {};
  // The selection is compared with zero here so that other parts of the toolbar can make room by
  // the same rule as the actions appear.
  return { ...bulkActions, options, isVisible: selected.size > 0 && options.length > 0 };
}

export function GridBulkActions() {
  const { isVisible, options, defaultValue, onClickApply, applyButtonDisabled, sx } = useGridBulkActions();
  const isNarrow = useIsBelow("md");
  const [autoTriggerBulkAction] = useSplitTreatment(FeatureFlag.uiAutoTriggerBulkAction);
  // Must stay below the hooks, since React needs the same hooks on each render, whether or not the
  // actions show.
  if (!isVisible) return null;
  if (!isNarrow)
    return (
      <GridBulkActionSelect
        {...{ options, defaultValue, sx, applyButtonDisabled, autoTriggerBulkAction }}
        onSelectedAction={onClickApply}
      />
    );

  return (
    <Box sx={{ display: "flex", flexWrap: "wrap", alignItems: "center", gap: 1 }}>
      <Typography variant="caption">Actions:</Typography>
      {options.map(({ id, label, icon, disabled, disabledReason }) => (
        <Tooltip key={id} describeChild title={disabled && disabledReason ? `${label}: ${disabledReason}` : label}>
          {/* A disabled button hears neither pointer nor touch. */}
          <span>
            <IconButton
              id={`responsive-data-grid__bulk-action-${id}`}
              size="small"
              color="primary"
              aria-label={label}
              disabled={disabled}
              onClick={() => onClickApply?.(id)}
            >
              {icon ?? label}
            </IconButton>
          </span>
        </Tooltip>
      ))}
    </Box>
  );
}

/** The label is as faint as that of another disabled entry, and its reason can be read. */
const explained = {
  flexDirection: "column",
  alignItems: "start",
  maxWidth: 300,
  whiteSpace: "normal",
  color: "text.disabled",
  "&.Mui-disabled": { opacity: 1 },
  "& > *": { color: "text.secondary" },
};

type SelectProps = Pick<BulkActionsProps, "defaultValue" | "sx" | "applyButtonDisabled"> & {
  options: BulkActionOption[];
  onSelectedAction?(optionId: string): void;
  /** A choice is applied at once, without "Apply". */
  autoTriggerBulkAction?: boolean;
};

/**
 * Keeps the choice that waits for "Apply". With autoTriggerBulkAction nothing waits: the value
 * stays empty, the button is left out, and choose calls onSelectedAction directly.
 */
export function GridBulkActionSelect(props: SelectProps) {
  const { options, defaultValue = "", sx, applyButtonDisabled, onSelectedAction, autoTriggerBulkAction } = props;
  // The default is read on the first render alone; a later defaultValue does not replace what is
  // chosen.
  const [action, setAction] = useState(autoTriggerBulkAction ? "" : defaultValue);
  // Held here rather than inside the select, so that choose can tell a pick from the open list
  // from a key pressed on the closed field.
  const [isOpen, setIsOpen] = useState(false);
  // Drops a choice whose option has gone or become disabled, as well as a default that matches no
  // usable option, so "Apply" can't send it. Setting state while rendering makes React render
  // again at once; the check for a non-empty action ends that after one round.
  if (action && !options.some(({ id, disabled }) => id === action && !disabled)) setAction("");

  function choose(optionId: string) {
    // An applied choice is not kept, since a select stays silent when the same entry is chosen again.
    if (!autoTriggerBulkAction) setAction(optionId);
    // A closed select takes any typed letter for a choice; a stray key must not start an action.
    else if (isOpen) onSelectedAction?.(optionId);
  }

  return (
    // No form of its own: the grid may stand in one.
    <Box sx={sxList({ display: "flex", gap: 1, flex: "0 1 300px", minWidth: 0 }, sx)}>
      <TextField
        select
        id="responsive-data-grid__bulk-actions-select"
        name="action"
        label="Bulk Actions"
        value={action}
        slotProps={{ select: { open: isOpen, onOpen: () => setIsOpen(true), onClose: () => setIsOpen(false) } }}
        onChange={({ target }) => choose(target.value)}
      >
        {options.map(({ id, label, disabled, disabledReason }) => (
          <MenuItem key={id} value={id} disabled={disabled} sx={disabled && disabledReason ? explained : undefined}>
            {label}
            {disabled && disabledReason && <Typography variant="body2">{disabledReason}</Typography>}
          </MenuItem>
        ))}
      </TextField>
      {!autoTriggerBulkAction && (
        <Button
          id="responsive-data-grid__bulk-actions-submit"
          variant="outlined"
          sx={{ flex: "none" }}
          disabled={!action || applyButtonDisabled}
          onClick={() => onSelectedAction?.(action)}
        >
          Apply
        </Button>
      )}
    </Box>
  );
}
