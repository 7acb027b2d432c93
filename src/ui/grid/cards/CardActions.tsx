/*
 * Draws the actions of one row on its card. Those without `showInMenu` become icon buttons on the
 * card itself, the others text buttons in a dialog behind the menu button. The list is split
 * first, then each action goes through the `Action` component handed in, which is CardAction or a
 * wrapper around it. The dialog's state lives here, and a click that bubbles up from an entry
 * closes it.
 */
import MoreVert from "@mui/icons-material/MoreVert";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { type ComponentType, useState } from "react";
import { isRemoval } from "~/ui/menus/removalEntry";
import { sxList } from "~/ui/theme/sxList";
import { Explanation } from "../../text/Explanation";
import type { CardActionProps, GridAction } from "../GridColumn";

export function CardAction({
  id,
  label,
  icon,
  onClick,
  disabled,
  disabledReason,
  showInMenu,
  color,
  sx,
  "data-testid": testId,
}: GridAction) {
  // An icon alone has no readable text, so the label becomes the accessible name.
  if (!showInMenu) {
    return (
      <IconButton {...{ id, onClick, disabled, sx }} data-testid={testId} size="small" aria-label={label} color={color ?? "primary"}>
        {icon}
      </IconButton>
    );
  }
  const look = { justifyContent: "flex-start", textTransform: "none", px: 3, py: 1.5 };
  const button = (
    <Button
      {...{ id, onClick, disabled }}
      data-testid={testId}
      variant="text"
      color={color ?? (isRemoval(label) ? "error" : "inherit")}
      startIcon={icon}
      sx={sxList(look, sx)}
    >
      {label}
    </Button>
  );
  // Only an action that is both disabled and has a reason gets the wrapper; a disabled one without
  // a reason stays a bare button.
  if (!disabled || !disabledReason) return button;
  // A disabled button hears no touch, and the one that asks for the reason must not close the menu.
  return (
    <Explanation describeChild title={disabledReason}>
      <Stack onClick={(event) => event.stopPropagation()}>{button}</Stack>
    </Explanation>
  );
}

type Props<Row> = { row: Row; actions: GridAction[]; Action: ComponentType<CardActionProps<Row>>; hasMenu?: boolean };

export function CardActions<Row>({ row, actions, Action, hasMenu }: Props<Row>) {
  // Once opened the menu stays mounted: a wrapped action may still have a request or a dialog of its own under way.
  const [menu, setMenu] = useState<"unopened" | "open" | "closed">("unopened");
  // The label serves as React key, so labels must be unique among the actions on the card and
  // among those in the menu.
  const draw = (action: GridAction) => <Action key={action.label} {...action} row={row} />;
  // Without `hasMenu` nothing opens the dialog, so these entries then cannot be reached from the
  // card.
  const inMenu = actions.filter(({ showInMenu }) => showInMenu);
  const close = () => setMenu("closed");

  // An entry's own `onClick` runs before the stack's `close`, because the click bubbles outwards;
  // a handler that stops it leaves the menu open.
  return (
    <>
      {actions.filter(({ showInMenu }) => !showInMenu).map(draw)}
      {hasMenu && (
        <IconButton size="small" aria-label="More" aria-haspopup="dialog" disabled={!inMenu.length} onClick={() => setMenu("open")}>
          <MoreVert />
        </IconButton>
      )}
      {menu !== "unopened" && (
        <Dialog keepMounted open={menu === "open"} maxWidth="xs" onClose={close} slotProps={{ paper: { "aria-label": "Actions" } }}>
          <Stack sx={{ minWidth: 240, py: 1 }} onClick={close}>
            {inMenu.map(draw)}
          </Stack>
        </Dialog>
      )}
    </>
  );
}
