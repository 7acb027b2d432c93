/*
 * Renders the address part of a react-hook-form form, so it has to stand inside that form's
 * provider. The hook supplies the address, the mode and the handlers; the finder field reports
 * typing and choices to those handlers, they write to the form, and the watched form values come
 * back here as the address to show. The stored address goes only to the hook. Manual mode adds a
 * street field and, for a found place, its coordinates and country, while the second address line
 * decides for itself when to appear.
 */
import AddIcon from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Card from "@mui/material/Card";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { getValidationMessage } from "~/ui/validators/getValidationMessage";
import { AddressFinderField } from "./AddressFinderField";
import { type AddressValues, isVerified, type StoredAddress } from "./addressEntry";
import { useAddressEntry } from "./useAddressEntry";

/**
 * Spread into the finder field by mode, so the keys must match the entry modes. Manual entry has
 * no hint.
 */
const searchLabels = {
  addressFinder: { label: "Address Finder", hint: "Type and select the correct address" },
  enterManually: { label: "City, State, or Zip/Postal Code" },
};

/** The address of the surrounding form: found as a whole, or by its region with the street typed by hand. */
export function LocationAddressFields({ address: stored }: { address: StoredAddress }) {
  const { mode, address, search, typeText, choosePlace, switchMode } = useAddressEntry(stored);
  const isManual = mode === "enterManually";
  // Needs a search text and two nonzero coordinates, so typing something else over a found place
  // takes its results away.
  const isFound = isVerified(address);

  return (
    <Stack spacing={4}>
      <Stack direction={{ xs: "column", sm: "row" }} sx={{ alignItems: "flex-start", columnGap: 2, rowGap: 1 }}>
        <Box sx={{ width: { xs: "100%", sm: isManual ? "60%" : "65%" } }}>
          <AddressFinderField
            key={mode}
            {...searchLabels[mode]}
            text={address.searchAddress}
            isVerified={isFound}
            search={search}
            onType={typeText}
            onChoose={choosePlace}
          />
        </Box>
        <Button variant="text" disabled={search.isLookingUp} onClick={switchMode} sx={{ minHeight: 40 }}>
          {isManual ? "USE ADDRESS FINDER" : "Enter manually"}
        </Button>
      </Stack>
      {isManual && isFound && <SearchResults facts={{ Latitude: address.lat, Longitude: address.lng, Country: address.country }} />}
      {isManual && <FormField id="location-info-address-1" name="address1" label="Address 1" required parseError={getValidationMessage} />}
      <SecondAddressLine />
    </Stack>
  );
}

/**
 * Each label also serves as the React key, which holds because the keys of a record are unique.
 */
function SearchResults({ facts }: { facts: Record<string, string | number> }) {
  return (
    <Card variant="outlined" sx={{ p: 3 }}>
      <Typography variant="subtitle2" component="h4">
        Search Results
      </Typography>
      <Stack component="dl" direction="row" sx={{ flexWrap: "wrap", columnGap: 6, rowGap: 2, mt: 1, mb: 0 }}>
        {Object.entries(facts).map(([label, value]) => (
          <div key={label}>
            <Typography component="dt" variant="caption" color="textSecondary">
              {label}
            </Typography>
            <Typography component="dd">{value}</Typography>
          </div>
        ))}
      </Stack>
    </Card>
  );
}

/** Once shown it stays, also when it is emptied. */
function SecondAddressLine() {
  const address2 = useWatch<AddressValues>({ name: "address2" });
  const [shownBecause, setShownBecause] = useState<"asked" | "filled">();
  // Setting state during render makes React render again before the children show. The check on
  // `shownBecause` ends that loop and keeps "asked" from turning into "filled" at the first typed
  // letter.
  if (address2 && !shownBecause) setShownBecause("filled");

  // Only a press of the button moves the focus here; a value that came with the form does not.
  if (shownBecause)
    return <FormField id="location-info-address-2" name="address2" label="Address 2" autoFocus={shownBecause === "asked"} />;
  return (
    <Button variant="text" startIcon={<AddIcon />} onClick={() => setShownBecause("asked")} sx={{ alignSelf: "flex-start" }}>
      ADD APT., SUITE, UNIT, ETC.
    </Button>
  );
}
