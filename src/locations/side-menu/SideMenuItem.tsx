/*
 * Draws one menu line as a link, with an optional drag handle and an arrow that folds its
 * children. The children are drawn by the same component, one level deeper and in their own order.
 * Which line is marked follows from `selected`, while each line keeps for itself whether it is
 * open.
 */
import ExpandLess from "@mui/icons-material/ExpandLess";
import Box from "@mui/material/Box";
import Collapse from "@mui/material/Collapse";
import IconButton from "@mui/material/IconButton";
import List from "@mui/material/List";
import ListItemButton from "@mui/material/ListItemButton";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { Link } from "react-router";
import { DragHandle } from "~/ui/lists/DragHandle";
import { useLocationIds } from "../useLocationIds";
import { inOrder, itemAddress, type SideMenuListItem } from "./sideMenuItems";

type Props = {
  /** The menu's. */
  id: string;
  item: SideMenuListItem;
  routeName: string;
  /**
   * The full id of the chosen item, handed down unchanged so that children can compare theirs with
   * it.
   */
  selected?: string;
  underParent?: boolean;
  /**
   * Adds the handle and indents the name to make room for it. Children do not receive it, so they
   * cannot be dragged.
   */
  isDraggable?: boolean;
  /**
   * Reveals the handle on hover. Without it, the handle still appears on keyboard focus and while
   * pressed.
   */
  reorder?: boolean;
};

// Handle and arrow lie over the link's ends, since a link may hold no button.
const lineStyle = {
  position: "relative",
  "& > button": { position: "absolute", top: 0, bottom: 0, my: "auto", height: 36, width: 36 },
  "& > .handle": { left: 0, opacity: 0, "&:focus-visible, &[aria-pressed=true]": { opacity: 1 } },
};
const markUnderPointer = { "&:hover > .handle": { opacity: 1 } };

export function SideMenuItem({ id, item, routeName, selected, underParent, isDraggable, reorder }: Props) {
  const ids = useLocationIds();
  const { name, childItems = [], isExpanded = false } = item;
  const [isOpen, setIsOpen] = useState(isExpanded);
  // The last `isExpanded` seen, kept to notice when the prop changes after the first render.
  const [wasExpanded, setWasExpanded] = useState(isExpanded);
  // Setting state during render makes React render again at once, before the children. Recording
  // the new value first ends the loop. A change to true opens the list, while a change to false
  // leaves it as it is, so a list the user has opened stays open.
  if (wasExpanded !== isExpanded) {
    setWasExpanded(isExpanded);
    if (isExpanded) setIsOpen(true);
  }
  // An exact match: with "a/b" chosen, the child "a/b" is marked and its parent "a" is not.
  const isSelected = item.id === selected;
  const hasChildren = childItems.length > 0;

  // A click on the link only ever opens the children, while the arrow toggles them without
  // navigating.
  return (
    <>
      <Box sx={[lineStyle, Boolean(reorder) && markUnderPointer]}>
        <ListItemButton
          id={`${id}_item_${item.id}`}
          component={Link}
          to={itemAddress(ids, routeName, item.id)}
          selected={isSelected}
          aria-current={isSelected ? "page" : undefined}
          sx={{ minHeight: 40, borderRadius: 1, pl: underParent || isDraggable ? 6 : 3, pr: hasChildren ? 7 : 2 }}
          onClick={() => setIsOpen(true)}
        >
          <Typography
            id={`${id}_item_text_${item.id}`}
            noWrap
            title={name}
            sx={isSelected ? { color: "ink.primary", fontWeight: 500 } : {}}
          >
            {name}
          </Typography>
        </ListItemButton>
        {isDraggable && <DragHandle id={`${id}_item_icon_${item.id}`} className="handle" aria-label={`Reorder ${name}`} />}
        {hasChildren && (
          <IconButton
            size="small"
            aria-label={`Pages of ${name}`}
            aria-expanded={isOpen}
            sx={{ right: 4 }}
            onClick={() => setIsOpen(!isOpen)}
          >
            <ExpandLess
              fontSize="small"
              color={isSelected ? "primary" : undefined}
              sx={{ transition: "rotate 150ms", rotate: isOpen ? "0deg" : "180deg" }}
            />
          </IconButton>
        )}
      </Box>
      {hasChildren && (
        <Collapse in={isOpen} unmountOnExit>
          <List disablePadding>
            {inOrder(childItems).map((child) => (
              <li key={child.id}>
                <SideMenuItem underParent id={id} item={child} routeName={routeName} selected={selected} />
              </li>
            ))}
          </List>
        </Collapse>
      )}
    </>
  );
}
