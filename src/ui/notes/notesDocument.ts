import type Quill from "quill";
import { Delta, type Op } from "quill";
import { isSameData } from "~/services/isSameData";
import { parseJson } from "~/services/json";

export type NotesContents = { ops: Op[] };

const DRAWN_EMBEDS = ["image", "video"];
const EMBED_STAND_IN = "\uFFFC";

const isInsertion = (op: Op | null) => typeof op?.insert === "string" || (typeof op?.insert === "object" && op.insert !== null);
const isOpsList = (value: unknown): value is Op[] => Array.isArray(value) && value.every(isInsertion);

/** Text that happens to be JSON, such as the gate code "1234", is plain text all the same. */
function readOps(stored: string): Op[] {
  const parsed = parseJson<NotesContents | null>(stored);
  return [parsed, parsed?.ops].find(isOpsList) ?? [{ insert: stored }];
}

/** A `Notes` field's value as a document, edited or not. */
export const toNotesContents = (value: string | NotesContents): NotesContents =>
  typeof value === "string" ? { ops: readOps(value) } : value;

export const areSameNotes = (a: string | NotesContents, b: string | NotesContents) =>
  isSameData(toNotesContents(a).ops, toNotesContents(b).ops);

/** The editor throws at an embed that it does not know. Like any embed, the stand-in is one position long. */
function drawable(op: Op): Op {
  const isUnknownEmbed = typeof op.insert === "object" && !DRAWN_EMBEDS.includes(Object.keys(op.insert)[0] ?? "");
  return isUnknownEmbed ? { ...op, insert: EMBED_STAND_IN } : op;
}

/**
 * Shows stored notes in the editor and reports each edit. The editor drops the formatting that it does not know,
 * so the edits are applied to the stored document rather than read back from the editor.
 */
export function editNotes(quill: Quill, stored: string, onChange: (contents: NotesContents, isUnchanged: boolean) => void) {
  const ops = readOps(stored);
  const shown = new Delta(ops.map(drawable));
  quill.setContents(shown, "silent");
  quill.history.clear();

  // The editor adds and drops line ends of its own accord; positions must agree with it.
  const lineEnds = shown.diff(quill.getContents()).map((op) => (op.retain ? { retain: op.retain } : op));
  const original = new Delta(ops).compose(new Delta(lineEnds));
  const isStoredAsList = isOpsList(parseJson(stored));

  let edited = original;
  quill.on("text-change", (change) => {
    edited = edited.compose(change);
    onChange({ ops: edited.ops }, isStoredAsList && original.diff(edited).length() === 0);
  });
}
