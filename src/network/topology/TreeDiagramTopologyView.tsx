/*
 * Joins the tree diagram, which draws outside React, to a small React text field for renaming. The
 * diagram reports what is to be edited through `setEdited`, and the field then changes only the
 * React state. `endEdit`, on Enter or on leaving the field, passes the final text to the diagram
 * and closes the field.
 */
import Paper from "@mui/material/Paper";
import TextField from "@mui/material/TextField";
import { useEffect, useRef, useState } from "react";
import { TopologyArea } from "./TopologyArea";
import type { Direction } from "./topology";
import { createTreeDiagram, type TreeDiagram } from "./treeDiagram";

function useTreeDiagramTopology() {
  const canvasRef = useRef<HTMLDivElement>(null);
  const diagram = useRef<TreeDiagram>(undefined);
  const [edited, setEdited] = useState<{ id: string; text: string }>();

  useEffect(() => {
    if (!canvasRef.current) return;
    const created = createTreeDiagram(canvasRef.current, setEdited);
    diagram.current = created;

    function undoByKey({ key, ctrlKey, metaKey, target }: KeyboardEvent) {
      // Inside an input the shortcut is left alone, so there it undoes typing and not a change to
      // the diagram.
      if (key === "z" && (ctrlKey || metaKey) && !(target instanceof HTMLInputElement)) created.undo();
    }
    window.addEventListener("keydown", undoByKey);
    // The listener is on the window and would outlive the view, calling a destroyed diagram.
    return () => {
      window.removeEventListener("keydown", undoByKey);
      created.destroy();
    };
  }, []);

  function endEdit() {
    if (edited) diagram.current?.rename(edited.id, edited.text);
    setEdited(undefined);
  }

  return { canvasRef, onLayout: (direction: Direction) => diagram.current?.rotate(direction), edited, setEdited, endEdit };
}

export function TreeDiagramTopologyView() {
  const { edited, setEdited, endEdit, ...area } = useTreeDiagramTopology();
  return (
    <TopologyArea {...area}>
      {edited && (
        <Paper sx={{ position: "absolute", top: 12, left: 12, p: 2 }}>
          <TextField
            autoFocus
            label="Text"
            value={edited.text}
            onChange={({ target }) => setEdited({ ...edited, text: target.value })}
            onKeyDown={({ key }) => key === "Enter" && endEdit()}
            onBlur={endEdit}
          />
        </Paper>
      )}
    </TopologyArea>
  );
}
