/*
 * Joins a button, a popup list and a context through which the entries can close that list.
 * `usePopupList` holds the open state, and both the button and `toggleMenu` act on it.
 */
import MoreVertIcon from "@mui/icons-material/MoreVert";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import { keyframes } from "@mui/material/styles";
import { createContext, type ReactNode, useId } from "react";
import { standardEasing } from "../theme/ThemeTokens";
import { PopupList, usePopupList } from "./PopupList";

/**
 * The empty default lets a `MenuItem` outside a `Menu` be clicked without an error.
 */
export const MenuContext = createContext({ toggleMenu() {} });

type Props = {
  id?: string;
  /** The side towards which the list opens. */
  anchor?: "left" | "right" | "none";
  menuHeader?: ReactNode;
  /** Stands before the button. */
  content?: ReactNode;
  className?: string;
  children?: ReactNode;
};

/**
 * In left-to-right text `bottom-end` lines up the right edges of list and button, so a wider list
 * grows to the left.
 */
const placements = { left: "bottom-end", right: "bottom-start", none: "bottom" } as const;
/**
 * Without a `to` step the browser fades to the element's own opacity.
 */
const fadeIn = keyframes({ from: { opacity: 0 } });
const listStyle = {
  minWidth: "10rem",
  maxHeight: "20rem",
  overflowY: "auto",
  bgcolor: "surface.menu",
  border: 1,
  borderColor: "divider",
  animation: `${fadeIn} 0.5s ${standardEasing}`,
};

/** The older kit's "More Actions" button with its `MenuItem`s. They stay mounted while it is closed. */
export function Menu({ id, anchor = "left", menuHeader, content, className, children }: Props) {
  const popup = usePopupList(useId());
  // While the list is open this closes it; otherwise it does what a click on the button does.
  const toggleMenu = popup.isOpen ? popup.close : popup.buttonProps.onClick;

  return (
    <Box className={className} sx={{ display: "inline-flex", alignItems: "center", gap: 1 }}>
      {content}
      <IconButton
        {...popup.buttonProps}
        id={id && `${id}__menuTitle`}
        aria-label="More Actions"
        sx={popup.isOpen ? { color: "primary.main", bgcolor: "action.selected" } : undefined}
      >
        <MoreVertIcon />
      </IconButton>
      <PopupList
        popup={popup}
        placement={placements[anchor]}
        disablePortal
        keepMounted
        header={menuHeader}
        sx={{ zIndex: "modal" }}
        paperProps={{ className: "Menu__popoutList", sx: listStyle }}
      >
        <MenuContext value={{ toggleMenu }}>{children}</MenuContext>
      </PopupList>
    </Box>
  );
}
