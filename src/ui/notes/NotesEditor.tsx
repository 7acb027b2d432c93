/*
 * Builds a Quill editor inside a styled frame and passes each edit up as `NotesContents`. The
 * effect runs on mount and again when `stored` changes: it adds a child element, creates the
 * editor there, describes it to screen readers and lets `editNotes` fill it and listen. Its
 * cleanup empties the frame, so the next editor starts in a bare one.
 */
import { styled } from "@mui/material/styles";
import Quill from "quill";
import { useEffectEvent, useLayoutEffect, useRef } from "react";
import { editNotes, type NotesContents } from "./notesDocument";
import "quill/dist/quill.snow.css";

/**
 * `&&` repeats the frame's class, which gives these rules more weight against Quill's own
 * stylesheet.
 */
const Frame = styled("div", { name: "Notes" })(({ theme: { palette, typography } }) => ({
  "&& .ql-toolbar, && .ql-container": { borderColor: palette.divider, fontFamily: typography.fontFamily },
  "&& .ql-container": { height: "auto", fontSize: "1rem", fontWeight: 400 },
  "&& .ql-container:focus-within": { outline: `1px solid ${palette.primary.main}`, outlineOffset: -1 },
  "& .ql-editor": { minHeight: 300, color: palette.text.primary },
  "& .ql-editor p": { color: "inherit", lineHeight: "inherit" },
  "&& .ql-editor a, && .ql-tooltip a": { color: palette.primary.main },
  "&& .ql-stroke": { stroke: "currentColor" },
  "&& .ql-fill": { fill: "currentColor" },
  "&& .ql-picker, && .ql-toolbar button": { color: palette.text.secondary },
  "&& .ql-toolbar :is(button, .ql-picker-label, .ql-picker-item):is(:hover, :focus, .ql-active, .ql-selected)": {
    color: palette.primary.main,
    "& .ql-stroke": { stroke: "currentColor" },
    "& .ql-fill": { fill: "currentColor" },
  },
  "&& .ql-picker-options, && .ql-tooltip": { color: palette.text.primary, backgroundColor: palette.surface.menu, zIndex: 3 },
  "@media (pointer: coarse)": {
    "&& .ql-toolbar": { display: "flex", flexWrap: "wrap", padding: 2 },
    "&& .ql-toolbar .ql-formats": { display: "flex", alignItems: "center", margin: 0 },
    "&& .ql-toolbar button": { width: 44, height: 44, padding: 12 },
    "&& .ql-toolbar .ql-picker": { height: 44, lineHeight: "42px" },
    "&& .ql-toolbar .ql-picker-label::before": { lineHeight: "inherit" },
  },
}));

type Props = { stored: string; onChange: (contents: NotesContents, isUnchanged: boolean) => void };

export function NotesEditor({ stored, onChange }: Props) {
  const frame = useRef<HTMLDivElement>(null);
  // Calls the latest `onChange` without making the effect depend on it. `Notes` passes a new
  // function at each render, and each edit renders it, so as a dependency it would rebuild the
  // editor at every keystroke and lose the cursor and the undo history.
  const report = useEffectEvent(onChange);

  // Before the page is drawn: without its text it would be too short to stay where it was scrolled to.
  useLayoutEffect(() => {
    const element = frame.current;
    if (!element) return;
    // Left to itself the editor types a tab character, and the keyboard never gets out of it.
    const quill = new Quill(element.appendChild(document.createElement("div")), {
      theme: "snow",
      bounds: element,
      modules: { keyboard: { bindings: { tab: null } } },
    });
    element.querySelector(".ql-picker-label")?.setAttribute("aria-label", "Font");
    // The editable element is a plain `div`, so its role and name must be given by hand.
    quill.root.setAttribute("role", "textbox");
    quill.root.setAttribute("aria-multiline", "true");
    quill.root.setAttribute("aria-label", "Notes");
    editNotes(quill, stored, (contents, isUnchanged) => report(contents, isUnchanged));
    return () => {
      quill.off("text-change");
      // Quill puts its toolbar beside the added child, not in it, so removing that child alone
      // would leave a toolbar behind.
      element.replaceChildren();
    };
  }, [stored]);

  return <Frame ref={frame} />;
}
