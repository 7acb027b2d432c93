import { type DragEvent, useState } from "react";

/** Spread `dropHandlers` on the zone. A disabled zone still swallows the drop: the browser would leave the page to open the file. */
export function useFileDrop(onFiles: (files: File[]) => void, disabled = false) {
  const [isDragOver, setIsDragOver] = useState(false);

  const dropHandlers = {
    onDragOver(event: DragEvent) {
      event.preventDefault();
      setIsDragOver(!disabled);
    },
    onDragLeave(event: DragEvent) {
      const movedToChild = event.relatedTarget instanceof Node && event.currentTarget.contains(event.relatedTarget);
      if (!movedToChild) setIsDragOver(false);
    },
    onDrop(event: DragEvent) {
      event.preventDefault();
      setIsDragOver(false);
      if (!disabled) onFiles([...event.dataTransfer.files]);
    },
  };

  return { isDragOver, dropHandlers };
}
