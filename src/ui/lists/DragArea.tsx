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
  useSensor,
  useSensors,
} from "@dnd-kit/core";
import { rectSwappingStrategy, SortableContext, sortableKeyboardCoordinates, verticalListSortingStrategy } from "@dnd-kit/sortable";
import type { ReactNode } from "react";

export type Drop = { oldIndex: number; newIndex: number };
/** Whether the dropped item changes places with the one under it, or goes in between. */
export type DropMode = "insert" | "swap";

type Props = { ids: string[]; mode?: DropMode; onDrop: (drop: Drop, event: Event) => void; children: ReactNode };

const mouseOptions = { activationConstraint: { distance: 4 } };
const keyboardOptions = { coordinateGetter: sortableKeyboardCoordinates };
// A finger that moves at once is scrolling, unless it is on a handle.
const touchOptions: TouchSensorOptions = {
  activationConstraint: { delay: 250, tolerance: 8 },
  bypassActivationConstraint: ({ event, activeNode }) => !!activeNode.activatorNode.current?.contains(event.target as Node),
};

const verticalOnly: Modifier[] = [({ transform }) => ({ ...transform, x: 0 })];
const nearestWithinList: CollisionDetection = (drag) => (rectIntersection(drag).length > 0 ? closestCenter(drag) : []);

/** Lets the `useDragItem` elements inside be reordered by mouse, finger and keyboard. It draws nothing, so it fits inside a table. */
export function DragArea({ ids, mode = "insert", onDrop, children }: Props) {
  const sensors = useSensors(
    useSensor(MouseSensor, mouseOptions),
    useSensor(TouchSensor, touchOptions),
    useSensor(KeyboardSensor, keyboardOptions),
  );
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
      accessibility={{ announcements, container: document.body }}
      onDragEnd={drop}
    >
      <SortableContext items={ids} strategy={mode === "swap" ? rectSwappingStrategy : verticalListSortingStrategy}>
        {children}
      </SortableContext>
    </DndContext>
  );
}
