import Skeleton from "@mui/material/Skeleton";
import { useState } from "react";
import { useFormEntry } from "../older/fields/useFormEntry";
import { lazyScreen } from "../routing/lazyScreen";
import { ScreenSuspense } from "../routing/ScreenSuspense";
import type { NotesContents } from "./notesDocument";

const NotesEditor = lazyScreen(() => import("./NotesEditor"), "NotesEditor");

type Props = {
  name?: string;
  required?: boolean;
  /** The JSON text of editor contents or of their operations list, or plain text. */
  defaultValue?: string | null;
  onChange?: (contents: NotesContents, isUnchanged: boolean) => void;
  /** Told after each change whether the notes are again the stored operations list. */
  setIsConfirmDisabled?: (isUnchanged: boolean) => void;
};

/** A rich-text field of a `LegacyForm`. Its value is the stored text until the first edit, and `NotesContents` from then on. */
export function Notes({ defaultValue, ...props }: Props) {
  return <NotesDraft key={defaultValue ?? ""} stored={defaultValue ?? ""} {...props} />;
}

function NotesDraft({ name, required, stored, onChange, setIsConfirmDisabled }: Props & { stored: string }) {
  const [edited, setEdited] = useState<NotesContents>();
  const value = edited ?? stored;
  useFormEntry(name, { value, isRequired: required, isComplete: value !== "" });

  function change(contents: NotesContents, isUnchanged: boolean) {
    setEdited(contents);
    setIsConfirmDisabled?.(isUnchanged);
    onChange?.(contents, isUnchanged);
  }

  return (
    <ScreenSuspense fallback={<Skeleton variant="rounded" height={344} />}>
      <NotesEditor stored={stored} onChange={change} />
    </ScreenSuspense>
  );
}
