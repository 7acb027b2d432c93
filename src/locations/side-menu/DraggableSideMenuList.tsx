import Box from "@mui/material/Box";
import List from "@mui/material/List";
import { useState } from "react";
import type { Drop } from "~/ui/lists/DragArea";
import { DragList } from "~/ui/lists/DragList";
import { SideMenuItem } from "./SideMenuItem";
import { inOrder, type SideMenuListItem } from "./sideMenuItems";

export type ReorderProps = {
  /** Makes the items draggable. Gets the moved item with its new `order`, from 1; the list shows that order until this has settled. */
  onDragEnd?: (moved: SideMenuListItem) => Promise<unknown>;
  /** Shows the drag mark under the pointer. */
  reorder?: boolean;
};

// Each choice opens a page at its top. A long list scrolls by itself, below the 210 px of bars and tabs, so that the choice stays in sight.
const scrollsByItself = { maxHeight: "max(400px, 100dvh - 210px)", overflowY: "auto" };

type Props = ReorderProps & { id: string; listItems: SideMenuListItem[]; selected?: string; routeName: string };

export function DraggableSideMenuList({ id, listItems, onDragEnd, ...itemProps }: Props) {
  const [dropped, setDropped] = useState<SideMenuListItem[]>();
  const items = dropped ?? inOrder(listItems.filter(({ isChild }) => !isChild));

  async function move(reordered: SideMenuListItem[], { newIndex }: Drop) {
    setDropped(reordered);
    await onDragEnd?.({ ...reordered[newIndex], order: newIndex + 1 });
    setDropped((latest) => (latest === reordered ? undefined : latest));
  }

  return (
    <Box component="nav" aria-label={`main ${id}`} sx={scrollsByItself}>
      {onDragEnd ? (
        <DragList id={id} items={items} getId={(item) => `draggable-room-${item.id}`} onReorder={move}>
          {(item) => <SideMenuItem id={id} item={item} isDraggable {...itemProps} />}
        </DragList>
      ) : (
        <List id={id} disablePadding>
          {items.map((item) => (
            <li key={item.id}>
              <SideMenuItem id={id} item={item} {...itemProps} />
            </li>
          ))}
        </List>
      )}
    </Box>
  );
}
