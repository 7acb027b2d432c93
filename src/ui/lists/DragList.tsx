import { arrayMove, arraySwap } from "@dnd-kit/sortable";
import Stack, { type StackProps } from "@mui/material/Stack";
import type { ReactNode } from "react";
import { DragArea, type Drop, type DropMode } from "./DragArea";
import { DragItemContext, useDragItem } from "./DragHandle";

type Props<Item> = Pick<StackProps, "id" | "aria-label" | "spacing" | "sx"> & {
  items: Item[];
  /** Must follow the item, not its position. */
  getId: (item: Item) => string | number;
  mode?: DropMode;
  canDrag?: (item: Item) => boolean;
  /** Not called for a drop outside the list or on the item's own place. */
  onReorder: (items: Item[], drop: Drop) => void;
  /** Draws one item, with a `DragHandle` somewhere in it. */
  children: (item: Item, index: number) => ReactNode;
};

/** A vertical list whose items are reordered by their handles. */
export function DragList<Item>({ items, getId, mode = "insert", canDrag, onReorder, children, ...listProps }: Props<Item>) {
  const ids = items.map((item) => String(getId(item)));
  const reorder = mode === "swap" ? arraySwap : arrayMove;

  return (
    <DragArea ids={ids} mode={mode} onDrop={(drop) => onReorder(reorder(items, drop.oldIndex, drop.newIndex), drop)}>
      <Stack component="ul" useFlexGap style={{ listStyle: "none", paddingInlineStart: 0, marginBlock: 0 }} {...listProps}>
        {items.map((item, index) => (
          <DragListItem key={ids[index]} id={ids[index]} canDrag={canDrag?.(item)}>
            {children(item, index)}
          </DragListItem>
        ))}
      </Stack>
    </DragArea>
  );
}

function DragListItem({ id, canDrag, children }: { id: string; canDrag?: boolean; children: ReactNode }) {
  const item = useDragItem(id, canDrag);
  return (
    <li ref={item.setNodeRef} style={item.style}>
      <DragItemContext value={item}>{children}</DragItemContext>
    </li>
  );
}
