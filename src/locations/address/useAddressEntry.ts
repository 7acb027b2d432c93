import { useMemo } from "react";
import { useFormContext, useFormState, useWatch } from "react-hook-form";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import type { Place } from "~/ui/places/places";
import {
  type AddressEntryMode,
  type AddressValues,
  chosenPlace,
  NO_PLACE,
  type StoredAddress,
  startingVerifications,
  valuesOfPlace,
  valuesUnderText,
} from "./addressEntry";

/** Keeps the surrounding form's address in step with the search, and each mode's last place. */
export function useAddressEntry({ addressV2, geometry, postalCodeOnly }: StoredAddress) {
  const { control, setValue, clearErrors } = useFormContext<AddressValues>();
  const { isSubmitted } = useFormState({ control });
  const mode: AddressEntryMode = useWatch({ control, name: "postalCodeOnly" }) ? "enterManually" : "addressFinder";

  // The same record keeps the same object, so only another stored address makes the modes start over.
  const stored = useMemo(() => startingVerifications({ addressV2, geometry, postalCodeOnly }), [addressV2, geometry, postalCodeOnly]);
  const [verifications, setVerifications] = useFollowingState(stored);

  function write(values: Partial<AddressValues>) {
    for (const [name, value] of Object.entries(values)) setValue(name as keyof AddressValues, value, { shouldDirty: true });
  }

  return {
    mode,
    typeSearchText: (text: string) => write(valuesUnderText(mode, verifications[mode], text)),

    choosePlace(place: Place) {
      const verification = chosenPlace(mode, place);
      setVerifications({ ...verifications, [mode]: verification });
      write(valuesOfPlace(mode, verification));
    },

    switchMode() {
      const next = mode === "addressFinder" ? "enterManually" : "addressFinder";
      const remembered = isSubmitted ? { addressFinder: NO_PLACE, enterManually: NO_PLACE } : verifications;
      setVerifications(remembered);
      write({ postalCodeOnly: next === "enterManually", ...valuesOfPlace(next, remembered[next]) });
      clearErrors("address1");
    },
  };
}
