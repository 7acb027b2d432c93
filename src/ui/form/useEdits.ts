import { useRef } from "react";
import type { FieldValues } from "react-hook-form";
import { commonValues, withEditedValues } from "./changedValues";

/** For a form that started from `loaded`, once that is known, and whose record is sent whole. */
export function useEdits(loaded?: FieldValues) {
  const leftAlone = useRef(loaded);
  leftAlone.current ??= loaded;
  return {
    /**
     * What was entered, over a fresh read: what was left alone goes as a colleague may have changed it since. A save that fails
     * may have been carried out all the same, so the next one also sends what has been set back.
     */
    over<Values extends FieldValues>(fresh: FieldValues, entered: Values): Values {
      const shown = leftAlone.current ?? {};
      leftAlone.current = commonValues(shown, entered);
      return withEditedValues(fresh, shown, entered);
    },
    /** For a form that stays open after its save. */
    startFrom(saved: FieldValues) {
      leftAlone.current = saved;
    },
  };
}
