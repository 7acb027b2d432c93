import { useSortable } from "@dnd-kit/sortable";
import { CSS } from "@dnd-kit/utilities";
import DragIndicatorIcon from "@mui/icons-material/DragIndicator";
import { styled } from "@mui/material/styles";
import { type ComponentProps, type CSSProperties, createContext, use } from "react";

/** One item of a `DragArea`. Give its element `setNodeRef` and `style`, and its handle the whole through `DragItemContext`. */
export function useDragItem(id: string, canDrag = true) {
  const item = useSortable({ id, disabled: { draggable: !canDrag } });
  const style: CSSProperties = {
    transform: CSS.Translate.toString(item.transform),
    transition: item.transition,
    ...(item.isDragging && { position: "relative", zIndex: 2 }),
  };
  return { ...item, style, canDrag };
}

export const DragItemContext = createContext<ReturnType<typeof useDragItem> | undefined>(undefined);

const Grip = styled("button")(({ theme }) => ({
  display: "inline-flex",
  padding: theme.spacing(1),
  border: 0,
  background: "none",
  color: theme.palette.text.secondary,
  font: "inherit",
  cursor: "grab",
  touchAction: "none",
  "&:disabled": { color: theme.palette.text.disabled, cursor: "default" },
}));

/** Where the enclosing item is taken hold of. By keyboard: space, arrow keys, space. */
export function DragHandle({ children = <DragIndicatorIcon />, ...props }: ComponentProps<"button">) {
  const item = use(DragItemContext);
  return (
    <Grip
      type="button"
      aria-label="Reorder"
      data-testid="drag-handle"
      disabled={!item?.canDrag}
      {...props}
      {...item?.attributes}
      {...item?.listeners}
      ref={item?.setActivatorNodeRef}
    >
      {children}
    </Grip>
  );
}
