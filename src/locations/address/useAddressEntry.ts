import { useMemo } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { useOwedValue } from "~/ui/form/useOwedValue";
import type { Prediction } from "~/ui/places/places";
import {
  type AddressEntryMode,
  type AddressValues,
  chosenAddress,
  type EnteredAddress,
  placeTypesByMode,
  type StoredAddress,
  searchText,
  storedAddress,
  typedAddress,
} from "./addressEntry";
import { usePlaceSearch } from "./usePlaceSearch";

/** Two ways to show and change the surrounding form's one address. */
export function useAddressEntry({ addressV2, geometry, postalCodeOnly = false }: StoredAddress) {
  const { getValues, setValue, clearErrors } = useFormContext<AddressValues>();
  const address = useWatch<AddressValues>() as AddressValues;
  const [isManual, setIsManual] = useFollowingState(postalCodeOnly);
  const mode: AddressEntryMode = isManual ? "enterManually" : "addressFinder";
  const search = usePlaceSearch(placeTypesByMode[mode]);
  const owe = useOwedValue();

  // The same record keeps the same object, so only another stored address takes the place of the last one that was chosen.
  const stored = useMemo(() => storedAddress({ addressV2, geometry, postalCodeOnly }), [addressV2, geometry, postalCodeOnly]);
  const [known, setKnown] = useFollowingState(stored);

  function write(entered: EnteredAddress) {
    for (const name of Object.keys(stored) as (keyof EnteredAddress)[]) setValue(name, entered[name], { shouldDirty: true });
  }

  async function choose(prediction: Prediction) {
    // Its name stands for it until its parts have come, and if they never do.
    const name = isManual ? prediction.mainText : prediction.description;
    write(typedAddress(mode, name, getValues("address1"), known));
    const place = await search.lookUp(prediction);
    const chosen = place && chosenAddress(mode, place, getValues("address1"));
    if (!chosen) return;
    setKnown(chosen);
    write(chosen);
  }

  return {
    mode,
    address,
    search,

    typeText(text: string) {
      write(typedAddress(mode, text, getValues("address1"), known));
      void search.suggest(text);
    },

    typeStreet(street: string) {
      const text = searchText(mode, getValues());
      const isKnown = text === searchText(mode, known) && street === known.address1;
      write(isKnown ? known : { ...getValues(), searchAddress: text, postalCodeOnly: true });
    },

    choosePlace: (prediction: Prediction) => void owe(choose(prediction)).catch(() => {}),

    switchMode() {
      setIsManual(!isManual);
      setKnown(getValues());
      void search.suggest("");
      clearErrors("address1");
    },
  };
}
