/*
 * Shows a question first, then a field in which the user must type the action and the item's name.
 * The parent decides the step, while the typed text lives here and survives a change of step.
 * Whether the text matches is reported upwards through `setCanDelete`.
 */
import DialogContentText from "@mui/material/DialogContentText";
import { type ReactNode, useId, useLayoutEffect, useState } from "react";
import { pluralize } from "~/services/format/pluralize";
import { UpperCaseField } from "../UpperCaseField";

type Props = {
  itemName: string;
  itemCount: number;
  /** False while the question is shown, true while the words are typed. */
  isConfirmedStep: boolean;
  confirmedMessage?: ReactNode;
  dialogId?: string;
  actionType?: string;
  /**
   * Called on mount, usually with false, and again when the match or this function's identity
   * changes, so a stable state setter suits it.
   */
  setCanDelete: (isMatch: boolean) => void;
};

export function DeleteItemPrompt({
  itemName,
  itemCount,
  isConfirmedStep,
  confirmedMessage,
  dialogId = "dialog-id",
  actionType = "delete",
  setCanDelete,
}: Props) {
  const promptId = useId();
  const [typed, setTyped] = useState("");
  // The plural is for display only. The words to type keep the singular whatever the count: two
  // customers to deny still need "DENY CUSTOMER".
  const items = pluralize(itemName, itemCount);
  const actionWord = actionType.toUpperCase();
  const itemWord = itemName.toUpperCase();

  // The expected words can change too, so the field's own event is not enough. Enter may follow the last letter at once.
  const isMatch = typed === `${actionWord} ${itemWord}`;
  // A layout effect updates the parent before the browser paints, so the button is ready for a
  // quick Enter.
  useLayoutEffect(() => {
    setCanDelete(isMatch);
  }, [isMatch, setCanDelete]);

  // An empty message also falls back to the standard question.
  if (!isConfirmedStep) {
    return (
      <DialogContentText id={`${dialogId}-deleteConfirmation`} component="div">
        {confirmedMessage || `Are you sure you wish to ${actionType} the ${items}?`}
      </DialogContentText>
    );
  }
  // The prompt can be neither selected nor copied, so the words have to be typed. It also serves
  // as the field's accessible name.
  return (
    <div>
      <DialogContentText id={promptId} sx={{ mb: 1, userSelect: "none" }} onCopy={(event) => event.preventDefault()}>
        {`To ${actionType} the selected\u00a0${items}, type ‘${actionWord}\u00a0${itemWord}’ below.`}
      </DialogContentText>
      <UpperCaseField
        value={typed}
        onChange={setTyped}
        slotProps={{ htmlInput: { "aria-labelledby": promptId, autoComplete: "off", autoCorrect: "off", spellCheck: false } }}
      />
    </div>
  );
}
