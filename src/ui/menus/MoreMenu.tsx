/*
 * Holds one piece of state, the clicked element, which both opens the menu and tells it where to
 * stand. A click on the button sets it; a click in the menu or a request to close clears it.
 */
import MoreVert from "@mui/icons-material/MoreVert";
import IconButton, { type IconButtonProps } from "@mui/material/IconButton";
import Menu, { type MenuProps } from "@mui/material/Menu";
import { useId, useState } from "react";
import { belowRight } from "./belowRight";

type Props = IconButtonProps & {
  "aria-label": string;
  menuProps?: Pick<MenuProps, "id" | "onKeyDown">;
  listProps?: { id?: string; dense?: boolean; "aria-labelledby"?: string };
};

/** A button of three dots, whose children are its menu's items. Any click in the menu closes it and unmounts them. */
export function MoreMenu({ menuProps, listProps, onClick, children, ...button }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement>();
  const ownListId = useId();
  // A caller's `id` replaces the generated one. `aria-controls` reads the merged value, so that it
  // names the list that is really shown.
  const list = { id: ownListId, ...listProps };
  const close = () => setAnchor(undefined);
  return (
    <>
      <IconButton
        aria-haspopup="menu"
        aria-expanded={Boolean(anchor)}
        aria-controls={anchor && list.id}
        {...button}
        onClick={(event) => {
          // The caller's handler runs first, while the menu is still unmounted on a first click.
          onClick?.(event);
          setAnchor(event.currentTarget);
        }}
      >
        <MoreVert fontSize={button.size} />
      </IconButton>
      {anchor && (
        <Menu open anchorEl={anchor} {...belowRight} {...menuProps} slotProps={{ list }} onClose={close} onClick={close}>
          {children}
        </Menu>
      )}
    </>
  );
}
