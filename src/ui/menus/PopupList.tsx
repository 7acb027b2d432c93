import ClickAwayListener from "@mui/material/ClickAwayListener";
import MenuList, { type MenuListProps } from "@mui/material/MenuList";
import Paper, { type PaperProps } from "@mui/material/Paper";
import Popper, { type PopperProps } from "@mui/material/Popper";
import { type KeyboardEvent, type ReactNode, useRef, useState } from "react";
import { floatingEdge } from "../theme/floatingEdge";
import { sxList } from "../theme/sxList";

/** The state of a list that drops from a button. Spread `buttonProps` on that button. */
export function usePopupList(listId: string) {
  const [isOpen, setIsOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  return {
    listId,
    isOpen,
    button,
    /** Closes and leaves the focus where the user put it. */
    dismiss: () => setIsOpen(false),
    close() {
      setIsOpen(false);
      button.current?.focus();
    },
    buttonProps: {
      ref: button,
      "aria-haspopup": "menu" as const,
      "aria-controls": isOpen ? listId : undefined,
      "aria-expanded": isOpen || undefined,
      onClick: () => setIsOpen(!isOpen),
    },
  };
}

type Props = Pick<PopperProps, "placement" | "disablePortal" | "keepMounted" | "sx"> & {
  popup: ReturnType<typeof usePopupList>;
  /** What the list lines up with, when that is not the button. */
  anchor?: HTMLElement | null;
  header?: ReactNode;
  paperProps?: PaperProps;
  listProps?: MenuListProps;
  children: ReactNode;
};

// Placed against the window, so that no scrolling table or card cuts the list off.
const popperOptions = { strategy: "fixed" } as const;
const modifiers = ["flip", "preventOverflow"].map((name) => ({ name, options: { altBoundary: false, padding: 6 } }));

export function PopupList({ popup, anchor, header, paperProps, listProps, children, ...popperProps }: Props) {
  function closeByKey(event: KeyboardEvent) {
    if (!popup.isOpen || (event.key !== "Escape" && event.key !== "Tab")) return;
    // A dialog around the list stays open.
    event.stopPropagation();
    event.preventDefault();
    popup.close();
  }

  function closeFromOutside({ target }: Event) {
    if (!popup.button.current?.contains(target as Node)) popup.dismiss();
  }

  return (
    <Popper
      open={popup.isOpen}
      anchorEl={anchor ?? popup.button.current}
      role="presentation"
      {...{ popperOptions, modifiers }}
      {...popperProps}
    >
      {/* Presses, not clicks: many buttons keep their click to themselves. */}
      <ClickAwayListener mouseEvent={popup.isOpen && "onPointerDown"} touchEvent={false} onClickAway={closeFromOutside}>
        <Paper elevation={4} onKeyDown={closeByKey} {...paperProps} sx={sxList(paperProps?.sx, floatingEdge)}>
          {header}
          <MenuList id={popup.listId} autoFocusItem={popup.isOpen} {...listProps}>
            {children}
          </MenuList>
        </Paper>
      </ClickAwayListener>
    </Popper>
  );
}
