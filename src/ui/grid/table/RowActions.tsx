/*
 * Splits a row's actions, by their `showInMenu`, between buttons in the cell and a "More" menu,
 * whose button appears only if some action belongs there. Pressing that button stores it as the
 * anchor, which opens the menu; closing the menu or choosing an enabled entry clears it.
 */
import MoreVert from "@mui/icons-material/MoreVert";
import IconButton from "@mui/material/IconButton";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { useState } from "react";
import { belowRight } from "~/ui/menus/belowRight";
import { isRemoval } from "~/ui/menus/removalEntry";
import { sxList } from "~/ui/theme/sxList";
import { Explanation } from "../../text/Explanation";
import type { GridAction } from "../GridColumn";

export function RowActions({ actions, tabIndex }: { actions: GridAction[]; tabIndex: number }) {
  // Both the menu's place and its open state: while this is null, no menu is mounted.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  // Both lists keep the order of `actions`. The label is the React key in each, so two actions in
  // the same list need different labels.
  const inRow = actions.filter((action) => !action.showInMenu);
  const inMenu = actions.filter((action) => action.showInMenu);
  return (
    <>
      {inRow.map(({ label, icon, showInMenu: _, disabledReason: _reason, ...button }) => (
        <IconButton key={label} size="small" aria-label={label} title={label} tabIndex={tabIndex} {...button}>
          {icon}
        </IconButton>
      ))}
      {inMenu.length > 0 && (
        <IconButton
          size="small"
          aria-label="More"
          aria-haspopup="menu"
          tabIndex={tabIndex}
          onClick={(event) => setAnchor(event.currentTarget)}
        >
          <MoreVert fontSize="small" />
        </IconButton>
      )}
      {anchor && (
        <Menu open anchorEl={anchor} {...belowRight} onClose={() => setAnchor(null)}>
          {inMenu.map(
            ({
              id,
              label,
              icon,
              onClick,
              disabled,
              disabledReason,
              color = isRemoval(label) ? "error" : "inherit",
              sx,
              "data-testid": testId,
            }) => (
              <Explanation key={label} describeChild title={disabled && disabledReason}>
                <MenuItem
                  style={{ pointerEvents: "auto" }}
                  id={id}
                  data-testid={testId}
                  disabled={disabled}
                  sx={sxList(color !== "inherit" && { color: `ink.${color}`, "& .MuiListItemIcon-root": { color: "inherit" } }, sx)}
                  onClick={(event) => {
                    // Disabled entries still take pointer events, so that hovering can show the
                    // reason. A press on one therefore arrives here and has to be dropped; the
                    // menu stays open.
                    if (disabled) return;
                    // Closing comes first, so it does not depend on what the action does.
                    setAnchor(null);
                    onClick?.(event);
                  }}
                >
                  {icon && <ListItemIcon>{icon}</ListItemIcon>}
                  {label}
                </MenuItem>
              </Explanation>
            ),
          )}
        </Menu>
      )}
    </>
  );
}
