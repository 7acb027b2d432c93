/*
 * Puts a confirmation between a field's change and the form. The handler either writes the value
 * at once or stores it and opens the dialog; confirming writes the stored value, cancelling drops
 * it, and since the form was not touched there is nothing to undo.
 */
import { useCallback, useState } from "react";
import { useFormContext } from "react-hook-form";
import type { PortWarning } from "./portConfigRows";

type Change = { name: string; value?: string };

export type ChangeWithWarning = (change: Change, changeWarning?: PortWarning, disableWarning?: PortWarning) => void;

const NO_WARNING: PortWarning = { title: "", warningText: "", reason: "", confirmText: "" };

/** Holds a risky change of a form field back until it has been confirmed. */
export function usePortChangeWarning() {
  const { setValue, getValues } = useFormContext();
  // The texts outlast the change, for as long as the dialog fades.
  const [warning, setWarning] = useState(NO_WARNING);
  const [portName, setPortName] = useState("");
  const [heldBack, setHeldBack] = useState<Change>();

  const apply = useCallback(({ name, value }: Change) => setValue(name, value ?? "", { shouldValidate: true }), [setValue]);

  const nameChangeHandlerWithWarning = useCallback<ChangeWithWarning>(
    (change, changeWarning, disableWarning) => {
      // A disabling value, `Disable` or `DISABLED` in upper or lower case, takes the disable
      // warning if there is one; otherwise the change warning applies, whatever value was chosen.
      const due = (/^DISABLED?$/i.test(change.value ?? "") && disableWarning) || changeWarning;
      if (!due) return apply(change);
      setWarning(due);
      // The path `wanPorts.0.linkSpeed` becomes `wanPorts.0.name`, so the question shows the name
      // as it stands in the form.
      setPortName(getValues(change.name.replace("linkSpeed", "name")));
      setHeldBack(change);
    },
    [apply, getValues],
  );

  const onCancel = () => setHeldBack(undefined);

  function onConfirm() {
    if (heldBack) apply(heldBack);
    onCancel();
  }

  return { warning, portName, isOpen: Boolean(heldBack), onCancel, onConfirm, nameChangeHandlerWithWarning };
}
