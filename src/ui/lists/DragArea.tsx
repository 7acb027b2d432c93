import {
  type Announcements,
  type CollisionDetection,
  closestCenter,
  DndContext,
  type DragEndEvent,
  KeyboardSensor,
  type Modifier,
  MouseSensor,
  rectIntersection,
  TouchSensor,
  type TouchSensorOptions,
  type UniqueIdentifier,
  useDndContext,
  useDndMonitor,
  useSensor,
  useSensors,
} from "@dnd-kit/core";
import { rectSwappingStrategy, SortableContext, sortableKeyboardCoordinates, verticalListSortingStrategy } from "@dnd-kit/sortable";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { flushSync } from "react-dom";

export type Drop = { oldIndex: number; newIndex: number };
/** Whether the dropped item changes places with the one under it, or goes in between. */
export type DropMode = "insert" | "swap";

type Props = { ids: string[]; mode?: DropMode; onDrop: (drop: Drop, event: Event) => void; children: ReactNode };

const mouseOptions = { activationConstraint: { distance: 4 } };
const keyboardOptions = { coordinateGetter: sortableKeyboardCoordinates };
// A finger that moves at once is scrolling, unless it is on a handle's icon. A handle with a text may be as wide as the list.
const isOnIcon = (handle: Element | null, touched: Element) =>
  Boolean(handle?.contains(touched) && (!handle.textContent || touched.closest("svg")));
const touchOptions: TouchSensorOptions = {
  activationConstraint: { delay: 250, tolerance: 8 },
  bypassActivationConstraint: ({ event, activeNode }) => isOnIcon(activeNode.activatorNode.current, event.target as Element),
};

// At the library's own 10 a page moves 2,000 pixels a second, too fast to stop in time.
const SCROLL_ACCELERATION = 3;

const verticalOnly: Modifier[] = [({ transform }) => ({ ...transform, x: 0 })];
const nearestWithinList: CollisionDetection = (drag) => (rectIntersection(drag).length > 0 ? closestCenter(drag) : []);

/** Lets the `useDragItem` elements inside be reordered by mouse, finger and keyboard. It draws nothing, so it fits inside a table. */
export function DragArea({ ids, mode = "insert", onDrop, children }: Props) {
  const sensors = useSensors(
    useSensor(MouseSensor, mouseOptions),
    useSensor(TouchSensor, touchOptions),
    useSensor(KeyboardSensor, keyboardOptions),
  );
  const [autoScrolls, setAutoScrolls] = useState(true);
  const indexOf = (id: UniqueIdentifier) => ids.indexOf(String(id));
  const place = (id: UniqueIdentifier) => `position ${indexOf(id) + 1} of ${ids.length}`;

  // The library would read out the ids.
  const announcements: Announcements = {
    onDragStart: ({ active }) => `Picked up the item at ${place(active.id)}.`,
    onDragOver: ({ over }) => (over ? `Over ${place(over.id)}.` : "Outside the list."),
    onDragEnd: ({ active, over }) => `Dropped at ${place((over ?? active).id)}.`,
    onDragCancel: ({ active }) => `Put back at ${place(active.id)}.`,
  };

  function drop({ active, over, activatorEvent }: DragEndEvent) {
    const oldIndex = indexOf(active.id);
    const newIndex = over ? indexOf(over.id) : -1;
    if (oldIndex >= 0 && newIndex >= 0 && oldIndex !== newIndex) onDrop({ oldIndex, newIndex }, activatorEvent);
  }

  return (
    <DndContext
      sensors={sensors}
      modifiers={verticalOnly}
      collisionDetection={nearestWithinList}
      autoScroll={{ enabled: autoScrolls, acceleration: SCROLL_ACCELERATION }}
      accessibility={{ announcements, container: document.body }}
      onDragEnd={drop}
    >
      <ScrollLimit onChange={setAutoScrolls} />
      <OwnEscape />
      <SortableContext items={ids} strategy={mode === "swap" ? rectSwappingStrategy : verticalListSortingStrategy}>
        {children}
      </SortableContext>
    </DndContext>
  );
}

/** Escape ends the drag alone. A dialog around the list would close on hearing it, with all earlier moves. */
function OwnEscape() {
  const isDragging = useDndContext().active !== null;
  useEffect(() => {
    if (!isDragging) return;
    function keepFromDialog(event: KeyboardEvent) {
      if (event.key !== "Escape" || event.target === document) return;
      event.stopPropagation();
      // Where the library listens.
      document.dispatchEvent(new KeyboardEvent("keydown", event));
    }
    window.addEventListener("keydown", keepFromDialog, true);
    return () => window.removeEventListener("keydown", keepFromDialog, true);
  }, [isDragging]);
  return null;
}

/** Tells whether the list goes on beyond the edge that the item is near. Past its end the page would run away from under the drop. */
function ScrollLimit({ onChange }: { onChange: (goesOn: boolean) => void }) {
  const { active, activeNode, scrollableAncestors } = useDndContext();

  function measure() {
    const list = activeNode?.parentElement?.getBoundingClientRect();
    const item = active?.rect.current.translated;
    if (!list || !item) return;
    const views = scrollableAncestors.map((element) => element.getBoundingClientRect());
    const top = Math.max(...views.map((view) => view.top));
    const bottom = Math.min(...views.map((view) => view.bottom));
    const isInLowerHalf = item.top + item.bottom > top + bottom;
    onChange(isInLowerHalf ? list.bottom > bottom + 1 : list.top < top - 1);
  }
  useDndMonitor({ onDragMove: measure });

  // The library reports a scroll after drawing it. On a slow phone the list would be out of sight by then.
  const measureAtOnce = useEffectEvent(() => flushSync(measure));
  useEffect(() => {
    if (!activeNode) return;
    const hearScroll = () => measureAtOnce();
    document.addEventListener("scroll", hearScroll, true);
    return () => document.removeEventListener("scroll", hearScroll, true);
  }, [activeNode]);
  return null;
}
