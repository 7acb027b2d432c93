import { useRef } from "react";
import { useFormContext, useWatch } from "react-hook-form";

const joinNames = (names: (string | undefined)[]) => names.join(" ").trim();

/** "Display As" follows the two names until the user writes one of their own. The arguments name the form's fields. */
export function useDisplayAs(firstName: string, lastName: string, displayAs: string) {
  const { getValues, setValue } = useFormContext();
  const nameBefore = joinNames(useWatch({ name: [firstName, lastName] }));
  const isUsersOwn = useRef(false);

  return {
    onNameChange() {
      const shown = getValues(displayAs);
      if (shown && (isUsersOwn.current || shown !== nameBefore)) return;
      isUsersOwn.current = false;
      setValue(displayAs, joinNames(getValues([firstName, lastName])), { shouldDirty: true, shouldValidate: true });
    },

    onDisplayAsChange(typed: unknown) {
      if (!typed) isUsersOwn.current = false;
      else if (typed !== nameBefore) isUsersOwn.current = true;
    },
  };
}
