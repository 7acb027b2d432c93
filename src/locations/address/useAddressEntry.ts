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
  startingPlaces,
  typedAddress,
} from "./addressEntry";
import { usePlaceSearch } from "./usePlaceSearch";

/** Two ways to enter the surrounding form's address, each with its own last place. */
export function useAddressEntry({ addressV2, geometry, postalCodeOnly }: StoredAddress) {
  const { setValue, clearErrors } = useFormContext<AddressValues>();
  const address = useWatch<AddressValues>() as AddressValues;
  const mode: AddressEntryMode = address.postalCodeOnly ? "enterManually" : "addressFinder";
  const search = usePlaceSearch(placeTypesByMode[mode]);
  const owe = useOwedValue();

  // The same record keeps the same object, so only another stored address makes both ways start over.
  const stored = useMemo(() => startingPlaces({ addressV2, geometry, postalCodeOnly }), [addressV2, geometry, postalCodeOnly]);
  const [places, setPlaces] = useFollowingState(stored);

  function write(values: Partial<EnteredAddress>) {
    for (const [name, value] of Object.entries(values)) setValue(name as keyof AddressValues, value, { shouldDirty: true });
  }

  /** A street typed by hand stays beside another region. */
  function writePlace({ address1, ...region }: EnteredAddress) {
    write(region.postalCodeOnly ? region : { address1, ...region });
  }

  async function choose(prediction: Prediction) {
    // Its name stands for it until its parts have come, and if they never do.
    const name = address.postalCodeOnly ? prediction.mainText : prediction.description;
    writePlace(typedAddress(mode, name, places[mode]));
    const place = await search.lookUp(prediction);
    if (!place) return;
    const chosen = chosenAddress(mode, place);
    setPlaces({ ...places, [mode]: chosen });
    writePlace(chosen);
    if (!chosen.searchAddress) throw new Error("The place has no address");
  }

  return {
    mode,
    address,
    search,

    typeText(text: string) {
      writePlace(typedAddress(mode, text, places[mode]));
      void search.suggest(text);
    },

    choosePlace: (prediction: Prediction) => void owe(choose(prediction)).catch(() => {}),

    switchMode() {
      const next = address.postalCodeOnly ? "addressFinder" : "enterManually";
      if (address.postalCodeOnly) setPlaces({ ...places, enterManually: { ...places.enterManually, address1: address.address1 } });
      writePlace(places[next]);
      if (places[next].address1) write({ address1: places[next].address1 });
      void search.suggest("");
      clearErrors("address1");
    },
  };
}
