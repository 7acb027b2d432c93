/*
 * Lets the user choose how rows are grouped, through a button with a list of radios, and shows the
 * choice as a removable chip. Neither keeps the choice: both report an id to onGroupByChange and
 * read the current one from defaultValue, so the caller must pass the new id back for it to show.
 */
import AccountTreeOutlined from "@mui/icons-material/AccountTreeOutlined";
import Button from "@mui/material/Button";
import FormControlLabel from "@mui/material/FormControlLabel";
import Popover from "@mui/material/Popover";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { useRef, useState } from "react";
import { sxList } from "~/ui/theme/sxList";
import { useIsBelow } from "../../theme/useIsBelow";
import { ChipRow } from "../filters/ChipRow";
import { useGrid } from "../GridContext";
import { doesGroup } from "../responsive/useGridGrouping";

const useGroupByProps = () => useGrid().props.slotProps?.toolbar?.groupByProps ?? {};

export function GridViewByButton({ id = "ResponsiveDataGrid-toolbar", sx }: { id?: string; sx?: SxProps<Theme> }) {
  const { options = [], defaultValue, onGroupByChange, sx: groupBySx } = useGroupByProps();
  const isPhone = useIsBelow("sm");
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  // Arrow keys choose each radio that they pass; closing then would keep the keyboard from the later ones.
  const isArrowDown = useRef(false);
  if (!options.length) return null;
  // Without a defaultValue the first option counts as chosen.
  const chosen = defaultValue ?? options[0].id;

  return (
    <>
      <Button
        id={id}
        variant="text"
        size="small"
        startIcon={<AccountTreeOutlined />}
        aria-label="View By"
        aria-haspopup="menu"
        aria-expanded={anchor ? true : undefined}
        sx={sxList(sx, groupBySx)}
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        {!isPhone && "View By"}
      </Button>
      {anchor && (
        <Popover
          open
          anchorEl={anchor}
          anchorOrigin={{ vertical: "bottom", horizontal: "left" }}
          onClose={() => setAnchor(null)}
          slotProps={{ paper: { sx: { px: 3, py: 2, bgcolor: "popover.background" } } }}
        >
          <Typography variant="caption">View By</Typography>
          <RadioGroup
            name="view-by-radio-buttons-group"
            aria-label="View By"
            value={chosen}
            onKeyDown={(event) => {
              // The key goes down before the radio changes, so onChange already finds the flag
              // set. Any other key clears it.
              isArrowDown.current = event.key.startsWith("Arrow");
              if (event.key !== "Enter") return;
              event.preventDefault();
              // The choice was reported when the radio changed, so Enter has only to close the
              // list.
              setAnchor(null);
            }}
            onKeyUp={() => {
              isArrowDown.current = false;
            }}
            onChange={(_, optionId) => {
              onGroupByChange?.(optionId);
              // A click, or the space bar, chooses and closes; an arrow key chooses and leaves the
              // list open.
              if (!isArrowDown.current) setAnchor(null);
            }}
          >
            {options.map((option) => (
              <FormControlLabel
                key={option.id}
                value={option.id}
                label={option.label}
                control={<Radio size="small" autoFocus={option.id === chosen} />}
              />
            ))}
          </RadioGroup>
        </Popover>
      )}
    </>
  );
}

export function GridViewByChip() {
  const { options = [], defaultValue, onGroupByChange } = useGroupByProps();
  // Removing the chip goes back to the first option that doesn't group, or to the first of all if
  // each one groups.
  const reset = options.find((option) => !doesGroup(option)) ?? options[0];
  const chosen = options.find(({ id }) => id === defaultValue);
  // No chip appears for the reset option itself, nor when defaultValue is unset or matches no
  // option. This also covers an empty list, where reset is undefined, so the handler below can
  // read reset.id.
  if (!chosen || chosen === reset) return null;
  return <ChipRow caption="View By:" chips={[{ label: chosen.label, onDelete: () => onGroupByChange?.(reset.id) }]} />;
}
